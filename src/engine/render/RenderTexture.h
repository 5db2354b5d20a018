#pragma once
// A picture that cameras and image effects draw into, and everything else reads like any texture.
#include "engine/render/Texture.h"

class RenderTexture : public Texture
{
public:
    static std::shared_ptr<RenderTexture> Create(int p_width, int p_height, bool p_withDepth = false);
    ~RenderTexture() override;

    /// What follows is drawn into the texture; into the screen for null.
    static void Bind(const RenderTexture* p_target);

private:
    unsigned _frame = 0;
    unsigned _depth = 0;
};
