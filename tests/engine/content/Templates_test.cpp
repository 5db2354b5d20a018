// Data, templates and scenes from text files: what the format can say, and what happens when a file is wrong.
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"

#include <fstream>
#include <gtest/gtest.h>

namespace
{
enum class Mood
{
    Calm,
    Angry
};
// Makes the names readable at run time: files write them as text, and the message for a wrong one
// lists them in this order.
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)

struct Prize
{
    int m_gold = 1;
    std::string m_icon;
};
BOOST_DESCRIBE_STRUCT(Prize, (), (m_gold, m_icon))

class Settings : public DataAsset
{
public:
    int m_level = 0;
    std::shared_ptr<Settings> m_harder;
    BOOST_DESCRIBE_CLASS(Settings, (DataAsset), (m_level, m_harder), (), ())
};

// Collects the calls of Awake and Start across all doors. It is not emptied between tests, so a
// test that reads it must clear it first.
std::vector<std::string> theWoken;

// Has one field for each kind of value that the tests write in files: Refs point to objects or
// components by their path in the tree, shared pointers name a template or data file, and the
// callbacks name operations.
class Door : public Component
{
public:
    Ref<SceneObject> m_handle;
    Ref<Door> m_next;
    Mood m_mood = Mood::Calm;
    std::vector<Prize> m_prizes;
    std::shared_ptr<SceneObject> m_guard;
    std::shared_ptr<Settings> m_settings;
    Callbacks m_onOpen;
    int m_opened = 0;

    void Awake() override { theWoken.push_back(Name()); }
    void Start() override { theWoken.push_back(Name() + " starts"); }
    void Open() { m_onOpen.Run(); }
    void Count(int p_times) { m_opened += p_times; }

    // Open and Count are listed beside the fields because callbacks look up operations by name.
    // One that is not described, such as "Shut", is reported as missing.
    BOOST_DESCRIBE_CLASS(Door, (Component), (m_handle, m_next, m_mood, m_prizes, m_guard, m_settings, m_onOpen, m_opened, Open, Count), (),
                         ())
};

class TemplatesTest : public testing::Test
{
protected:
    // Remembers the current folder before replacing it, because the setting is static and outlives
    // the test. The process id in the name keeps test programs that run at the same time out of
    // each other's files.
    TemplatesTest()
        : m_before(Assets::Folder()), m_folder(std::filesystem::temp_directory_path() / ("templates" + std::to_string(getpid())))
    {
        RegisterContentTypes();
        RegisterType<Settings>();
        RegisterType<Door>();
        std::filesystem::create_directories(m_folder);
        // Must come before anything is loaded, or the names would be looked up among the game's
        // own files.
        Assets::SetFolder(m_folder);
        Write("layers.json", R"({"Default": 0, "Unit": 2})");
        Write("tags.json", R"({"Entrance": "where guests come in"})");
        InstallContent(m_world);
    }
    ~TemplatesTest() override
    {
        Assets::SetFolder(m_before);
        std::filesystem::remove_all(m_folder);
    }
    // Takes a path relative to the test's folder and creates the folders on the way, since a
    // stream would not do so.
    void Write(const std::string& p_file, const std::string& p_text)
    {
        std::filesystem::create_directories((m_folder / p_file).parent_path());
        // The stream is a temporary and closes at the end of this statement, so the text is on
        // disk before the next load.
        std::ofstream(m_folder / p_file) << p_text;
    }

    std::filesystem::path m_before, m_folder;
    LogCapture m_log;
    World m_world;
};

TEST_F(TemplatesTest, DataFilesMayNameEachOtherInACircle)
{
    Write("data/first.json", R"({"type": "Settings", "m_level": 1, "m_harder": "second"})");
    Write("data/second.json", R"({"type": "Settings", "m_level": 2, "m_harder": "first"})");
    const auto first = Assets::Load<Settings>("first");
    ASSERT_TRUE(first && first->m_harder);
    // Compares pointers: while "first" is being loaded, "second" asks for it again and must get
    // the same object, not a second copy or an endless descent.
    EXPECT_EQ(first->m_harder->m_harder, first);
    EXPECT_EQ(first->m_harder->m_harder->m_assetName, "first");
}

TEST_F(TemplatesTest, ATemplateDescribesATreeAndExtendsOthers)
{
    Write("data/Hard.json", R"({"type": "Settings", "m_level": 7})");
    // Paths start at the object that holds the component, and a leading slash starts at the root.
    // A callback is either a name alone or a list of the name and its constants.
    Write("templates/doors/Plain.json", R"({
        "layer": "Unit", "tag": "Entrance", "position": [1, 2, 3],
        "components": {"Door": {"m_handle": "Handle", "m_next": "Inner/Leaf", "m_mood": "Angry", "m_prizes": [{"m_gold": 5}, {"m_icon": "coin"}],
                                "m_onOpen": ["Inner/Leaf/Door.Open", ["Door.Count", 2]]}},
        "children": [{"name": "Handle"},
                     {"name": "Inner", "children": [{"name": "Leaf", "components": {"Door": {"m_onOpen": [["/Door.Count", 3]]}}}]}]})");
    // A child whose name matches an inherited one changes that child, as "Handle" does. The two
    // called "Lock" match nothing inherited, so both are added. Fields that are not named here,
    // such as the prizes, keep their inherited values.
    Write("templates/doors/Gate.json", R"({
        "extends": "Plain", "components": {"Door": {"m_settings": "Hard", "m_guard": "doors/Plain", "m_mood": "Calm"}},
        "children": [{"name": "Handle", "active": false}, {"name": "Lock"}, {"name": "Lock"}]})");

    SceneObject& gate = Instantiate(*Assets::LoadTemplate("Gate"));
    // The message is built only when the check fails, and then there is a first line to read.
    ASSERT_EQ(m_log.Lines().size(), 0u) << m_log.Lines()[0].m_text;
    Door& door = *gate.GetComponent<Door>();
    EXPECT_EQ(gate.Name(), "Gate");
    EXPECT_EQ(gate.m_layer, 2);
    EXPECT_EQ(gate.m_tag, "Entrance");
    EXPECT_EQ(gate.LocalPosition(), glm::vec3(1, 2, 3));
    EXPECT_EQ(gate.ChildCount(), 4u) << "two inherited ones, and two that are new in spite of their name";
    // The reference must lead to the handle in this instance, not to the one in the template it
    // was made from.
    EXPECT_EQ(door.m_handle.Get(), gate.Find("Handle"));
    EXPECT_FALSE(gate.Find("Handle")->IsActive());
    EXPECT_EQ(&door.m_next->Owner(), gate.Find("Inner/Leaf"));
    EXPECT_EQ(door.m_mood, Mood::Calm);
    EXPECT_EQ(door.m_prizes.at(0).m_gold, 5);
    EXPECT_EQ(door.m_prizes.at(1).m_icon, "coin");
    EXPECT_EQ(door.m_settings->m_level, 7);
    EXPECT_EQ(door.m_guard->Name(), "Plain");
    door.Open();
    // Two from the gate's own Count, and three from the leaf: the gate opens the leaf's door,
    // whose callback counts on the root's door.
    EXPECT_EQ(door.m_opened, 5);
}

TEST_F(TemplatesTest, MistakesNameFileAndLineAndTheRestIsLoaded)
{
    Write("templates/Bad.json", R"({
        "components": {
            "Door": {
                "m_opened": "many",
                "m_colour": 1,
                "m_handle": "Nowhere",
                "m_mood": "Sad",
                "m_onOpen": ["Door.Shut"],
                "m_next": ".." },
            "Window": {} },
        "wings": 2,
        "children": [{"name": "Good", "layer": "Cellar", "tag": "Guest"}]})");
    SceneObject& bad = Instantiate(*Assets::LoadTemplate("Bad"));
    EXPECT_TRUE(bad.Find("Good"));
    EXPECT_TRUE(bad.GetComponent<Door>());
    const char* const expected[] = {"templates/Bad.json:10: there is no component \"Window\"",
                                    "templates/Bad.json:11: an object has no member \"wings\"",
                                    "templates/Bad.json:12: there is no layer \"Cellar\"",
                                    "templates/Bad.json:12: there is no tag \"Guest\"",
                                    "templates/Bad.json:4: Door.m_opened: expected a whole number, found \"many\"",
                                    "templates/Bad.json:5: Door.m_colour: there is no such field in Door",
                                    "templates/Bad.json:6: Door.m_handle: there is no object \"Nowhere\"",
                                    "templates/Bad.json:7: Door.m_mood: expected one of Calm Angry, found \"Sad\"",
                                    "templates/Bad.json:8: Door.m_onOpen: Door has no operation \"Shut\" with 0 constants",
                                    "templates/Bad.json:9: Door.m_next: there is no object \"..\""};
    ASSERT_EQ(m_log.Lines().size(), std::size(expected));
    for (std::size_t i = 0; i < std::size(expected); ++i)
        EXPECT_EQ(m_log.Lines()[i].m_text, expected[i]);
}

TEST_F(TemplatesTest, AMissingOrBrokenTemplateIsReplacedByAVisibleOne)
{
    // This is the template that takes the place of one that cannot be found or read.
    Write("templates/Missing.json", R"({"name": "A visible mistake"})");
    Write("templates/Cut.json", R"({"name": "Cut)");
    Write("templates/Ring.json", R"({"extends": "Ring"})");
    EXPECT_EQ(Assets::LoadTemplate("Nothing")->Name(), "A visible mistake");
    EXPECT_EQ(Assets::LoadTemplate("Cut")->Name(), "A visible mistake");
    // The ring can be read, so it keeps its own name; only the template it extends cannot be
    // supplied.
    EXPECT_EQ(Assets::LoadTemplate("Ring")->Name(), "Ring");
    EXPECT_EQ(m_log.Lines().size(), 3u);
}

TEST_F(TemplatesTest, ATemplateIsWholeWhenNoPartOfItIsMissing)
{
    Write("templates/Cut.json", R"({"name": "Cut)");
    Write("templates/Frame.json", R"({"components": {"Door": {"m_mood": "Sad"}}})");
    Write("templates/Whole.json", R"({"extends": "Frame", "children": [{"extends": "Frame"}]})");
    Write("templates/OnCut.json", R"({"extends": "Cut"})");
    Write("templates/AroundCut.json", R"({"children": [{"children": [{"extends": "Cut"}]}]})");
    Write("templates/OnOnCut.json", R"({"extends": "OnCut"})");
    Write("templates/Ring.json", R"({"extends": "Ring"})");
    Write("templates/NoWindow.json", R"({"components": {"Window": {}}})");
    EXPECT_TRUE(Assets::IsWhole(*Assets::LoadTemplate("Frame"))) << "a wrong value becomes a default";
    EXPECT_TRUE(Assets::IsWhole(*Assets::LoadTemplate("Whole")));
    // The flaw counts however deep it sits: in the template extended, in one that this extends in
    // turn, in a child of a child, or as an unknown component.
    for (const char* const name : {"Nothing", "Cut", "OnCut", "AroundCut", "OnOnCut", "Ring", "NoWindow"})
        EXPECT_FALSE(Assets::IsWhole(*Assets::LoadTemplate(name))) << name;
}

TEST_F(TemplatesTest, ASceneIsAListOfObjectsThatKnowEachOther)
{
    // A refers to an object further down in the file, so references must wait until all objects
    // are made. From Inner, ".." leads to B and the next ".." to the scene's list, where A stands.
    Write("scenes/Yard.json", R"({"objects": [
        {"name": "A", "components": {"Door": {"m_next": "/B/Inner"}}},
        {"name": "B", "children": [{"name": "Inner", "components": {"Door": {"m_next": "../../A"}}}]}]})");
    m_world.LoadScene("Yard");
    m_world.Frame(0.02);
    ASSERT_EQ(m_log.Lines().size(), 0u) << m_log.Lines()[0].m_text;
    EXPECT_EQ(m_world.Find("A")->GetComponent<Door>()->m_next->Name(), "Inner");
    EXPECT_EQ(m_world.Find("Inner")->GetComponent<Door>()->m_next->Name(), "A");
    EXPECT_EQ(m_world.Find("A")->Parent(), nullptr);
}

TEST_F(TemplatesTest, TheOrderOfAComponentHoldsAcrossAllObjectsOfItsScene)
{
    // Doors without an order count as 0. The lowest order belongs to a child of the last object,
    // so neither the file's sequence nor the depth in the tree can give the expected result by
    // chance.
    Write("scenes/Yard.json", R"({"objects": [
        {"name": "A", "components": {"Door": {}}},
        {"name": "B", "components": {"Door": {"order": 1}}},
        {"name": "C", "children": [{"name": "First", "components": {"Door": {"order": -1}}}]}]})");
    m_world.LoadScene("Yard");
    // Drops what earlier tests left behind. The names expected below come after this, so the
    // objects wake in the frame and not in LoadScene.
    theWoken.clear();
    m_world.Frame(0.02);
    m_world.Frame(0.02);
    // Every Awake comes before the first Start, and both follow the same order.
    EXPECT_EQ(theWoken, (std::vector<std::string>{"First", "A", "B", "First starts", "A starts", "B starts"}));
}
} // namespace
