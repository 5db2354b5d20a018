#pragma once
// The speech bubble of the lessons and of the campaign's bosses: a portrait and a line, of friends on the left, of enemies on the
// right.
//
// One bubble serves a whole conversation: each line shows its side and hides the other. A tap sends an event back to the
// sequences that wrote the line, which answer with the next line or by hiding the bubble; without an event it does nothing.
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <vector>

class Animator;
class CanvasGroup;
class Image;
class SequenceAgent;
class Sprite;
class Text;
class UnitData;

enum class DialogType
{
    Left = 0,
    Right = 1
};
BOOST_DESCRIBE_ENUM(DialogType, Left, Right)

class DialogDisplay : public Component
{
public:
    /// Placeholders in a line, with their texts: {"[UNITS]", "Peasants"}.
    using Replacements = std::vector<std::pair<std::string, std::string>>;

    static inline double s_timeBeforeSkip = 0.8; ///< seconds before a line can be skipped

    // Each may be absent.
    Ref<Animator> m_animatorLeft, m_animatorRight; ///< their "IsVisible" shows the side
    Ref<Image> m_imageLeft, m_imageRight;
    Ref<Text> m_textLeft, m_textRight;
    Ref<Text> m_enemyName; ///< on a plate, which is hidden until NameEnemy fills it
    Ref<SceneObject> m_rootLeft, m_rootRight;
    Ref<SceneObject> m_skipSignLeft, m_skipSignRight; ///< visible when a tap skips the line
    Ref<CanvasGroup> m_touchable;                     ///< lets touches through when the line can't be skipped

    static constexpr const char* kName = "Dialog"; ///< name of its object
    /// The bubble in the scene; null when there is none, and after Hide.
    static DialogDisplay* Current();

    /// Shows a line after the delay, in the next frame at the earliest. The line that appears last stays, even if it was set earlier.
    void SetDialog(const std::shared_ptr<SequenceAgent>& p_agent, DialogType p_type, const std::string& p_textKey,
                   const std::shared_ptr<UnitData>& p_speaker, const std::string& p_skipEvent, const Replacements& p_replacements,
                   float p_delay);
    /// Shows an enemy's name for the line that was set last. It is needed because enemies can look like the player's heroes.
    void NameEnemy(const std::string& p_nameKey);
    /// Hides the side that is shown now, and destroys the bubble after the delay.
    void Hide(float p_delay);
    /// The key of the line that was set last; empty after Hide.
    const std::string& TextKey() const { return _textKey; }
    /// The sign that the shown line can be skipped; null when it can't.
    const SceneObject* SkipSign() const;
    /// Bound to the bubble's button.
    void Skip();

private:
    Routine DisplayDialog(DialogType p_type, std::string p_textKey, std::shared_ptr<UnitData> p_speaker, bool p_canSkip,
                          Replacements p_replacements, float p_delay);
    Routine SendSkip();
    void PlayVoice(DialogType p_type, const std::shared_ptr<UnitData>& p_speaker);
    void HideCurrent() { SetVisible(false); }
    void ShowCurrent();
    void SetVisible(bool p_visible);
    static void ModifyImage(Image* p_image, const std::shared_ptr<Sprite>& p_sprite);
    static void ModifyText(Text* p_text, const std::string& p_textKey, const Replacements& p_replacements);

    static inline double s_visibleSince = 0; ///< unscaled time at which the line appeared; the largest double until then

    DialogType _type = DialogType::Left; ///< the side shown last
    Ref<SequenceAgent> _agent;
    std::string _textKey;
    std::string _skipEvent;
    RoutineHandle _skip;                              ///< while it runs, a second touch skips nothing
    std::vector<std::shared_ptr<UnitData>> _speakers; ///< their voices have been heard in this bubble

    BOOST_DESCRIBE_CLASS(DialogDisplay, (Component),
                         (m_animatorLeft, m_animatorRight, m_imageLeft, m_imageRight, m_textLeft, m_textRight, m_enemyName, m_rootLeft,
                          m_rootRight, m_skipSignLeft, m_skipSignRight, m_touchable, Skip),
                         (), ())
};
