#pragma once
// The shadows of buildings and props that stand still, in the alpha of the ground's picture. They are painted only after a change, and need
// no texture of their own.
//
// PaintedGround creates them with its picture. When a model moves, changes or disappears, its shadow leaves the picture in the same frame,
// and the model casts its own shadow until it has been at rest for a while.
#include "engine/render/Camera.h"
#include "engine/render/mesh/Model.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <unordered_map>

class PaintedGround;

class StandingShadows final : public Renderer
{
public:
    /// Creates the shadows of a ground, which are painted into its picture.
    static void Create(PaintedGround& p_ground);

    void OnDisable() override;
    void LateUpdate() override;
    void Draw(DrawList& p_list) override;

private:
    static constexpr int kRestFrames = 20; ///< frames at rest before a shadow is painted

    /// A model as it was seen last.
    struct Standing
    {
        Ref<ModelRenderer> m_renderer;
        std::shared_ptr<Model> m_model;
        unsigned m_place = 0; ///< its object's PlaceVersion
        int m_rest = 0;       ///< frames without a change, at most kRestFrames
        unsigned m_frame = 0; ///< _frame at which it was seen last

        bool IsPainted() const { return m_rest >= kRestFrames; }
    };
    bool CanStand(const ModelRenderer& p_renderer) const;
    /// Watch and ForgetGone return whether the picture must be painted again.
    bool Watch(ModelRenderer& p_renderer);
    bool ForgetGone();

    Ref<PaintedGround> _ground;
    Ref<Camera> _camera; ///< looks down on the ground; enabled only while the picture must be painted
    std::shared_ptr<Material> _shadow;
    std::unordered_map<const ModelRenderer*, Standing> _standing;
    unsigned _frame = 0;
    bool _isTrue = true; ///< whether the shadows in the picture are up to date

    BOOST_DESCRIBE_CLASS(StandingShadows, (Renderer), (), (), ())
};
