#pragma once
// A number that counts up or down to its new value.
#include "engine/object/Component.h"

#include <string>

class Text;

class AutoIncrementText : public Component
{
public:
    Ref<Text> m_text;     ///< default: the Text of this object
    float m_duration = 0; ///< seconds; Animate sets it

    void Update() override;

    /// Counts from p_valueFrom to p_valueTo. Replaces a running count.
    void Animate(const std::string& p_prefix, const std::string& p_suffix, int p_valueFrom, int p_valueTo, float p_duration);

private:
    void Show();

    std::string _prefix, _suffix;
    bool _animate = false;
    float _currentTime = 0;
    int _valueFrom = 0, _valueTo = 0;

    BOOST_DESCRIBE_CLASS(AutoIncrementText, (Component), (m_text, m_duration, Animate), (), ())
};
