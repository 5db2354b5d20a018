#pragma once
// Offers a newer build of the game. Set m_version and m_mandatory before it starts.
#include "engine/object/Component.h"

#include <string>

class Text;

namespace Quorvel::UpdateCheck
{
class UpdateCheckDisplay : public Component
{
public:
    Ref<Text> m_message;
    Ref<SceneObject> m_optional; ///< the close button; hidden for a mandatory update

    std::string m_version;
    bool m_mandatory = false;

    void Start() override;
    /// Called by the buttons.
    void OnOpenAppURL();
    void Close();

private:
    BOOST_DESCRIBE_CLASS(UpdateCheckDisplay, (Component), (m_message, m_optional, OnOpenAppURL, Close), (), ())
};
} // namespace Quorvel::UpdateCheck
