#pragma once
// Changes the text of a loading sign when the network keeps the player waiting for long. When the sign is hidden, it gets its own text
// back.
#include "core/language/LocalizedText.h"

#include <string>

class WaitingText : public Component
{
public:
    Ref<Quorvel::LocalizedText> m_text;
    std::string m_key = "common.waiting"; ///< key of the text for a wait
    float m_delay = 4;                    ///< seconds of waiting before that text is shown

    void Update() override;
    void OnDisable() override;

private:
    void Show(const std::string& p_key);

    std::string _usualKey; ///< key of the sign's own text; empty while that is shown
    float _waited = 0;

    BOOST_DESCRIBE_CLASS(WaitingText, (Component), (m_text, m_key, m_delay), (), ())
};
