#pragma once
// The popup that sends the player to the store for a newer version.
#include "engine/object/Component.h"

#include <string>

class Text;

class NewVersion : public Component
{
public:
    Ref<Text> m_text;

    /// Writes the text. `p_url`: the address of the new version; empty for the game's page in the store.
    void SetVersion(const std::string& p_url);
    /// Bound to the button.
    void OpenUrl();

private:
    std::string _url;

    BOOST_DESCRIBE_CLASS(NewVersion, (Component), (m_text, OpenUrl), (), ())
};
