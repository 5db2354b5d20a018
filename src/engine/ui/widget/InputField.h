#pragma once
// A text that the player edits. While it is edited it is the selected element.
//
// A press or Activate() begins the editing. It ends with Return, which submits the text (not with m_multiLine), with Escape, which restores
// the old text, and when the field is deselected or disabled or the device's keyboard closes. Each end runs m_onEndEdit. m_text may be
// written at any time; SetText also runs m_onValueChanged if the text changes.
#include "engine/object/Callback.h"
#include "engine/ui/text/TextSelection.h"
#include "engine/ui/widget/Selectable.h"

#include <boost/describe/enum.hpp>
#include <string>

class Text;
class TextCaret;

enum class InputContent
{
    Any,
    Number,   ///< the player can type only digits and one minus sign
    Password, ///< shown as dots, never copied
};
BOOST_DESCRIBE_ENUM(InputContent, Any, Number, Password)

class InputField : public Selectable,
                   public IPointerClick,
                   public IPointerDrag,
                   public ISelectable
{
public:
    std::string m_text;         ///< UTF-8
    Ref<Text> m_label;          ///< shows the text; a Mask around it cuts what is too long
    Ref<Graphic> m_placeholder; ///< shown while the text is empty
    InputContent m_content = InputContent::Any;
    int m_characterLimit = 0;                            ///< 0: no limit
    bool m_multiLine = false;                            ///< several lines; Return starts a new one
    Callbacks m_onValueChanged, m_onSubmit, m_onEndEdit; ///< called with the text

    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;

    void SetText(const std::string& p_text);
    bool IsEdited() const { return _edited; }
    /// Selects the field, which begins the editing if the field can be used.
    void Activate();
    /// Ends the editing; what was typed stays.
    void Deactivate();

    void OnSelect(bool p_byTouch) override;
    void OnDeselect() override;
    void OnPointerDown(const PointerEvent& p_event) override;
    /// Does nothing, but makes the press count as a click. If the field then moves to make room for the keyboard, a quick second tap
    /// doesn't press what has come under the finger.
    void OnPointerClick(const PointerEvent&) override {}
    void OnDrag(const PointerEvent& p_event) override;
    bool WaitsForThreshold() const override { return false; }

private:
    // Editing
    void Take(bool p_byTouch);
    void Insert(std::string_view p_typed);
    void HandleClipboard();
    void HandleMoves();
    void HandleReturn();
    std::string Allowed(std::string_view p_typed) const;
    void TellChange(const std::string& p_last);

    // Picture
    void ShowText();
    void ShowCaret();
    void ScrollToCaret(float p_caret);
    TextCaret& Caret();
    /// The position in the shown text, in which dots may replace letters.
    std::size_t ToShown(std::size_t p_byte) const;
    std::size_t ByteAt(const glm::vec2& p_localPoint);

    TextSelection _selection;
    std::string _textBefore;
    bool _edited = false;
    bool _keyboardSeen = false; ///< the device's keyboard was visible in the last frame; when it closes, the editing ends
    double _caretSince = 0;     ///< time at which the caret's blinking began anew
    float _scroll = 0;          ///< how far the label is moved to the left
    Ref<TextCaret> _caret;

    BOOST_DESCRIBE_CLASS(InputField, (Selectable),
                         (m_text, m_label, m_placeholder, m_content, m_characterLimit, m_multiLine, m_onValueChanged, m_onSubmit,
                          m_onEndEdit, SetText, Activate, Deactivate),
                         (), ())
};
