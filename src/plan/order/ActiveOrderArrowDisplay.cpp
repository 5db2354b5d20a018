/*
 * Paints up to three renderers of an arrow, each through its own material. A missing renderer or a
 * colour that is none skips just that part, so callers can change one colour alone.
 */
#include "plan/order/ActiveOrderArrowDisplay.h"

#include "engine/render/renderer/Renderer.h"
#include "presentation/look/MPC.h"

void ActiveOrderArrowDisplay::SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                                       const std::optional<Color>& p_shadowColor)
{
    const auto paint = [](const Ref<Renderer>& p_renderer, const std::optional<Color>& p_color)
    {
        if (p_renderer && p_color)
            p_renderer->OwnMaterial().SetColor(MPC::Instance().COLOR_COLOR, *p_color);
    };
    paint(m_litRenderer, p_litColor);
    paint(m_unlitRenderer, p_unlitColor);
    paint(m_shadowRenderer, p_shadowColor);
}
