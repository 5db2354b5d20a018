/*
 * Wraps OpenGL framebuffers, either with a colour texture of their own or around the alpha of
 * another texture. Bind selects where drawing goes and sets the viewport and colour mask to match.
 * Without an open driver the objects only carry their size.
 */
#include "engine/render/RenderTexture.h"

#include "engine/render/Graphics.h"

#include <epoxy/gl.h>

// Leaves the new framebuffer bound and its texture on unit 0, so call Bind before drawing on.
std::shared_ptr<RenderTexture> RenderTexture::Create(int p_width, int p_height, bool p_withDepth)
{
    auto texture = std::make_shared<RenderTexture>();
    texture->_width = p_width;
    texture->_height = p_height;
    if (!Graphics::IsOpen())
        return texture;
    glGenTextures(1, &texture->_id);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture->_id);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    // Keeps effects that sample just beyond the edge from picking up the opposite side.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // This storage is fixed: both sides must be at least 1, and another size needs a new object.
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, p_width, p_height);
    glGenFramebuffers(1, &texture->_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, texture->_frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->_id, 0);
    if (p_withDepth)
    {
        glGenRenderbuffers(1, &texture->_depth);
        glBindRenderbuffer(GL_RENDERBUFFER, texture->_depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, p_width, p_height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, texture->_depth);
    }
    return texture;
}

// p_texture must not be null. The target draws straight into that texture's pixels and keeps it
// alive through _alphaOwner.
std::shared_ptr<RenderTexture> RenderTexture::AlphaOf(std::shared_ptr<Texture> p_texture)
{
    auto target = std::make_shared<RenderTexture>();
    target->_width = p_texture->Width();
    target->_height = p_texture->Height();
    if (p_texture->Id())
    {
        glGenFramebuffers(1, &target->_frame);
        glBindFramebuffer(GL_FRAMEBUFFER, target->_frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, p_texture->Id(), 0);
    }
    target->_alphaOwner = std::move(p_texture);
    return target;
}

RenderTexture::~RenderTexture()
{
    // Once the driver is closed, there is no context left to delete from.
    if (!_frame || !Graphics::IsOpen())
        return;
    glDeleteFramebuffers(1, &_frame);
    // OpenGL ignores an id of 0, which is what targets without depth have.
    glDeleteRenderbuffers(1, &_depth);
}

void RenderTexture::Bind(const RenderTexture* p_target)
{
    const glm::ivec2 size = p_target ? glm::ivec2(p_target->_width, p_target->_height) : Graphics::Size();
    glBindFramebuffer(GL_FRAMEBUFFER, p_target ? p_target->_frame : 0);
    glViewport(0, 0, size.x, size.y);
    const GLboolean hasColors = !p_target || !p_target->_alphaOwner;
    // The mask is global and outlives the change of framebuffer. Setting it in each Bind gives the
    // colours back after an AlphaOf target; it also limits what glClear writes.
    glColorMask(hasColors, hasColors, hasColors, GL_TRUE);
}
