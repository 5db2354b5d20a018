#pragma once
// The words of a loading sign that covers the screen: when the network keeps the player waiting, they say so. Hidden and shown again,
// the sign has its own words.
#include "core/language/LocalizedText.h"

#include <string>

class WaitingText : public Component
{
public:
    Ref<Quorvel::LocalizedText> m_text;
    std::string m_key = "common.waiting"; ///< of the words for a wait
    float m_delay = 4;                    ///< seconds until they are shown, at least 0

    void Update() override;
    void OnDisable() override;

private:
    void Show(const std::string& p_key);

    std::string _usualKey; ///< empty until it waits
    float _waited = 0;

    BOOST_DESCRIBE_CLASS(WaitingText, (Component), (m_text, m_key, m_delay), (), ())
};
