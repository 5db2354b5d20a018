#pragma once
// Draws a model whose parts are moved by m_pose: soldiers, heroes, houses, trees. All that look alike are one draw.
//
// Animation writes m_pose; the part of an index stands at the same index in it. FindPart makes it long enough.
#include "engine/render/Model.h"
#include "engine/render/Renderer.h"

class ModelRenderer final : public Renderer
{
public:
    std::shared_ptr<Model> m_model; ///< may change at any time
    bool m_shadow = true;           ///< the soft one on the ground that the model's file asks for
    Pose m_pose;

    /// The part's index in the model and in m_pose; -1 when there is none.
    int FindPart(std::string_view p_name);
    /// Where a part stands in the world now: to hold things there. The object's own place for -1.
    glm::mat4 PartPlace(int p_part) const;

    void Draw(DrawList& p_list) override;

private:
    void DrawShadow(DrawList& p_list) const;

    BOOST_DESCRIBE_CLASS(ModelRenderer, (Renderer), (m_model, m_shadow), (), ())
};
