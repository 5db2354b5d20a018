/*
 * Keeps the list of completed lessons up to date and puts short messages on copies of one panel
 * template. A completed lesson enters the player's list first, then goes to the server, and is
 * published last. A message either refills a standing panel, appears at once as an animated copy,
 * or joins a queue that a coroutine empties one by one. The queue and the handle of its routine
 * are shared by the whole program, so they have to be reset together.
 */
#include "session/Tutorial.h"

#include "army/card/UnitDataDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "core/scene/CoroutineContainer.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace
{
constexpr float kMessageTime = 3;
constexpr const char* kPanel = "HelpInfo"; ///< name of the object that shows the standing message

std::vector<Tutorial::TutorialInfo> s_waiting; ///< messages waiting for their turn, oldest first
// Tested before each start, so that two routines don't empty s_waiting at the same time.
RoutineHandle s_queue;

std::shared_ptr<SceneObject> PanelTemplate()
{
    return Assets::HasTemplate("UIHelpInfo") ? Assets::LoadTemplate("UIHelpInfo") : nullptr;
}

void Fill(const SceneObject& p_panel, const Tutorial::TutorialInfo& p_info)
{
    Text* const label = p_panel.GetComponentInChildren<Text>();
    // An empty text leaves the colour alone too, because this return comes before both changes.
    if (!label || p_info.m_text.empty())
        return;
    label->m_text = p_info.m_localize ? Quorvel::LanguageManager::GetStringForKey(p_info.m_text) : p_info.m_text;
    if (p_info.m_textColor)
        label->m_color = *p_info.m_textColor;
}

Routine ShowWaiting()
{
    while (!s_waiting.empty())
    {
        // Works on a copy, which stays valid even if the queue changes while the message is being
        // displayed.
        Tutorial::TutorialInfo(s_waiting.front()).Display();
        co_await EndOfFrame();
        // Until this erase, a frame after the display, the message still counts as waiting, so the
        // same text is dropped as a duplicate. Afterwards it can be queued again.
        s_waiting.erase(s_waiting.begin());
        co_await Seconds(kMessageTime);
    }
}
} // namespace

// --- Lessons ---

bool Tutorial::TutorialCompleted(const std::string& p_key)
{
    return std::ranges::count(Session::UserCurrent()->m_tutorialCompleted, p_key) > 0;
}

void Tutorial::CompleteTutorial(const std::string& p_key, const RequestHandler& p_handler, const Value& p_extraParameters)
{
    if (TutorialCompleted(p_key))
        return;
    Session::UserCurrent()->m_tutorialCompleted.push_back(p_key);
    Value data = Value::NewDictionary();
    for (const auto& [key, value] : p_extraParameters.Members())
        data.Set(key, value);
    // Set after the extra members, so that one of them named "step" can't replace the key.
    data.Set("step", p_key);
    Quorvel::RequestManager::BatchEvent("tutorial_update", data, p_handler);
    Quorvel::RequestManager::BatchSend();
    NotificationSystem::Publish(TutorialStateUpdateEvent());
}

// --- Messages ---

void Tutorial::TutorialInfo::Display() const
{
    const std::shared_ptr<SceneObject> panel = PanelTemplate();
    if (!panel)
        return;
    SceneObject& message = Instantiate(*panel);
    Fill(message, *this);
    if (Animator* const animator = message.GetComponentInChildren<Animator>())
        animator->Play("Fade");
    Destroy(&message, kMessageTime);
}

void Tutorial::DisplayInfo(const std::string& p_text, bool p_localize, const std::optional<Color>& p_color, bool p_animated,
                           bool p_immediate)
{
    const TutorialInfo info{p_text, p_localize, p_color};
    if (!p_animated)
    {
        SceneObject* panel = World::Current().Find(kPanel);
        // The template is loaded only when no panel stands yet; otherwise the panel that was found
        // is filled again.
        if (const std::shared_ptr<SceneObject> original = panel ? nullptr : PanelTemplate())
        {
            panel = &Instantiate(*original);
            panel->SetName(kPanel);
        }
        if (panel)
            Fill(*panel, info);
        return;
    }
    CoroutineContainer* const host = CoroutineContainer::Instance();
    // Without a host nothing could run the queue, so the message is then shown at once.
    if (p_immediate || !host)
    {
        info.Display();
        return;
    }
    AddTutorialInfo(info);
    // A running routine needs no restart: it looks at the queue again after each pause.
    if (!s_queue.IsRunning())
        s_queue = host->StartRoutine(ShowWaiting());
}

void Tutorial::DisplayError(const std::string& p_text, bool p_localize)
{
    constexpr Color kLightRed{1, 0.7f, 0.65f, 1};
    AudioGlobalEmitter::PostEvent("UI_Negative");
    DisplayInfo(p_text, p_localize, kLightRed, true, true);
}

void Tutorial::AddTutorialInfo(const TutorialInfo& p_info)
{
    // Only the text is compared, so a message that differs just in colour or localisation is
    // dropped too.
    if (std::ranges::count(s_waiting, p_info.m_text, &TutorialInfo::m_text) == 0)
        s_waiting.push_back(p_info);
}

void Tutorial::ForgetMessages()
{
    s_queue.Stop(); // it still needs the message that it shows
    s_waiting.clear();
}

void Tutorial::DisplayHeroTalk(const std::shared_ptr<UnitData>& p_unit, const std::string& p_text)
{
    const std::shared_ptr<SceneObject> original = Prefabs::HeroTalk();
    if (!original)
        return;
    SceneObject& bubble = Instantiate(*original);
    if (auto* const card = bubble.GetComponent<UnitDataDisplay>())
        card->SetUnitData(p_unit, true, false);
    Fill(bubble, {p_text, false, std::nullopt});
}
