#pragma once
// A Text that holds a key and shows the key's words in the player's language.
//
// In content, m_text holds the key. After a change of language, the old words stay until Localize() is called again.
#include "engine/ui/text/Text.h"

namespace Quorvel
{
class LocalizedText : public Text
{
public:
    bool m_Localized = true;    ///< off: an ordinary Text
    std::string m_key;          ///< empty: the text at the first Localize() is the key
    bool m_isLocalized = false; ///< true between Localize() and RevertKey()

    void Awake() override;
    void OnDestroy() override;

    const std::string& Key() const { return m_key.empty() ? m_text : m_key; }
    bool IsLocalized() const { return m_isLocalized; }
    void Localize();
    void RevertKey();
    /// Copies the words and most of the look of another text; does nothing for null.
    void CopyValuesFromText(const Text* p_copyTextValue);

private:
    BOOST_DESCRIBE_CLASS(LocalizedText, (Text), (m_Localized, m_key, Localize, RevertKey), (), ())
};
} // namespace Quorvel
