#pragma once
// Offers a newer build of the game. Whoever makes it sets version and kind before it starts.
#include "engine/object/Component.h"

#include <string>

class Text;

namespace Quorvel::UpdateCheck
{
class UpdateCheckDisplay : public Component
{
public:
    Ref<Text> m_message;
    Ref<SceneObject> m_optional; ///< its control to close, for an update that can wait

    std::string m_version;
    bool m_mandatory = false;

    void Start() override;
    /// Bound to the buttons.
    void OnOpenAppURL();
    void Close();

private:
    BOOST_DESCRIBE_CLASS(UpdateCheckDisplay, (Component), (m_message, m_optional, OnOpenAppURL, Close), (), ())
};
} // namespace Quorvel::UpdateCheck
