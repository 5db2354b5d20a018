// All content of the game loads without a complaint, and keeps the rules for sequences, sounds and texts.
#include "app/AllTypes.h"
#include "app/Game.h"
#include "core/language/LanguageSettings.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/Type.h"
#include "engine/platform/Log.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "sequence/engine/CustomStep.h"
#include "sequence/engine/GameEvents.h"
#include "sequence/engine/SequenceData.h"
#include "server/GameData.h"

#include <algorithm>
#include <functional>
#include <gtest/gtest.h>
#include <iterator>
#include <map>
#include <set>
#include <typeinfo>

namespace
{
// Loads the real content into a world without a running game. The log is captured, because a
// faulty asset may still load and only leave a line there.
class ContentTest : public testing::Test
{
protected:
    ContentTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
    }
    // Any line counts, whatever its level. Clearing the log afterwards makes each asset answer
    // only for its own lines.
    void ExpectNoComplaint(const std::string& p_name)
    {
        for (const auto& line : m_log.Lines())
            ADD_FAILURE() << p_name << ": " << line.m_text;
        m_log.Clear();
    }

    // Declared before the world, so it is created first and destroyed last.
    LogCapture m_log;
    World m_world;
};

TEST_F(ContentTest, EveryTemplateLoads)
{
    // Without any names the loop would check nothing and the test would pass.
    ASSERT_FALSE(Assets::TemplateNames().empty());
    for (const std::string& name : Assets::TemplateNames())
    {
        Assets::LoadTemplate(name);
        ExpectNoComplaint("templates/" + name);
    }
}

TEST_F(ContentTest, EverySceneLoads)
{
    ASSERT_FALSE(Assets::SceneNames().empty());
    for (const std::string& name : Assets::SceneNames())
    {
        EXPECT_TRUE(Assets::LoadScene(name)) << name;
        ExpectNoComplaint("scenes/" + name);
    }
}

TEST_F(ContentTest, EveryAssetLoads)
{
    // Goes by the registered types, so a new kind of asset is covered as soon as its type is
    // registered.
    for (const Type* type : Type::All())
        for (const std::string& name : Assets::Names(type->m_index))
        {
            EXPECT_TRUE(Assets::Load(type->m_index, name)) << type->m_name << " " << name;
            ExpectNoComplaint(type->m_name + " " + name);
        }
}

TEST_F(ContentTest, EverySequenceHasAnIdOfItsOwn)
{
    std::map<std::string, std::string> names;
    for (const auto& sequence : Assets::LoadAll<SequenceData>("Sequences"))
    {
        // When the id is taken, emplace keeps the old entry and returns it. If A and B share an
        // id, B fails with a message that names both. An empty id is new the first time, hence the
        // second condition below.
        const auto [other, isNew] = names.emplace(sequence->m_id, sequence->m_assetName);
        EXPECT_TRUE(isNew && !sequence->m_id.empty()) << sequence->m_assetName << " and " << other->second << ": " << sequence->m_id;
    }
}

/// An event is raised by the game, by its own sequence, or by a step that names it for another sequence.
TEST_F(ContentTest, EveryEventOfASequenceIsRaised)
{
    // Holds what may reach any sequence: the events of the game, and below them the texts that
    // custom steps pass on.
    std::set<std::string_view> raised(std::begin(kGameEvents), std::end(kGameEvents));
    const auto sequences = Assets::LoadAll<SequenceData>("Sequences");
    // Calls p_look for every step under every event of one sequence; both passes below use it.
    const auto forEachStep = [](const SequenceData& p_sequence, const std::function<void(const SequenceStep&)>& p_look)
    {
        for (const auto& [event, steps] : p_sequence.m_actions.Events())
            for (const auto& step : steps)
                p_look(*step);
    };
    // This pass must be finished for all sequences before the next one begins, since a step in the
    // last sequence may name an event of the first.
    for (const auto& sequence : sequences)
        forEachStep(*sequence,
                    [&](const SequenceStep& p_step)
                    {
                        // Every text argument of a custom step is taken as a possible event name,
                        // because the step doesn't tell which of them is one.
                        if (const auto* const call = dynamic_cast<const CustomStep*>(&p_step))
                            for (const std::string_view text : call->m_function.TextsFor(typeid(std::string)))
                                raised.insert(text);
                    });
    for (const auto& sequence : sequences)
    {
        // Made anew for each sequence: what its steps raise here doesn't count for the others.
        std::set<std::string_view> own;
        forEachStep(*sequence,
                    [&](const SequenceStep& p_step)
                    {
                        for (const auto& each : p_step.Raises())
                            own.insert(each.m_event);
                    });
        for (const auto& [event, steps] : sequence->m_actions.Events())
            EXPECT_TRUE(raised.contains(event) || own.contains(event)) << sequence->m_assetName << ": nothing raises \"" << event << "\"";
    }
}

/// Most buttons play the sound of a tap. Some operations play a sound themselves, because it depends on what the press leads to.
TEST_F(ContentTest, EveryButtonSoundsOnce)
{
    // Written as type, dot, operation. Renaming one of these operations in the code means renaming
    // it here, or its buttons count as silent.
    const std::set<std::string> sounding{"AudioEmitter.TriggerEvent",
                                         "BuyUnit.Buy",
                                         "ConfirmBattle.Launch",
                                         "CreateGuildDisplay.CreateError",
                                         "DialogDisplay.Skip",
                                         "EvolutionButtonsDisplay.OnLockClick",
                                         "GuildMembershipDisplay.JoinError",
                                         "HeroChoice.Choose",
                                         "LeagueEntryDisplay.OpenDetails",
                                         "OpenBattle.Launch",
                                         "OpenCamp.OpenInfo",
                                         "OpenNewSquad.Build",
                                         "OpenNewSquad.OpenEdit",
                                         "OpenOutpost.Harvest",
                                         "OpenOutpost.Open",
                                         "OpenOutpost.ShowShield",
                                         "TroopChoice.Choose"};
    // Joins the names of type and operation, such as OpenOutpost and Harvest to
    // "OpenOutpost.Harvest", and looks them up. A call without a target counts as silent.
    const auto sounds = [&](const Callback& p_call)
    { return p_call.m_target && sounding.contains(p_call.m_target->GetType().m_name + "." + p_call.m_operation); };
    // Fails for a button with no sounding call, which would be silent, and for one with two, which
    // would be heard twice.
    const auto listen = [&](const std::string& p_file, const SceneObject& p_root)
    {
        for (const auto& button : p_root.GetComponentsInChildren<Button>(true))
            // A button without operations is a base for others, or gets its operation in code.
            if (const auto& calls = button->m_onClick.m_authored; !calls.empty())
                EXPECT_EQ(std::ranges::count_if(calls, sounds), 1) << p_file << ": " << button->Owner().Path();
    };
    for (const std::string& name : Assets::TemplateNames())
        listen("templates/" + name, *Assets::LoadTemplate(name));
    for (const std::string& name : Assets::SceneNames())
    {
        // Keeps the objects of the scene alive while their buttons are looked at.
        const auto objects = Assets::LoadScene(name);
        for (const auto& object : *objects)
            listen("scenes/" + name, *object);
    }
}

TEST_F(ContentTest, NamesThatPlayersChoseAreShownAsTheyWroteThem)
{
    // Pairs of a template and the path of a label in it. A multimap lets one template appear with
    // several labels.
    for (const auto& [name, path] : std::multimap<std::string, std::string>{{"worldmap/BattleMarker", "Name"},
                                                                            {"worldmap/OutpostMarker", "Name/Owner"},
                                                                            {"worldmap/PlayerDetails", "Title"},
                                                                            {"worldmap/UIPopupConfirmBattle", "Title"},
                                                                            {"UIPopupBattleResult", "Window/Info"}})
    {
        const SceneObject* const label = Assets::LoadTemplate(name)->Find(path);
        // A label that was moved or renamed stops the test here, before it is used.
        ASSERT_TRUE(label) << name;
        EXPECT_FALSE(label->GetComponent<Text>()->m_richText) << name << ": markup in a name would count";
    }
}

/// A line may break at an ordinary space, which would part the mark from its word.
TEST(Texts, FrenchMarksStayWithTheirWords)
{
    // The key tells where a text comes from: the key in the language table, or the English title
    // of a news item and the part.
    std::map<std::string, std::string> texts;
    const auto table = Quorvel::LanguageSettings().LoadLanguageXML("French");
    ASSERT_TRUE(table);
    for (const auto& [key, text] : *table)
        texts.emplace(key, text.AsText());
    for (const Value& news : Server::ReadContentFile("server/content/world.json")["news"].Items())
        for (const char* const part : {"title", "text"})
            texts.emplace(news["english"]["title"].AsText() + " " + part, news["french"][part].AsText());
    // Only the ordinary space is searched for. U+00A0 has other bytes in UTF-8, so "Bravo !"
    // passes with it and fails with a plain space. The opening mark has its space behind it, the
    // others before.
    for (const auto& [where, text] : texts)
        for (const char* const breakable : {" !", " ?", " :", " ;", " »", "« ", " %"})
            EXPECT_EQ(text.find(breakable), std::string::npos) << where << ": U+00A0 belongs there: " << text;
    // One form of apostrophe throughout keeps the texts alike; the typographic one is refused even
    // where it stands alone.
    for (const auto& [where, text] : texts)
        EXPECT_EQ(text.find("’"), std::string::npos) << where << ": everywhere else it is '";
}
} // namespace
