#pragma once
// Draws a model whose parts are moved by m_pose: soldiers, heroes, houses, trees. All that look alike are one draw.
//
// Animation writes m_pose; the part of an index stands at the same index in it. FindPart makes it long enough.
#include "engine/render/mesh/Model.h"
#include "engine/render/renderer/Renderer.h"

#include <span>

class ModelRenderer final : public Renderer
{
public:
    std::shared_ptr<Model> m_model; ///< may change at any time
    bool m_shadow = true;           ///< on the ground, for models whose file asks for one
    bool m_isShadowPainted = false; ///< the ground's picture has it already; set by whoever painted that
    Pose m_pose;

    /// The part's index in the model and in m_pose; -1 when there is none.
    int FindPart(std::string_view p_name);
    /// Where a part stands in the world now: to hold things there. The object's own place for -1.
    glm::mat4 PartPlace(int p_part) const;

    bool CastsShadow() const { return m_shadow && m_model && m_model->Shadow().x > 0; }
    void Draw(DrawList& p_list) override;

    /// All models cast their shape on the ground with this material, as long as somebody holds it; else a soft round spot.
    static void CastShadowsWith(const std::shared_ptr<Material>& p_material) { _castShadow = p_material; }

private:
    void DrawShadow(DrawList& p_list, std::span<const glm::mat4> p_places) const;

    static inline std::weak_ptr<Material> _castShadow;

    BOOST_DESCRIBE_CLASS(ModelRenderer, (Renderer), (m_model, m_shadow), (), ())
};
