#pragma once
// The list of languages: one button for each text table of the game, that of the present language switched off.
#include "core/language/LanguageManager.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class GameLanguageSettings : public Component
{
public:
    std::shared_ptr<SceneObject> m_button; ///< template: a button with a text and a ButtonSpriteHelper
    Ref<SceneObject> m_buttonParent;

    void Start() override;

    void CreateButtons();
    /// Starts the game over in the language with this index in the list.
    void SelectLanguage(int p_index);

private:
    std::vector<std::string> _languageList; ///< names of the tables, in the order of the buttons

    BOOST_DESCRIBE_CLASS(GameLanguageSettings, (Component), (m_button, m_buttonParent, SelectLanguage), (), ())
};
