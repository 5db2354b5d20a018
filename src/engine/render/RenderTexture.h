#pragma once
// A texture that cameras and image effects can draw into.
#include "engine/render/Texture.h"

class RenderTexture : public Texture
{
public:
    static std::shared_ptr<RenderTexture> Create(int p_width, int p_height, bool p_withDepth = false);
    /// A target that changes only the alpha of p_texture. Shaders that draw into it must not read p_texture.
    static std::shared_ptr<RenderTexture> AlphaOf(std::shared_ptr<Texture> p_texture);
    ~RenderTexture() override;

    /// Directs all further drawing into the texture; into the screen for null.
    static void Bind(const RenderTexture* p_target);

private:
    std::shared_ptr<Texture> _alphaOwner; ///< the texture given to AlphaOf; else null
    unsigned _frame = 0;
    unsigned _depth = 0;
};
