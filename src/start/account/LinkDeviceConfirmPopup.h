#pragma once
// Asks whether the camp that belongs to a link code should replace the player's own. Either answer closes the popup.
#include "engine/object/Component.h"
#include "presentation/camera/BlurMode.h"

#include <functional>
#include <vector>

class Text;

class LinkDeviceConfirmPopup : public Component
{
public:
    Ref<Text> m_text;                                      ///< the question
    std::vector<std::function<void(bool)>> m_resultAction; ///< called with the answer, if the player gives one

    /// Null when there is no template. `p_blur` is ignored.
    static LinkDeviceConfirmPopup* ShowPopup(BlurMode p_blur);

    void ConfirmButtonClick() { Confirm(true); }
    void CancelButtonClick() { Confirm(false); }
    void Confirm(bool p_confirm);

private:
    BOOST_DESCRIBE_CLASS(LinkDeviceConfirmPopup, (Component), (m_text, ConfirmButtonClick, CancelButtonClick), (), ())
};
