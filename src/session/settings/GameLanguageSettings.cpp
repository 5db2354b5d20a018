/*
 * Sorts the languages, makes a button for each, and on a tap switches the language, saves and
 * restarts the game. A button knows its language only by its index in _languageList, so the list
 * must keep its order once CreateButtons has run. Languages that DeviceLanguage lists and all
 * others are set through different calls of LanguageManager.
 */
#include "session/settings/GameLanguageSettings.h"

#include "core/language/LocalizedText.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "engine/object/World.h"
#include "engine/ui/widget/Button.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "start/AutoLogout.h"

#include <algorithm>
#include <boost/describe.hpp>

using Quorvel::LanguageManager;

namespace
{
/// None for a language that DeviceLanguage doesn't list.
std::optional<DeviceLanguage> DeviceLanguageOf(const std::string& p_name)
{
    DeviceLanguage language = DeviceLanguage::Unknown;
    // The name must equal an enumerator exactly, including upper and lower case; otherwise the
    // result is none and the language is treated as a custom one.
    return boost::describe::enum_from_string(p_name.c_str(), language) ? std::optional(language) : std::nullopt;
}

/// A number for sorting: the languages of DeviceLanguage come in its order, all others last.
int OrderOf(const std::string& p_name)
{
    // Must stay above the value of each enumerator of DeviceLanguage, or custom languages would
    // sort among the listed ones.
    constexpr int kLast = 999;
    const auto language = DeviceLanguageOf(p_name);
    return language ? static_cast<int>(*language) : kLast;
}
} // namespace

void GameLanguageSettings::Start()
{
    _languageList = Quorvel::LanguageSettings::Languages();
    // A stable sort, because all custom languages share the number 999 and so keep the order in
    // which Languages() returned them.
    std::ranges::stable_sort(_languageList, {}, OrderOf);
    CreateButtons();
}

void GameLanguageSettings::CreateButtons()
{
    if (!m_button)
        return;
    for (std::size_t index = 0; index < _languageList.size(); ++index)
    {
        const std::string& name = _languageList[index];
        const SceneObject& button = Instantiate(*m_button, m_buttonParent.Get());
        if (Text* const label = button.GetComponentInChildren<Text>())
            label->m_text = LanguageManager::GetStringForKey("lang." + name);
        // The index is captured by value, since the loop variable is gone by the time of the tap.
        button.GetComponent<Button>()->m_onClick.Add(Ref<Object>(*this), [this, index] { SelectLanguage(static_cast<int>(index)); });
        if (auto* const helper = button.GetComponent<ButtonSpriteHelper>())
            helper->SetInteractable(name != LanguageManager::LanguageName());
    }
}

void GameLanguageSettings::SelectLanguage(int p_index)
{
    // An index outside the list throws; a negative one becomes huge in the cast and throws too.
    const std::string name = _languageList.at(static_cast<std::size_t>(p_index));
    if (const auto language = DeviceLanguageOf(name))
        LanguageManager::SetLanguage(*language, {}, true);
    else
        LanguageManager::SetCustomLanguage(name, true);
    Session::UserCurrent()->SaveUserPref();
    AutoLogout::SaveAndReboot();
    // The screen fade outlives the scenes and is about to be shown.
    if (const SceneObject* const fade = World::Current().Find("FadeEffect"))
        for (const auto& text : fade->GetComponentsInChildren<Quorvel::LocalizedText>(true))
            text->Localize();
}
