/*
 * Draws a source texture into a target, or the screen for null, as one triangle with a material's
 * pass. It leaves blending, depth test and culling off and changes the shared _TargetFlip.
 */
#include "engine/render/ImageEffect.h"

#include "engine/content/Assets.h"

#include <epoxy/gl.h>

void ImageEffect::Copy(const Texture& p_source, const RenderTexture* p_target, const Material& p_material, int p_pass)
{
    RenderTexture::Bind(p_target);
    glDisable(GL_BLEND);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    Shader::SetShared("_TargetFlip", glm::vec4(p_target ? 1 : -1));
    // Without a usable pass the target keeps its old content.
    if (!p_material.Use(p_pass))
        return;
    p_material.m_shader->Set("_MainTex", p_source);
    // Stays empty: an [image] stage needs no inputs.
    static unsigned array = 0;
    if (!array)
        glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

void ImageEffect::Copy(const Texture& p_source, const RenderTexture* p_target)
{
    static const auto copy = Material::Create(Assets::Load<Shader>("Copy"));
    Copy(p_source, p_target, *copy);
}
