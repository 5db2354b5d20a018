/*
 * Checks the conditions that ask about the session, the popups, the player's progress and the
 * campaign dialogs. The tests set this state through Session, PopupSystem and the current user,
 * then put the calls to m_owner, which serves only as the one who asks. Several tests change the
 * state halfway and ask again, so the order of setting and asking matters. The dialog test also
 * swaps the language texts for its own and has to reset them at its end.
 */
#include "sequence/LibraryFixture.h"

#include "base/Camp.h"
#include "core/language/LanguageManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "world/CampaignStage.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace
{
class ScreenConditionsTest : public LibraryFixture
{
};

TEST_F(ScreenConditionsTest, TheModeIsComparedAsAWhole)
{
    Session::SetState(UserState::EditingActive);
    // A state must equal the whole argument: EditingActive isn't matched by
    // EditingActive|PlayingActive, unlike the flags of a unit, where one common flag is enough.
    // With no battle the time is not above 0, so Greater says no and LessOrEqual yes.
    Check(m_owner, {{R"(["UserStatus", "EditingActive"])", "yes"},
                    {R"(["UserStatus", "EditingActive|PlayingActive"])", "no"},
                    {R"(["UserTeam", "Active"])", "yes"},
                    {R"(["PracticeMode"])", "no"},
                    {R"(["LevelLoading", false])", "yes"},
                    {R"(["PopupDisplayed"])", "no"},
                    {R"(["PopupConfirmBattleDisplayed"])", "no"},
                    {R"(["WorldmapDisplayed", false])", "yes"},
                    {R"(["CameraTouched", false])", "yes"},
                    {R"(["EditSquadDisplayed", true])", "no"},
                    {R"(["OrderMenuState", "Closed"])", "failed"},
                    {R"(["BattleStatus", "NoBattle"])", "yes"},
                    {R"(["BattleIsPVE"])", "no"},
                    {R"(["CheckBattleCurrentTime", 0, "Greater"])", "no"},
                    {R"(["CheckBattleCurrentTime", 0, "LessOrEqual"])", "yes"}});
    Session::SetState(UserState::PlayingPassive);
    Session::SetPractice(true);
    Check(m_owner, {{R"(["UserTeam", "Active"])", "no"}, {R"(["PracticeMode"])", "yes"}});
}

TEST_F(ScreenConditionsTest, OnlyTheTopPopupIsFoundByItsName)
{
    // The popups are added in this order, so "help" ends on top and "shop" lies below it, where
    // its name is no longer found.
    for (const char* const name : {"shop", "help"})
    {
        SceneObject& popup = SceneObject::Create(name);
        popup.AddComponent<Popup>().m_name = name;
        PopupSystem::AddPopup(popup, BlurMode::NoBlur);
    }
    Check(m_owner,
          {{R"(["PopupDisplayed"])", "yes"}, {R"(["PopupNamedDisplayed", "help"])", "yes"}, {R"(["PopupNamedDisplayed", "shop"])", "no"}});
    // PopupSystem is used through static calls, so the popups are closed here and not left behind
    // for later tests.
    PopupSystem::CloseAllPopups();
}

TEST_F(ScreenConditionsTest, ProgressIsReadFromThePlayer)
{
    const auto& user = Session::UserCurrent();
    user->m_tutorialCompleted = {"first_fight"};
    user->m_camps = {std::make_shared<Camp>("camp.archer.name", 1, -1)};
    // The camp made from "camp.archer.name" is the one found for units/Archer. For a unit without
    // a camp CampLevel says no even to Unequal 1, so a no doesn't mean that the level is 1. An
    // empty unit name fails in HeroLevel but is a plain no in HeroLeveling.
    Check(m_owner, {{R"(["TutorialState", "Undefined"])", "yes"},
                    {R"(["TutorialState", "Done"])", "no"},
                    {R"(["TutorialCompleted", "first_fight", true])", "yes"},
                    {R"(["TutorialCompleted", "second_fight", false])", "yes"},
                    {R"(["HeroLevel", "units/Dwarf", "Less", 10])", "yes"},
                    {R"(["HeroLevel", "", "Less", 10])", "failed"},
                    {R"(["HeroLeveling", ""])", "no"},
                    {R"(["CampLevel", "units/Archer", "Equal", 1])", "yes"},
                    {R"(["CampLevel", "units/Peasant", "Unequal", 1])", "no"},
                    {R"(["CampInConstruction", "units/Archer"])", "no"}});
    user->m_camps[0]->BuildNextLevel();
    // In a challenge the dwarf's level reads as 10, though the same user was below 10 in the table
    // above.
    Session::SetChallenge(true);
    Check(m_owner, {{R"(["CampInConstruction", "units/Archer"])", "yes"}, {R"(["HeroLevel", "units/Dwarf", "Equal", 10])", "yes"}});
}

/// Reads these texts in place of the game's, until LanguageManager::Reset.
void SetTexts(const char* p_table)
{
    const std::filesystem::path game = Assets::Folder();
    // mkdtemp writes the final name over the six X in place, so it needs a writable buffer and not
    // a literal.
    std::string name = (std::filesystem::temp_directory_path() / "texts_XXXXXX").string();
    const std::filesystem::path folder = mkdtemp(name.data());
    std::filesystem::create_directory(folder / "Languages");
    // The stream is a temporary, so the text is flushed and closed at the end of this statement,
    // before SetLanguage reads it.
    std::ofstream(folder / "Languages/English.xml") << p_table;
    Assets::SetFolder(folder);
    Quorvel::LanguageManager::Reset();
    Quorvel::LanguageManager::SetLanguage(DeviceLanguage::English, "", false);
    // The game's folder is put back at once and the temporary one deleted, which works only
    // because SetLanguage has read the texts by the time it returns.
    Assets::SetFolder(game);
    std::filesystem::remove_all(folder);
}

TEST_F(ScreenConditionsTest, ADialogExistsWhenAKnownSpeakerHasAText)
{
    const auto& campaign = GlobalDataManager::Data().m_campaign;
    const auto main = std::ranges::find(campaign, false, &CampaignStage::m_isAdditionalCampaign);
    const auto additional = std::ranges::find(campaign, true, &CampaignStage::m_isAdditionalCampaign);
    // This stops the test before the iterators and stages are used, and also before SetTexts, so
    // an early return leaves the game's texts in place.
    ASSERT_TRUE(main != campaign.end() && additional != campaign.end() && (*main)->Data() && (*additional)->Data());
    // The numbers in the keys match the context: 3 for "campaign" and 1 for "line". The text after
    // the battle exists too, but its speaker "ghost" is unknown, so that call must say no.
    SetTexts(R"(<root><x key="dialog.masterlock3.before.1.dwarf">Hm.</x><x key="dialog.masterlock3.after.1.ghost">Boo.</x></root>)");
    const auto context = Context({{"campaign", 3}, {"line", 1}, {"last", 2}});
    const char* const before = R"(["CampaignDialogExist", false, "line"])";
    EXPECT_EQ(Ask(before, m_owner, context), "no") << "no battle";
    Session::SetBattleCurrent(*main);
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    for (const auto& [call, answer] : std::initializer_list<Case>{{before, "yes"},
                                                                  {R"(["CampaignDialogExist", true, "line"])", "no"},
                                                                  {R"(["CampaignDialogExist", false, "last"])", "no"},
                                                                  {R"(["CampaignDialogExist", false, "missing"])", "no"},
                                                                  {R"(["BattleIsPVE"])", "yes"}})
        EXPECT_EQ(Ask(call, m_owner, context), answer) << call;
    Session::SetBattleCurrent(*additional);
    EXPECT_EQ(Ask(before, m_owner, context), "no");
    // The checks since SetTexts are EXPECTs, which don't return, so this reset is reached even
    // after a wrong answer.
    Quorvel::LanguageManager::Reset();
}
} // namespace
