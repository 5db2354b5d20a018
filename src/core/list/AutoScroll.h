#pragma once
// Scrolls a list once from top to bottom, like credits, until the player touches it. Kept for content: no scene, template or code uses it
// yet.
#include "engine/object/Component.h"

class ScrollView;

class AutoScroll : public Component
{
public:
    Ref<ScrollView> m_scroll;
    float m_delay = 0;    ///< seconds before it starts
    float m_duration = 0; ///< seconds from top to bottom

    void Update() override;

    /// Ends the scrolling for good. Bind it to a press on the scrolled area.
    void PointerDown() { _animate = false; }

private:
    float _currentTime = 0;
    bool _animate = true;

    BOOST_DESCRIBE_CLASS(AutoScroll, (Component), (m_scroll, m_delay, m_duration, PointerDown), (), ())
};
