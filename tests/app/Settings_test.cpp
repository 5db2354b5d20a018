// The settings behind the camp's cog: changes hold at once, and are still there after a restart.
#include "app/popups/CampVisit.h"
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "core/widget/CustomInputField.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "session/settings/GameSettings.h"
#include "world/news/NewsDisplay.h"

#include <gmock/gmock.h>

using Quorvel::LanguageManager;
using testing::ElementsAre;

namespace
{
// The tests use the settings as a player does: they tap parts of the popup by their paths, let
// some time pass, and read the labels. What must outlast the popup is read from the camp's own
// name label, or after a new start of the game.
class SettingsStory : public CampVisit
{
protected:
    static SceneObject& Part(const std::string& p_path) { return PopupPart("Window/" + p_path); }
    void TapPart(const std::string& p_path)
    {
        Tap(Part(p_path));
        Live(0.5);
    }
    std::string TextOf(const std::string& p_path) const { return Part(p_path).GetComponent<Text>()->m_text; }
    // Choice("Music") reads the label at Window/Content/Player/Options/Music/Choice/Label, in the
    // current language: "On" in English is "Activé" or the like elsewhere, so the caller has to
    // know the language.
    std::string Choice(const std::string& p_option) const { return TextOf(kOptions + p_option + "/Choice/Label"); }
    std::string NameInCamp() const { return m_world->Find("Interface/UserBar/League/Name")->GetComponent<Text>()->m_text; }

    void OpenSettings()
    {
        Tap(*m_world->Find("Interface/Settings"));
        Live(0.5);
    }
    /// Types the name, and confirms it.
    void ChangeName(const std::string& p_name)
    {
        TapPart("Content/Player/Input");
        // The text goes to the field that the tap has opened, and needs a frame to arrive there
        // before it is confirmed. The first Confirm only leads to a question that repeats the
        // name; the second one sends it.
        Input::Feed({Input::Event::Kind::Text, 0, {}, 0, p_name});
        Frame();
        TapPart("Content/Player/Confirm");
        TapPart("Content/Confirm");
    }

    /// Expects that a tap on the name only shows a message.
    void ExpectFinalName()
    {
        // The message has to be accepted first, as the paths lead into the popup in front. Only
        // then can the input field of the settings be examined.
        TapPart("Content/Player/Input");
        EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_error"));
        TapPart("Content/Accept");
        EXPECT_FALSE(Part("Content/Player/Input").GetComponent<CustomInputField>()->IsEdited());
    }

    const std::string kOptions = "Content/Player/Options/";
};

TEST_F(SettingsStory, TheLoadingScreenNamesItsHeroInTheCurrentLanguage)
{
    SceneObject& screen = *m_world->Find("FadeEffect/Info/Hero");
    // Languages come back later in the list, so a name kept from an earlier round would be
    // noticed. Each round reads the hero anew, as the screen may show another one, and compares
    // the label with his name in the language just set.
    for (const char* const language : {"English", "French", "Brazilian", "English", "French"})
    {
        LanguageManager::SetCustomLanguage(language, false);
        CameraFade::StartFade(FadeMode::Out, true, 0.1f);
        Live(0.3);
        const auto hero = screen.GetComponent<UnitDataDisplay>()->m_unit;
        ASSERT_TRUE(hero);
        EXPECT_EQ(screen.Find("Shown/Bubble/Name")->GetComponent<Text>()->m_text, hero->LocalizedName()) << language;
        CameraFade::StartFade(FadeMode::In, true, 0.1f);
        Live(0.3);
    }
    // The language is not part of the fixture, so it is reset here for the tests that follow.
    LanguageManager::Reset();
}

TEST_F(SettingsStory, NewsOpenInTheGameAndButtonsWithoutAPageAreHidden)
{
    OpenSettings();
    SceneObject& community = Part("Content/Ways/Community");
    EXPECT_FALSE(community.IsActive()) << "it has no page yet";
    auto& settings = *PopupSystem::CurrentPopup()->GetComponent<GameSettings>();
    // The button depends on this field, and follows it only when UpdateDisplay() runs.
    settings.m_facebookPage = "https://community.game.org/fernhold.example";
    settings.UpdateDisplay();
    Live(0.2); // the other buttons make room
    EXPECT_TRUE(community.IsActive());
    TapPart("Content/Ways/News");
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponentInChildren<NewPopupDisplay>());
}

TEST_F(SettingsStory, ChangesHoldAtOnceAndAfterARestart)
{
    OpenSettings();
    EXPECT_EQ(Choice("Music"), "On");
    TapPart(kOptions + "Music/Choice");
    // Three taps end at "Off" as one would, but they also pass through "On" again, so the switch
    // has to work both ways.
    TapPart(kOptions + "Sounds/Choice");
    TapPart(kOptions + "Sounds/Choice");
    TapPart(kOptions + "Sounds/Choice");
    EXPECT_EQ(Choice("Music"), "Off");
    EXPECT_EQ(Choice("Sounds"), "Off");
    EXPECT_FALSE(AudioGlobalEmitter::MusicEnabled());
    // The spaces at both ends go, too: what is shown and kept is "Annabel".
    ChangeName("  Anna\u200Dbel "); // the server would refuse the invisible character
    EXPECT_EQ(TextOf("Content/Player/Name"), "Annabel");
    EXPECT_EQ(NameInCamp(), "Annabel");
    // An accepted name cannot be changed again, neither now nor after the restarts below.
    ExpectFinalName();

    TapPart(kOptions + "Language/Choice");
    SceneObject& languages = Part("Content/List/Viewport/Content");
    std::vector<std::string> names;
    for (const auto& button : languages.Children())
        names.push_back(button->GetComponentInChildren<Text>()->m_text);
    // Each language is named in its own words. The order matters, as the taps below choose by
    // position: 0 is English, 1 is French.
    EXPECT_THAT(names, ElementsAre("English", "Français", "Português (Brasil)"));
    Tap(languages.ChildAt(0));
    EXPECT_EQ(m_world->ActiveScene(), "CampScene") << "it is the present one";
    Tap(languages.ChildAt(1));
    // The label is read before the camp is reached again, so the loading screen itself must
    // already be in the new language.
    const Text* const loading = m_world->Find("FadeEffect/Info/Loading/Label")->GetComponent<Text>();
    EXPECT_EQ(loading->m_text, "Chargement…");
    ASSERT_TRUE(ReachCamp());
    Live(2);

    // The first round sees the camp that the change of language has loaded. It ends with a reset
    // of the language and a restart, so the second round can only find what was stored. That one
    // ends with a restart as well, and the last check of the name begins in a fresh camp.
    for (const char* const when : {"at once", "after a restart"})
    {
        SCOPED_TRACE(when);
        EXPECT_EQ(NameInCamp(), "Annabel");
        OpenSettings();
        EXPECT_EQ(TextOf("Ribbon/Title"), "Réglages");
        EXPECT_EQ(Choice("Language"), "Français");
        EXPECT_EQ(Choice("Music"), "Désactivé");
        EXPECT_EQ(Choice("Sounds"), "Désactivé");
        LanguageManager::Reset(); // it reads the player's choice again
        ComeBack();
    }

    OpenSettings();
    ExpectFinalName();
}

TEST_F(SettingsStory, ARefusedNameIsTakenBackAnAcceptedOneStays)
{
    // The outer m_request picks the batch by a request in it, the inner one the single item that
    // is answered with 409. The other items of the batch are not touched by this rule.
    const auto failNext = [&](const char* p_request)
    { m_server->Control().Add({.m_request = "user_update", .m_item = Server::ItemFailure{.m_request = p_request, .m_code = 409}}); };
    failNext("user_update");
    OpenSettings();
    ChangeName("Beatrice");
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_error"));
    TapPart("Content/Accept");
    EXPECT_EQ(TextOf("Content/Player/Name"), "Ann");
    EXPECT_EQ(NameInCamp(), "Ann");

    failNext("league_get"); // which is sent in the same batch
    // The refused attempt has not used up the one change of name, so the field can be edited
    // again.
    ChangeName("Beatrice");
    EXPECT_FALSE(PopupSystem::PopupDisplayed("popup_error")) << "the name is changed";
    EXPECT_EQ(NameInCamp(), "Beatrice");
    EXPECT_FALSE(m_world->Find("UILoadingBattleResult"));
    ComeBack();
    EXPECT_EQ(NameInCamp(), "Beatrice");
}

// The new name shows before the server has answered. This test closes the settings in between, so
// the old name must come back without the popup that sent the new one.
TEST_F(SettingsStory, ARefusalAfterClosingTheSettingsRestoresTheName)
{
    m_server->Control().Add({.m_request = "user_update", .m_item = Server::ItemFailure{.m_request = "user_update", .m_code = 409}});
    OpenSettings();
    TapPart("Content/Player/Input");
    Input::Feed({Input::Event::Kind::Text, 0, {}, 0, "Beatrice"});
    Frame();
    TapPart("Content/Player/Confirm");
    EXPECT_THAT(TextOf("Content/Description"), testing::HasSubstr("Beatrice"));
    // Click() is called directly because TapPart() would let half a second pass, in which the
    // answer could arrive. The next check still needs the unanswered state.
    Part("Content/Confirm").GetComponent<Button>()->Click(); // the answer is on its way
    EXPECT_EQ(Session::UserCurrent()->NickName(), "Beatrice");
    PopupSystem::CloseAllPopups();
    Live(0.5);
    EXPECT_EQ(NameInCamp(), "Ann");
    EXPECT_FALSE(m_world->Find("UILoadingBattleResult"));
}

TEST_F(SettingsStory, DevicesCannotBeLinkedOnTheBetaServer)
{
    OpenSettings();
    EXPECT_TRUE(Part("Content/Ways/LinkDevice").IsActive());
    auto& settings = *PopupSystem::CurrentPopup()->GetComponent<GameSettings>();
    // This makes the local host count as the beta server, and UpdateDisplay() then decides again
    // which buttons are shown.
    settings.m_betaHost = "127.0.0.1";
    settings.UpdateDisplay();
    Live(0.2); // lays out the buttons again
    EXPECT_FALSE(Part("Content/Ways/LinkDevice").IsActive());
}

TEST_F(SettingsStory, TheCogLeadsToHelpAndCredits)
{
    OpenSettings();
    // Opening the settings may leave entries of its own. ElementsAre wants exactly the two lines
    // of the help, in this order.
    ServiceCalls::Journal().clear();
    TapPart("Content/Ways/Help");
    EXPECT_THAT(ServiceCalls::Journal(), ElementsAre("screen Help", "support desk: questions"));
    TapPart("Close");
    TapPart("Content/Ways/Credits");
    const SceneObject& sections = Part("Content/List/Viewport/Content");
    EXPECT_EQ(sections.ChildAt(0).ChildAt(0).GetComponent<Text>()->m_text, "Made by");
    EXPECT_EQ(sections.ChildAt(1).ChildAt(1).ChildAt(0).GetComponent<Text>()->m_text, "Old Bertram");
}
} // namespace
