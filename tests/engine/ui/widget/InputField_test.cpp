/*
 * Plays a user who taps into a text field, types, selects, copies and leaves it again. Keys and
 * touches go in through the fixture, and the results are read from the field's m_text, its label,
 * the clipboard and the events. The field receives typed text while it is being edited, which
 * begins with a tap or with Activate(). Some tests write m_text directly during an edit, so the
 * caret has to cope with a text that changed beneath it.
 */
#include "engine/ui/widget/InputField.h"

#include "engine/platform/Clipboard.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextCaret.h"

namespace
{
class InputFieldTest : public TouchFixture
{
protected:
    InputFieldTest()
    {
        SceneObject& box = MakeBox("Field", *m_canvas, {{0, 0}, {300, 50}});
        m_field = box.AddComponent<InputField>();
        m_label = SceneObject::Create("Label", &box).AddComponent<Text>();
        m_label->m_alignment = Alignment::MiddleLeft;
        m_label->m_raycastTarget = false;
        m_label->GetRect().Stretch();
        m_field->m_label = m_label;
        // The label is assigned after the field was added to an active object. Switching the
        // object off and on gives the field an activation at which m_label is already set.
        box.SetActive(false);
        box.SetActive(true);
    }

    Ref<InputField> m_field;
    Ref<Text> m_label;
};

TEST_F(InputFieldTest, TypesDeletesAndSubmits)
{
    std::vector<std::string> ended;
    m_field->m_onEndEdit.Add([&] { ended.push_back(m_field->m_text); });
    int submitted = 0;
    m_field->m_onSubmit.Add([&] { ++submitted; });

    Type("nobody listens");
    Tap({100, 25});
    Type("Grüße 👨‍👩‍👧");
    EXPECT_EQ(m_field->m_text, "Grüße 👨‍👩‍👧");
    EXPECT_EQ(m_label->m_text, m_field->m_text);
    // Three hits take away the family, the space and the e. The family is three emoji held
    // together by joiners, yet it goes as one letter.
    Hit(Key::Backspace);
    Hit(Key::Backspace);
    Hit(Key::Backspace);
    EXPECT_EQ(m_field->m_text, "Grüß");
    Hit(Key::Backspace);
    // After the ß is gone, Left steps in front of the ü and Delete removes what is behind the
    // caret, which leaves "Gr".
    Hit(Key::Left);
    Hit(Key::Delete);
    EXPECT_EQ(m_field->m_text, "Gr");
    Hit(Key::Return);
    EXPECT_EQ(submitted, 1);
    EXPECT_EQ(ended, (std::vector<std::string>{"Gr"}));
    EXPECT_EQ(EventSystem::Selected(), nullptr);

    Tap({100, 25});
    Type("x");
    Tap({800, 400});
    EXPECT_EQ(ended.size(), 2u) << "a press elsewhere ends it, too";
    EXPECT_EQ(submitted, 1);
    Type("y");
    EXPECT_EQ(m_field->m_text.size(), 3u);
}

TEST_F(InputFieldTest, EscapeBringsTheOldTextBack)
{
    m_field->m_text = "old";
    Tap({299, 25});
    Type("er");
    EXPECT_EQ(m_field->m_text, "older");
    Hit(Key::Escape);
    EXPECT_EQ(m_field->m_text, "old");
    EXPECT_FALSE(m_field->IsEdited());
}

TEST_F(InputFieldTest, SelectsCopiesAndPastes)
{
    m_field->m_text = "one two";
    Tap({299, 25});
    for (int i = 0; i < 3; ++i)
        Hit(Key::Shift, Key::Left);
    Hit(Key::Control, Key::X);
    EXPECT_EQ(m_field->m_text, "one ");
    EXPECT_EQ(Clipboard::Text(), "two");
    Hit(Key::Home);
    Hit(Key::Control, Key::V);
    EXPECT_EQ(m_field->m_text, "twoone ");
    Hit(Key::Control, Key::A);
    Type("new");
    EXPECT_EQ(m_field->m_text, "new");
}

TEST_F(InputFieldTest, FingerSetsTheCaretAndDragsASelection)
{
    m_field->m_text = "mmmmmm";
    Frames();
    const TextLayout& layout = m_label->Layout();
    // Layout positions count from the middle of the label, which fills the field of 300, so 150
    // leads to screen coordinates.
    const float left = 300 * 0.5f + layout.m_lines[0].m_left;
    const float letter = layout.m_lines[0].m_width / 6;
    // A point 2.1 letters in is nearest to the gap after the second m, and 4.1 to the one after
    // the fourth. The two letters between them are selected and replaced by the dash.
    Press({left + letter * 2.1f, 25});
    Move({left + letter * 4.1f, 25});
    Release({left + letter * 4.1f, 25});
    Type("-");
    EXPECT_EQ(m_field->m_text, "mm-mm");
}

TEST_F(InputFieldTest, KeepsToItsLimitAndContent)
{
    m_field->m_characterLimit = 3;
    Tap({100, 25});
    Type("äöüß");
    EXPECT_EQ(m_field->m_text, "äöü");
    m_field->m_text.clear();
    // A flag counts as two towards the limit of 3. The second one would make four and is refused
    // whole, not cut in half.
    Type("🇫🇷🇫🇷");
    EXPECT_EQ(m_field->m_text, "🇫🇷") << "two letters each, as the server counts them";

    m_field->m_text.clear();
    m_field->m_characterLimit = 0;
    m_field->m_content = InputContent::Number;
    // The minus is accepted at the start but not after digits; the letter, the point and the line
    // break are dropped.
    Type("-1a2-3.5\n");
    EXPECT_EQ(m_field->m_text, "-1235");

    m_field->m_text = "geheim";
    m_field->m_content = InputContent::Password;
    Clipboard::SetText("untouched");
    Hit(Key::Control, Key::A);
    Hit(Key::Control, Key::C);
    EXPECT_EQ(Clipboard::Text(), "untouched");
    EXPECT_EQ(m_label->m_text, "••••••");
}

TEST_F(InputFieldTest, TextWrittenByOthersIsSafeToEdit)
{
    Tap({100, 25});
    Type("a long text");
    // The caret stood behind 11 bytes. It has to come back to 0 with the shorter text, or the next
    // letter would be inserted beyond its end.
    m_field->SetText("");
    Type("é");
    EXPECT_EQ(m_field->m_text, "é");
    m_field->m_text = "ü";
    Hit(Key::Backspace);
    EXPECT_EQ(m_field->m_text, "");
}

TEST_F(InputFieldTest, SeveralLinesAreWrittenAndWalked)
{
    m_field->m_multiLine = true;
    m_field->Activate();
    Type("one");
    Hit(Key::Return);
    Type("two");
    Frames();
    Hit(Key::Up);
    Type("!");
    EXPECT_EQ(m_field->m_text, "one!\ntwo");
    EXPECT_TRUE(m_field->IsEdited());
}

TEST_F(InputFieldTest, ASelectionIsMarkedInEveryLineOfAWrappedText)
{
    m_field->m_multiLine = true;
    m_label->m_wrap = true;
    m_field->m_text = "a text that is much longer than the field in which it stands";
    m_field->Activate();
    Hit(Key::Control, Key::A);
    Frames();
    const auto marks = m_world.FindComponents<TextCaret>().at(0)->m_selection;
    ASSERT_EQ(marks.size(), m_label->Layout().m_lines.size());
    ASSERT_GT(marks.size(), 1u);
    for (std::size_t i = 0; i < marks.size(); ++i)
        EXPECT_NEAR(marks[i].m_size.x, m_label->Layout().m_lines[i].m_width, 1) << i;
}

TEST_F(InputFieldTest, PastedLinesStayApart)
{
    const auto paste = [&](const char* p_text, bool p_multiLine)
    {
        m_field->m_multiLine = p_multiLine;
        m_field->m_text.clear();
        m_field->Activate();
        Clipboard::SetText(p_text);
        Hit(Key::Control, Key::V);
        return m_field->m_text;
    };
    // On a single line, "\r\n" and the tab become one space each, and the break at the end leaves
    // nothing behind.
    EXPECT_EQ(paste("one\r\ntwo\tthree\n", false), "one two three");
    EXPECT_EQ(paste("one\r\ntwo\rthree", true), "one\ntwo\nthree");
}

TEST_F(InputFieldTest, CaretStaysInSight)
{
    Tap({100, 25});
    Type("a text that is much longer than the field in which it stands, and then some more of it");
    Frames();
    const float width = m_label->Layout().m_size.x;
    // The label moves left until its end is 2 short of the field's right edge, which keeps the
    // caret visible. A text 800 wide would stand at -502.
    EXPECT_NEAR(m_label->GetRect().AnchoredPosition().x, 300 - width - 2, 1);
    Hit(Key::Home);
    EXPECT_NEAR(m_label->GetRect().AnchoredPosition().x, 0, 0.01f);
}
} // namespace
