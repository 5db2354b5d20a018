#pragma once
// Rolls a list once from its top to its bottom, as credits do, until a finger comes down.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class ScrollView;

class AutoScroll : public Component
{
public:
    Ref<ScrollView> m_scroll;
    float m_delay = 0;    ///< seconds before it rolls
    float m_duration = 0; ///< seconds from top to bottom

    void Update() override;

    /// For the scrolled area's press: the player takes over, for good.
    void PointerDown() { _animate = false; }

private:
    float _currentTime = 0;
    bool _animate = true;

    BOOST_DESCRIBE_CLASS(AutoScroll, (Component), (m_scroll, m_delay, m_duration, PointerDown), (), ())
};
