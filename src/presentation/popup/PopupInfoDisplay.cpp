/*
 * Builds an information or confirmation box from a template, fills its labels and hands it to
 * PopupSystem. Make creates and fills the instance, and Ask adds the handler of a question before
 * the box is shown. OnConfirmClick runs the handlers and then closes the box.
 */
#include "presentation/popup/PopupInfoDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "economy/IconQuads.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
/// A filled instance of the template, not shown yet; null when it can't be made.
PopupInfoDisplay* Make(const std::shared_ptr<SceneObject>& p_template, std::string_view p_title, std::string_view p_description)
{
    const SceneObject* const popup = PopupSystem::CreatePopup(p_template);
    PopupInfoDisplay* const display = popup ? popup->GetComponent<PopupInfoDisplay>() : nullptr;
    if (display)
        display->UpdateInfo(p_title, p_description);
    return display;
}

/// Shows a question; null when it can't be made.
PopupInfoDisplay* Ask(const std::shared_ptr<SceneObject>& p_template, std::string_view p_title, std::string_view p_description,
                      std::function<void()> p_handler)
{
    PopupInfoDisplay* const display = Make(p_template, p_title, p_description);
    if (!display)
        return nullptr;
    // Without a handler the box still opens, and confirming just closes it unless the caller adds
    // one to the returned display.
    if (p_handler)
        display->OnConfirm.Add(std::move(p_handler));
    // AddPopup leaves the box unlocked, and closing it in another way than by OnConfirmClick
    // doesn't run OnConfirm.
    PopupSystem::AddPopup(display->Owner(), BlurMode::Normal);
    return display;
}

void Show(const Ref<Text>& p_label, std::string_view p_key)
{
    // The language table comes first, so that IconQuads works on the final text and not on a key.
    if (p_label)
        p_label->m_text = IconQuads::WriteQuadsClass(Quorvel::LanguageManager::GetStringForKey(p_key));
}
} // namespace

void PopupInfoDisplay::DisplayInfo(std::string_view p_title, std::string_view p_description)
{
    // When Make fails, nothing is shown, and the caller isn't told.
    if (PopupInfoDisplay* const display = Make(Prefabs::PopupInfo(), p_title, p_description))
        PopupSystem::AddPopup(display->Owner(), BlurMode::Normal);
}

PopupInfoDisplay* PopupInfoDisplay::DisplayConfirm(std::string_view p_title, std::string_view p_description,
                                                   std::function<void()> p_handler)
{
    return Ask(Prefabs::PopupConfirm(), p_title, p_description, std::move(p_handler));
}

PopupInfoDisplay* PopupInfoDisplay::DisplayConfirmLoss(std::string_view p_title, std::string_view p_description,
                                                       std::function<void()> p_handler)
{
    return Ask(Prefabs::PopupConfirmLoss(), p_title, p_description, std::move(p_handler));
}

void PopupInfoDisplay::UpdateInfo(std::string_view p_title, std::string_view p_description)
{
    Show(TitleLabel, p_title);
    Show(DescriptionLabel, p_description);
    Show(ConfirmLabel, p_title);
}

void PopupInfoDisplay::OnConfirmClick()
{
    // The box is still in the stack here, so a popup that a handler opens lies above it and stays
    // on top when the box goes.
    OnConfirm.Run();
    // Not simply the top popup: the handler may have opened another one, or closed this one.
    PopupSystem::ClosePopup(Owner());
}
