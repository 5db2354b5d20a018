#pragma once
// An arrow with a lit and an unlit side and a shadow, each in a colour of its own.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <optional>

class Renderer;

class ActiveOrderArrowDisplay : public Component
{
public:
    // Each may be absent.
    Ref<Renderer> m_litRenderer;
    Ref<Renderer> m_unlitRenderer;
    Ref<Renderer> m_shadowRenderer;

    /// Colours this arrow only. A colour that is none stays as it is.
    void SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                  const std::optional<Color>& p_shadowColor);

private:
    BOOST_DESCRIBE_CLASS(ActiveOrderArrowDisplay, (Component), (m_litRenderer, m_unlitRenderer, m_shadowRenderer), (), ())
};
