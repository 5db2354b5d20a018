/*
 * Keeps a list of enabled lights and hands the first one's direction and colours to shaders as
 * shared values. Lights join and leave the list through OnEnable and OnDisable; Apply ignores
 * those after the first.
 */
#include "engine/render/Light.h"

#include "engine/render/Shader.h"

#include <vector>

namespace
{
std::vector<Ref<Light>>& Lights()
{
    static std::vector<Ref<Light>> all;
    return all;
}

void Share(const char* p_name, const Color& p_color, float p_strength = 1)
{
    Shader::SetShared(p_name, glm::vec4(p_color.r, p_color.g, p_color.b, 1) * p_strength);
}
} // namespace

void Light::OnEnable()
{
    Lights().emplace_back(this);
}

void Light::OnDisable()
{
    std::erase_if(Lights(), [&](const auto& p_each) { return p_each.Identity() == this; });
}

void Light::Apply()
{
    // Without a light, the values of the last call stay.
    if (Lights().empty() || !Lights()[0])
        return;
    const Light& light = *Lights()[0];
    Shader::SetShared("_LightDirection", glm::vec4(-light.Owner().Forward(), 0));
    Share("_LightColor", light.m_color, light.m_intensity);
    Share("_SkyLight", light.m_skyLight);
    Share("_GroundLight", light.m_groundLight);
    Share("_Zenith", light.m_zenith);
    Share("_Horizon", light.m_horizon);
}
