#pragma once
// The ground of a map: one flat picture of the GroundPatches below its object. A second thread draws it when the map opens; the first
// Update waits for it.
//
// Models cast shadows on it, which are never darker where they overlap. StandingShadows paints those of buildings and props that stand
// still into the picture. Other shadows fall only on the ground that was enabled last.
#include "engine/render/SvgPicture.h"
#include "engine/render/renderer/MeshRenderer.h"

#include <future>
#include <glm/vec2.hpp>
#include <string>

class GroundPatch;

class PaintedGround final : public MeshRenderer
{
public:
    glm::vec2 m_size{80, 80}; ///< metres, around its object
    int m_pixels = 2048;      ///< length of the picture's longer side
    std::string m_color = "grass";
    std::string m_patchColor = "grass_light"; ///< colour of large, faint spots all over the ground
    std::string m_bladeColor = "grass_dark";  ///< colour of small strokes all over the ground

    void Awake() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void Draw(DrawList& p_list) override;

    /// Whether a place lies on the picture. Patches may reach beyond it.
    bool Shows(const glm::vec2& p_place) const;
    /// Whether a camera has seen the ground yet.
    bool WasSeen() const { return _wasSeen; }
    /// The picture as the text of an SVG file.
    std::string Paint() const;
    /// Draws the ground of every scene. Call Premade::Keep first, so that the pictures are stored.
    static void PaintAll();

private:
    static inline std::vector<Ref<PaintedGround>> _running;
    std::future<SvgPicture> _drawing; ///< the picture, until Update takes it
    std::shared_ptr<Material> _shadow;
    bool _wasSeen = false;

    BOOST_DESCRIBE_CLASS(PaintedGround, (MeshRenderer), (m_size, m_pixels, m_color, m_patchColor, m_bladeColor), (), ())
};
