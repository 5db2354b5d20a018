#pragma once
// A picture that cameras and image effects draw into, and everything else reads like any texture.
#include "engine/render/Texture.h"

class RenderTexture : public Texture
{
public:
    static std::shared_ptr<RenderTexture> Create(int p_width, int p_height, bool p_withDepth = false);
    /// Draws into the alpha of a texture that exists already; its colours stay. The shaders that draw must not read it.
    static std::shared_ptr<RenderTexture> AlphaOf(std::shared_ptr<Texture> p_texture);
    ~RenderTexture() override;

    /// What follows is drawn into the texture; into the screen for null.
    static void Bind(const RenderTexture* p_target);

private:
    std::shared_ptr<Texture> _alphaOwner; ///< only of AlphaOf, which has no picture of its own
    unsigned _frame = 0;
    unsigned _depth = 0;
};
