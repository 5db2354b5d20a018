#pragma once
// Asks whether the camp behind a link code shall take the place of the player's own. Any answer closes it.
#include "engine/object/Component.h"
#include "presentation/camera/BlurMode.h"

#include <functional>
#include <vector>

class Text;

class LinkDeviceConfirmPopup : public Component
{
public:
    Ref<Text> m_text;                                      ///< the question
    std::vector<std::function<void(bool)>> m_resultAction; ///< told the answer

    /// Never blurred. Null when there is no template.
    static LinkDeviceConfirmPopup* ShowPopup(BlurMode p_blur);

    void ConfirmButtonClick() { Confirm(true); }
    void CancelButtonClick() { Confirm(false); }
    void Confirm(bool p_confirm);

private:
    BOOST_DESCRIBE_CLASS(LinkDeviceConfirmPopup, (Component), (m_text, ConfirmButtonClick, CancelButtonClick), (), ())
};
