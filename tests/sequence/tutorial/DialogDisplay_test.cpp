// The conversation of a lesson: lines, sides, taps.
#include "sequence/tutorial/DialogDisplay.h"

#include "core/language/LanguageManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "sequence/LibraryFixture.h"
#include "session/User.h"

namespace
{
// Plays a conversation whose lines are shown by events of one sequence, and looks at the bubble
// that they share. The first line starts with each test and appears after half a second.
class DialogDisplayTest : public LibraryFixture
{
protected:
    DialogDisplayTest()
    {
        m_world.GetClock().SetDeviceDate(1'700'000'000);
        Play(Make(R"({
            "OnStart": [["ShowDialog", "Right", "units/Dwarf", "unit.dwarf.name.recruit", "Second", 0.5]],
            "Second": [["Tell", "tap"], ["ShowDialog", "Right", "units/Dwarf", "hello [PLAYER NAME]", "", 0]],
            "Third": [["ShowDialog", "Left", "units/Sculptor", "common.ok", "Third", 0]],
            "End": [["HideDialog", 0.3]]
        })"),
             m_owner);
    }

    void Live(double p_seconds)
    {
        for (double time = 0; time < p_seconds; time += 0.05)
            m_world.Frame(0.05);
    }
    // Finds the bubble by its name and gives null when there is none. A bubble that is on its way
    // out bears another name and isn't found.
    DialogDisplay* Bubble() const
    {
        const SceneObject* const bubble = m_world.Find("Dialog");
        return bubble ? bubble->GetComponent<DialogDisplay>() : nullptr;
    }
    /// The texts on the left and the right; "-" for a hidden side.
    std::string Shown() const
    {
        const auto side = [](const Ref<Animator>& p_animator, const Ref<Text>& p_text)
        { return p_animator->GetBool("IsVisible") ? p_text->m_text : std::string("-"); };
        const DialogDisplay& bubble = *Bubble();
        return side(bubble.m_animatorLeft, bubble.m_textLeft) + "|" + side(bubble.m_animatorRight, bubble.m_textRight);
    }
};

TEST_F(DialogDisplayTest, ATapLeadsToTheNextLineAndNoFurther)
{
    Live(0.3);
    EXPECT_EQ(Shown(), "-|-");
    Bubble()->Skip(); // nobody has spoken yet
    Live(0.4);
    EXPECT_EQ(Shown(), "-|" + Quorvel::LanguageManager::GetStringForKey("unit.dwarf.name.recruit"));
    // The line has been up for only about 0.2 s, so the tap is ignored.
    Bubble()->Skip();
    Live(0.2);
    EXPECT_TRUE(Told().empty()) << "too early to have read it";
    // Set back on purpose: the reading time must not be measured by this clock, or the next tap
    // would be refused as well.
    m_world.GetClock().SetDeviceDate(1'600'000'000); // the device's clock is changed
    Live(0.8);
    Bubble()->Skip();
    Bubble()->Skip(); // a second finger
    Live(0.2);
    // Two taps in a row lead on by one line, so "tap" is told once.
    EXPECT_EQ(Told(), std::vector<std::string>{"tap"});
    // No nickname has been set, so the placeholder stays as it is.
    EXPECT_EQ(Shown(), "-|hello [PLAYER NAME]");
    EXPECT_FALSE(Bubble()->SkipSign());
    Live(1);
    Bubble()->Skip(); // there is no next line
    Live(0.2);
    EXPECT_TRUE(Told().empty());
}

TEST_F(DialogDisplayTest, OneBubbleServesAllSpeakersUntilItIsHidden)
{
    Live(1);
    Session::UserCurrent()->SetNickName("Ann");
    // Now that there is a nickname, the same line has it filled in.
    SequenceSystem::TriggerEvent(m_owner, "Second");
    Live(0.1);
    EXPECT_EQ(Shown(), "-|hello Ann");
    DialogDisplay* const bubble = Bubble();
    SequenceSystem::TriggerEvent(m_owner, "Third");
    EXPECT_EQ(Shown(), "-|-") << "the other side goes before the new line comes";
    Live(0.1);
    EXPECT_EQ(Shown(), "OK|-");
    EXPECT_EQ(bubble->m_imageLeft->m_sprite, Session::FindUnit("unit.sculptor.name")->ImageFull());
    EXPECT_EQ(Bubble(), bubble);
    SequenceSystem::TriggerEvent(m_owner, "End");
    EXPECT_EQ(Bubble(), nullptr) << "a line that comes now gets a new bubble";
    // The old bubble still exists while it fades for 0.3 s, but both sides are hidden already. The
    // pointer must not be used after the next wait.
    EXPECT_TRUE(!bubble->m_animatorLeft->GetBool("IsVisible") && !bubble->IsDestroyed());
    Live(0.5);
    EXPECT_EQ(m_world.Find("DialogThatGoes"), nullptr);
}
} // namespace
