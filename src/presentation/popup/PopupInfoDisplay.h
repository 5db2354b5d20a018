#pragma once
// The game's information box and its confirmation box: a title, a text and, for the latter, what happens on "yes".
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <functional>
#include <string_view>

class Text;

class PopupInfoDisplay : public Component
{
public:
    Ref<Text> TitleLabel;
    Ref<Text> DescriptionLabel;
    Ref<Text> ConfirmLabel; ///< text of the confirm button, which repeats the title; may be absent

    Callbacks OnConfirm;

    /// Title and description are texts or keys of the language table.
    static void DisplayInfo(std::string_view p_title, std::string_view p_description);
    /// Null when the template is missing. The handler may open or close popups itself.
    static PopupInfoDisplay* DisplayConfirm(std::string_view p_title, std::string_view p_description, std::function<void()> p_handler);
    /// Like DisplayConfirm, for an action that takes something from a player. The title and the only button, a red one, name the action.
    static PopupInfoDisplay* DisplayConfirmLoss(std::string_view p_title, std::string_view p_description, std::function<void()> p_handler);

    void UpdateInfo(std::string_view p_title, std::string_view p_description);
    /// Bound to the confirm button.
    void OnConfirmClick();

private:
    BOOST_DESCRIBE_CLASS(PopupInfoDisplay, (Component), (TitleLabel, DescriptionLabel, ConfirmLabel, OnConfirmClick), (), ())
};
