/*
 * Edits m_text from typed characters, keys, clipboard and pointer, and shows it through a label.
 * OnSelect begins the editing and Deactivate ends it; _edited keeps either from running twice.
 * Update changes text and selection, then LateUpdate copies the text into the label and places the
 * caret by the label's layout. The selection counts bytes of m_text but the layout counts bytes of
 * the shown text, so ToShown and ByteAt convert between the two for passwords.
 */
#include "engine/ui/widget/InputField.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/PlainText.h"
#include "engine/platform/Clipboard.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Characters.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextCaret.h"

#include <algorithm>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <cmath>

namespace
{
constexpr std::string_view kDot = "\u2022";
constexpr float kCaretWidth = 2;
constexpr double kBlink = 0.5;

/// Length in bytes of the longest start of p_text with at most p_letters letters. Cuts no character.
std::size_t FittingBytes(std::string_view p_text, int p_letters)
{
    std::size_t end = 0;
    // The end advances only after the check, so the character that exceeds the limit stays out:
    // "abc" with 2 letters gives 2. A negative p_letters gives 0.
    for (std::size_t next = 0; end < p_text.size(); end = next)
    {
        next = Characters::Next(p_text, end);
        p_letters -= CountLetters(p_text.substr(end, next - end));
        if (p_letters < 0)
            break;
    }
    return end;
}

/// Turns tabs into blanks, and "\r\n" and "\r" into "\n". Without p_keepsLines no "\n" is left.
std::string WithBlanks(std::string_view p_typed, bool p_keepsLines)
{
    // The pair must go first, or "\r\n" would become two line breaks.
    std::string text = boost::algorithm::replace_all_copy(std::string(p_typed), "\r\n", "\n");
    std::ranges::replace(text, '\r', '\n');
    std::ranges::replace(text, '\t', ' ');
    if (p_keepsLines)
        return text;
    // Breaks at the ends are dropped rather than turned into blanks: "\na\nb\n" becomes "a b".
    boost::algorithm::trim_if(text, boost::algorithm::is_any_of("\n"));
    std::ranges::replace(text, '\n', ' ');
    return text;
}
} // namespace

void InputField::OnEnable()
{
    Selectable::OnEnable();
    if (m_label)
    {
        // With rich text, typed tags would be taken as markup instead of being shown.
        m_label->m_richText = false;
        m_label->m_wrap = m_multiLine;
    }
    ShowText();
}

void InputField::OnDisable()
{
    Selectable::OnDisable();
    Deactivate();
}

// --- Being edited ---

void InputField::Activate()
{
    Take(false);
}

void InputField::Take(bool p_byTouch)
{
    // EventSystem doesn't call OnSelect for a field that is selected already, even if it isn't edited.
    if (IsSelected())
        OnSelect(p_byTouch);
    else
        EventSystem::Select(&Owner(), p_byTouch);
}

void InputField::OnSelect(bool)
{
    // Take calls this again for a field that is selected already. Beginning anew during the
    // editing would overwrite _textBefore, which Escape restores.
    if (_edited || !CanBeUsed())
        return;
    _edited = true;
    _keyboardSeen = false;
    _textBefore = m_text;
    _selection.MoveTo(m_text, m_text.size(), false);
    _caretSince = Clock::Current().UnscaledTime();
    ScreenKeyboard::Open();
}

void InputField::OnDeselect()
{
    Deactivate();
}

void InputField::Deactivate()
{
    if (!_edited)
        return;
    // Cleared before the selection is, because Select(nullptr) can lead back here through
    // OnDeselect. The check above then returns, and m_onEndEdit runs once.
    _edited = false;
    ScreenKeyboard::Close();
    if (IsSelected())
        EventSystem::Select(nullptr);
    m_onEndEdit.Run({m_text});
}

// Leaves the selection as it is; the next Update brings it back into the new text if the field is
// being edited.
void InputField::SetText(const std::string& p_text)
{
    const std::string last = std::exchange(m_text, p_text);
    TellChange(last);
}

void InputField::TellChange(const std::string& p_last)
{
    if (m_text == p_last)
        return;
    _caretSince = Clock::Current().UnscaledTime();
    m_onValueChanged.Run({m_text});
}

void InputField::OnPointerDown(const PointerEvent& p_event)
{
    Selectable::OnPointerDown(p_event);
    if (!CanBeUsed() || p_event.m_isSecondTap)
        return;
    // Must come before the caret is placed, because OnSelect puts it at the end of the text.
    Take(true);
    if (const auto point = m_label ? m_label->GetRect().ScreenPointToLocal(p_event.m_position) : std::nullopt; point && _edited)
        _selection.MoveTo(m_text, ByteAt(*point), Input::KeyHeld(Key::Shift));
}

void InputField::OnDrag(const PointerEvent& p_event)
{
    // The anchor stays where the press left it, so the selection grows and shrinks with the
    // finger.
    if (const auto point = m_label ? m_label->GetRect().ScreenPointToLocal(p_event.m_position) : std::nullopt; point && _edited)
        _selection.MoveTo(m_text, ByteAt(*point), true);
}

// --- Keys ---

void InputField::Update()
{
    if (!_edited)
        return;
    // Other code may have written the text meanwhile.
    _selection.MoveTo(m_text, _selection.m_caret, !_selection.IsEmpty());
    // With a selection, MoveTo corrects the caret alone, so the anchor needs its own limit.
    _selection.m_anchor = std::min(_selection.m_anchor, m_text.size());

    // Typing, deleting, pasting and Escape are compared with this one copy, so together they run
    // m_onValueChanged at most once per frame.
    const std::string last = m_text;
    const TextSelection lastSelection = _selection;
    if (!Input::TypedText().empty())
        Insert(Input::TypedText());
    if (Input::KeyDown(Key::Backspace) || Input::KeyDown(Key::Delete))
        _selection.Delete(m_text, Input::KeyDown(Key::Delete));
    if (Input::KeyHeld(Key::Control))
        HandleClipboard();
    HandleMoves();
    if (_selection.m_caret != lastSelection.m_caret)
        _caretSince = Clock::Current().UnscaledTime();
    // Restored before TellChange, so that listeners hear of it and m_onEndEdit gets the old text.
    if (Input::KeyDown(Key::Escape))
        m_text = _textBefore;
    TellChange(last);

    const bool keyboard = ScreenKeyboard::IsVisible();
    // The keyboard may not be visible yet when the editing begins, so only its vanishing after it
    // was seen counts. Where none appears, _keyboardSeen stays false and this part has no effect.
    if (Input::KeyDown(Key::Escape) || (_keyboardSeen && !keyboard))
        Deactivate();
    _keyboardSeen = keyboard;
    if (Input::KeyDown(Key::Return))
        HandleReturn();
}

void InputField::HandleClipboard()
{
    // The caret is the first member: it goes to the end of the text and the anchor to the start.
    if (Input::KeyDown(Key::A))
        _selection = {m_text.size(), 0};
    // In a password field, X neither copies nor deletes.
    if ((Input::KeyDown(Key::C) || Input::KeyDown(Key::X)) && !_selection.IsEmpty() && m_content != InputContent::Password)
    {
        Clipboard::SetText(std::string(_selection.In(m_text)));
        if (Input::KeyDown(Key::X))
            _selection.Replace(m_text, {});
    }
    if (Input::KeyDown(Key::V))
        Insert(Clipboard::Text());
}

void InputField::HandleMoves()
{
    const bool extend = Input::KeyHeld(Key::Shift);
    if (Input::KeyDown(Key::Left) || Input::KeyDown(Key::Right))
        _selection.Step(m_text, Input::KeyDown(Key::Right), extend);
    if (Input::KeyDown(Key::Home) || Input::KeyDown(Key::End))
        _selection.MoveTo(m_text, Input::KeyDown(Key::End) ? m_text.size() : 0, extend);
    if (m_multiLine && m_label && (Input::KeyDown(Key::Up) || Input::KeyDown(Key::Down)))
    {
        // Keys handled earlier in this frame may have changed m_text, and the caret's place must
        // come from a layout of the current text.
        ShowText();
        const TextLayout& layout = m_label->Layout();
        const glm::vec2 caret = layout.CaretAt(ToShown(_selection.m_caret));
        const float height = layout.m_lines.front().m_height;
        // Looks up the letter one line height above or below the caret, so the column is kept by
        // distance and not by number of letters. Upwards is positive.
        _selection.MoveTo(m_text, ByteAt(caret + glm::vec2(0, Input::KeyDown(Key::Up) ? height : -height)), extend);
    }
}

void InputField::HandleReturn()
{
    // Escape, the closing keyboard or a callback may have ended the editing earlier in this
    // Update.
    if (!_edited)
        return;
    if (m_multiLine)
    {
        // Update has already reported its own changes, so the line break is reported separately.
        const std::string last = m_text;
        Insert("\n");
        TellChange(last);
        return;
    }
    // Runs while the field is still edited, and so before m_onEndEdit.
    m_onSubmit.Run({m_text});
    Deactivate();
}

void InputField::Insert(std::string_view p_typed)
{
    std::string typed = Allowed(p_typed);
    if (m_characterLimit > 0)
    {
        // Selected letters are about to be replaced and don't count. With a limit of 10 and 8
        // letters, 3 of them selected, 5 are kept and 5 more fit.
        const int kept = CountLetters(m_text) - CountLetters(_selection.In(m_text));
        typed.resize(FittingBytes(typed, m_characterLimit - kept));
    }
    // Input of which nothing is allowed must not delete the selection.
    if (!typed.empty())
        _selection.Replace(m_text, typed);
}

std::string InputField::Allowed(std::string_view p_typed) const
{
    std::string allowed;
    for (const char each : WithBlanks(p_typed, m_multiLine))
    {
        const bool digit = each >= '0' && each <= '9';
        // A minus is accepted only at the very start, and only if none remains behind the
        // selection: "12" can become "-12", but "-5" takes a second one only if the first is
        // selected.
        const bool sign =
            each == '-' && _selection.Start() == 0 && allowed.empty() && m_text.find('-', _selection.End()) == std::string::npos;
        // The bytes of a multi-byte character are 0x80 or more. Where char is signed they would be
        // negative without the cast, and be dropped as control characters.
        const bool control = static_cast<unsigned char>(each) < 0x20 && each != '\n';
        if (m_content == InputContent::Number ? digit || sign : !control)
            allowed += each;
    }
    return allowed;
}

// --- Picture ---

void InputField::LateUpdate()
{
    Selectable::LateUpdate();
    ShowText();
    ShowCaret();
}

std::size_t InputField::ToShown(std::size_t p_byte) const
{
    // A dot takes three bytes in UTF-8. For "aé", byte 3 is the end of the second character and
    // becomes 6.
    return m_content == InputContent::Password ? Characters::Count(std::string_view(m_text).substr(0, p_byte)) * kDot.size() : p_byte;
}

// Needs m_label; the callers check it.
std::size_t InputField::ByteAt(const glm::vec2& p_localPoint)
{
    ShowText(); // the text may have been written in this frame
    const std::size_t shown = m_label->Layout().ByteAt(p_localPoint);
    return m_content == InputContent::Password ? Characters::First(m_text, shown / kDot.size()).size() : shown;
}

void InputField::ShowText()
{
    if (m_placeholder)
        m_placeholder->SetEnabled(m_text.empty());
    if (!m_label)
        return;
    m_label->m_text = m_text;
    if (m_content != InputContent::Password)
        return;
    // One dot for each character is what lets ToShown and ByteAt convert by multiplying and
    // dividing.
    m_label->m_text.clear();
    for (std::size_t count = Characters::Count(m_text); count > 0; --count)
        m_label->m_text += kDot;
}

void InputField::ShowCaret()
{
    // A field that was never edited gets no caret object. Once there is one, it must still be
    // cleared after the editing.
    if (!m_label || (!_edited && !_caret))
        return;
    TextCaret& picture = Caret();
    picture.m_caret.reset();
    picture.m_selection.clear();
    if (!_edited)
    {
        // A caret at 0 gives a scroll of 0, so the start of the text shows again.
        ScrollToCaret(0);
        return;
    }
    const TextLayout& layout = m_label->Layout();
    const auto markAt = [&](std::size_t p_byte)
    {
        const TextLine& line = layout.m_lines[layout.LineOf(p_byte)];
        return Rect{{layout.CaretAt(p_byte).x, line.m_bottom}, {kCaretWidth, line.m_height}};
    };
    const Rect caret = markAt(ToShown(_selection.m_caret));
    // Shown in the first half of each period: at 0.3 after _caretSince, hidden at 0.7, shown again
    // at 1.2.
    if (std::fmod(Clock::Current().UnscaledTime() - _caretSince, 2 * kBlink) < kBlink)
        picture.m_caret = caret;
    const std::size_t start = ToShown(_selection.Start()), end = ToShown(_selection.End());
    // Cuts the selection to each line. With lines at bytes 0 to 5 and 6 to 11, a selection from 3
    // to 8 is marked from 3 to 5 and from 6 to 8.
    for (const TextLine& line : layout.m_lines)
        if (const std::size_t from = std::max(start, line.m_start), to = std::min(end, line.m_end); from < to)
        {
            Rect mark = markAt(from);
            // At a wrap the caret already stands in the next line.
            const bool endsHere = &layout.m_lines[layout.LineOf(to)] == &line;
            mark.m_size.x = std::max((endsHere ? layout.CaretAt(to).x : line.m_left + line.m_width) - mark.m_min.x, 0.0f);
            picture.m_selection.push_back(mark);
        }
    if (!m_multiLine)
        ScrollToCaret(caret.Max().x - m_label->GetRect().LocalRect().m_min.x);
}

void InputField::ScrollToCaret(float p_caret)
{
    RectTransform& rect = m_label->GetRect();
    const float width = rect.Size().x;
    const float hidden = std::max(m_label->Layout().m_size.x + kCaretWidth - width, 0.0f);
    // Keeps the old scroll while the caret is in view. With a width of 100 and hidden at 150, a
    // caret at 250 scrolls from 0 to 150; going back to 200 changes nothing, and 120 gives 118,
    // which puts the caret at the left edge. The limit by hidden pulls the text back when it gets
    // shorter.
    const float scroll = std::max({std::min({_scroll, p_caret - kCaretWidth, hidden}), p_caret - width, 0.0f});
    if (scroll == _scroll)
        return;
    // Only the difference is applied, so the label keeps the place it had apart from the
    // scrolling.
    rect.SetAnchoredPosition(rect.AnchoredPosition() + glm::vec2(_scroll - scroll, 0));
    _scroll = scroll;
}

TextCaret& InputField::Caret()
{
    if (!_caret)
    {
        // A child of the label, so that the caret has the coordinates of the letters.
        SceneObject& object = SceneObject::Create("Caret", &m_label->Owner());
        TextCaret& caret = object.AddComponent<TextCaret>();
        caret.m_raycastTarget = false;
        caret.m_color = m_label->m_color;
        // The same pivot and a stretched rectangle give both the same origin, so places from the
        // label's layout can be used unchanged.
        caret.GetRect().SetPivot(m_label->GetRect().m_pivot);
        caret.GetRect().Stretch();
        _caret = caret;
    }
    return *_caret;
}
