#pragma once
// Changes a camera's finished picture: the base of effects on the camera's object.
//
// While one runs, its camera draws into a texture first. Several work one after the other, in the order of their components. Apply needs a
// graphics driver, and isn't called while the last picture stays: an effect that changes by itself calls Graphics::DrawNext in its
// Update.
#include "engine/object/Component.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"

class ImageEffect : public Component
{
public:
    /// Draws p_source, changed, into p_target (the screen for null).
    virtual void Apply(const RenderTexture& p_source, const RenderTexture* p_target) = 0;

    /// Fills the target with a pass of a material, whose shader can read the source as "_MainTex".
    static void Copy(const Texture& p_source, const RenderTexture* p_target, const Material& p_material, int p_pass = 0);
    /// Copies the source, scaled to the target's size.
    static void Copy(const Texture& p_source, const RenderTexture* p_target);

    BOOST_DESCRIBE_CLASS(ImageEffect, (Component), (), (), ())
};
