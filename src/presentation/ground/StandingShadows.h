#pragma once
// The shadows of buildings and props that stand still, in the alpha of the ground's picture: drawn once, they cost nothing per
// frame, and no memory.
//
// PaintedGround makes one when there are pictures. A model that moves, changes or goes leaves the picture in the same frame
// and casts its own shadow again; it comes back after a while at rest.
#include "engine/render/Camera.h"
#include "engine/render/mesh/Model.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <unordered_map>

class PaintedGround;

class StandingShadows final : public Renderer
{
public:
    /// Paints into the picture of the ground's material.
    static void Create(PaintedGround& p_ground);

    void OnDisable() override;
    void LateUpdate() override;
    void Draw(DrawList& p_list) override;

private:
    static constexpr int kRestFrames = 20; ///< until a shadow is painted: more than most pauses

    /// A model as it was seen last.
    struct Standing
    {
        Ref<ModelRenderer> m_renderer;
        std::shared_ptr<Model> m_model;
        unsigned m_place = 0; ///< its object's PlaceVersion
        int m_rest = 0;       ///< frames without a change
        unsigned m_frame = 0; ///< when it was seen

        bool IsPainted() const { return m_rest >= kRestFrames; }
    };
    bool CanStand(const ModelRenderer& p_renderer) const;
    /// These two tell whether the picture is no longer true.
    bool Watch(ModelRenderer& p_renderer);
    bool ForgetGone();

    Ref<PaintedGround> _ground;
    Ref<Camera> _camera; ///< looks down on the ground; runs only while the picture is to be painted
    std::shared_ptr<Material> _shadow;
    std::unordered_map<const ModelRenderer*, Standing> _standing;
    unsigned _frame = 0;
    bool _isTrue = true; ///< the picture, about all that is to be in it

    BOOST_DESCRIBE_CLASS(StandingShadows, (Renderer), (), (), ())
};
