/*
 * Shows the lines of a conversation one after another in a single bubble. SetDialog stores the
 * agent, key and skip event at once, but leaves the visible change to the coroutine DisplayDialog.
 * Until that has waited out its delay, the fields describe the new line while _type still names
 * the side shown before. Skip answers a tap by sending the stored event to the agent, and
 * s_visibleSince tells it whether the line has been visible long enough.
 */
#include "sequence/tutorial/DialogDisplay.h"

#include "army/UnitData.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceAgent.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <boost/algorithm/string/replace.hpp>
#include <limits>

DialogDisplay* DialogDisplay::Current()
{
    // The lookup goes by the object's name on each call, which is why renaming the object in Hide
    // is enough to take the bubble out of use.
    const SceneObject* const bubble = World::Exists() ? World::Current().Find(kName) : nullptr;
    return bubble ? bubble->GetComponent<DialogDisplay>() : nullptr;
}

void DialogDisplay::SetDialog(const std::shared_ptr<SequenceAgent>& p_agent, DialogType p_type, const std::string& p_textKey,
                              const std::shared_ptr<UnitData>& p_speaker, const std::string& p_skipEvent,
                              const Replacements& p_replacements, float p_delay)
{
    _agent = p_agent;
    _textKey = p_textKey;
    _skipEvent = p_skipEvent;
    // With the largest double, the elapsed time in Skip is hugely negative, so taps do nothing
    // until ShowCurrent sets the real time. With the default wait, a line that appears at second
    // 10 can then be skipped from 10.8 on.
    s_visibleSince = std::numeric_limits<double>::max();

    const Image* const image = (p_type == DialogType::Right ? m_imageRight : m_imageLeft).Get();
    const std::shared_ptr<Sprite> portrait = p_speaker ? p_speaker->ImageFull() : nullptr;
    // HideCurrent acts on _type, still the old side here. It goes away before the delay if the
    // side or the portrait changes; another line of the same speaker keeps the bubble up and just
    // replaces the text.
    if (p_type != _type || (portrait && image && image->m_sprite != portrait))
        HideCurrent();
    if (p_type == DialogType::Right && m_enemyName)
        m_enemyName->Owner().Parent()->SetActive(false); // name of the last speaker
    StartRoutine(DisplayDialog(p_type, p_textKey, p_speaker, !p_skipEvent.empty(), p_replacements, p_delay));
}

// Takes its arguments by value because the coroutine goes on after SetDialog has returned, when
// references to the caller's objects could dangle.
Routine DialogDisplay::DisplayDialog(DialogType p_type, std::string p_textKey, std::shared_ptr<UnitData> p_speaker, bool p_canSkip,
                                     Replacements p_replacements, float p_delay)
{
    co_await Seconds(p_delay);
    // Must come before _type changes, because PlayVoice compares the new side with the old one.
    PlayVoice(p_type, p_speaker);
    _type = p_type;
    ShowCurrent();
    const bool isRight = p_type == DialogType::Right;
    if (p_speaker)
        ModifyImage((isRight ? m_imageRight : m_imageLeft).Get(), p_speaker->ImageFull());
    ModifyText((isRight ? m_textRight : m_textLeft).Get(), p_textKey, p_replacements);
    if (const auto& sign = isRight ? m_skipSignRight : m_skipSignLeft)
        sign->SetActive(p_canSkip);
    if (m_touchable)
        m_touchable->m_blocksTouches = p_canSkip;
}

void DialogDisplay::PlayVoice(DialogType p_type, const std::shared_ptr<UnitData>& p_speaker)
{
    // A speaker's own sound plays once per bubble. Later lines, and speakers without a sound, get
    // the bubble sound, and only when the side changes.
    if (p_speaker && !p_speaker->m_soundDialog.empty() && std::ranges::count(_speakers, p_speaker) == 0)
    {
        AudioGlobalEmitter::PostEvent(p_speaker->m_soundDialog);
        _speakers.push_back(p_speaker);
    }
    else if (p_type != _type)
        AudioGlobalEmitter::PostEvent("UI_DialogBubble");
}

void DialogDisplay::ShowCurrent()
{
    s_visibleSince = Clock::Current().UnscaledTime();
    SetVisible(true);
}

void DialogDisplay::SetVisible(bool p_visible)
{
    if (Animator* const animator = (_type == DialogType::Right ? m_animatorRight : m_animatorLeft).Get())
        animator->SetBool("IsVisible", p_visible);
}

void DialogDisplay::ModifyImage(Image* p_image, const std::shared_ptr<Sprite>& p_sprite)
{
    if (p_image && p_sprite && p_image->m_sprite != p_sprite)
        p_image->m_sprite = p_sprite;
}

void DialogDisplay::ModifyText(Text* p_text, const std::string& p_textKey, const Replacements& p_replacements)
{
    if (!p_text || p_textKey.empty())
        return;
    std::string text = Quorvel::LanguageManager::GetStringForKey(p_textKey);
    for (const auto& [token, value] : p_replacements)
        boost::replace_all(text, token, value);
    // Runs after the replacements, so a replacement text may itself contain the player's
    // placeholder.
    if (const std::string& name = Session::UserCurrent()->NickName(); !name.empty())
        boost::replace_all(text, "[PLAYER NAME]", name);
    p_text->m_text = text;
}

// Call it after SetDialog, which hides the name plate again for a line on the right.
void DialogDisplay::NameEnemy(const std::string& p_nameKey)
{
    if (!m_enemyName)
        return;
    m_enemyName->m_text = Quorvel::LanguageManager::GetStringForKey(p_nameKey);
    m_enemyName->Owner().Parent()->SetActive(true);
}

void DialogDisplay::Hide(float p_delay)
{
    HideCurrent();
    _textKey.clear();
    _skipEvent.clear();                // a tap during the delay must not send it
    Owner().SetName("DialogThatGoes"); // a line that comes meanwhile gets a bubble of its own
    Destroy(&Owner(), p_delay);
}

// --- Skipping ---

const SceneObject* DialogDisplay::SkipSign() const
{
    const SceneObject* const sign = (_type == DialogType::Right ? m_skipSignRight : m_skipSignLeft).Get();
    return sign && sign->IsActive() ? sign : nullptr;
}

void DialogDisplay::Skip()
{
    if (!_skip.IsRunning() && Clock::Current().UnscaledTime() - s_visibleSince >= s_timeBeforeSkip)
        _skip = StartRoutine(SendSkip());
}

Routine DialogDisplay::SendSkip()
{
    // Agent and event are read after the pause, not before: if Hide has emptied the event or the
    // agent is gone by then, nothing is sent.
    co_await Seconds(0.05f);
    if (const auto agent = _agent.Lock(); agent && !_skipEvent.empty())
        agent->TriggerEvent(std::string(_skipEvent)); // a copy: the event may show the next dialogue line, which replaces _skipEvent
}
