#pragma once
// Draws a model whose parts are moved by m_pose: soldiers, heroes, houses, trees. Those that look alike are usually one draw.
//
// Animation writes m_pose, which has the same indices as the model's parts. FindPart makes it long enough.
#include "engine/render/mesh/Model.h"
#include "engine/render/renderer/Renderer.h"

#include <span>

class ModelRenderer final : public Renderer
{
public:
    std::shared_ptr<Model> m_model; ///< may change at any time
    bool m_shadow = true;           ///< draws a shadow on the ground when the model's file has one
    bool m_isShadowPainted = false; ///< the ground's picture shows the shadow already; set by StandingShadows
    Pose m_pose;

    /// The part's index in the model and in m_pose, which grows to hold it; -1 when there is none.
    int FindPart(std::string_view p_name);
    /// A part's place in the world now; the object's own place when there is no such part.
    glm::mat4 PartPlace(int p_part) const;

    bool CastsShadow() const { return m_shadow && m_model && m_model->Shadow().x > 0; }
    void Draw(DrawList& p_list) override;

    /// Lets all models cast their shape on the ground with this material while it exists; else they have a soft round spot.
    static void CastShadowsWith(const std::shared_ptr<Material>& p_material) { _castShadow = p_material; }

private:
    void DrawShadow(DrawList& p_list, std::span<const glm::mat4> p_places) const;

    static inline std::weak_ptr<Material> _castShadow;

    BOOST_DESCRIBE_CLASS(ModelRenderer, (Renderer), (m_model, m_shadow), (), ())
};
