/*
 * Opens the world map as a fresh copy of its template and destroys that copy on closing.
 * DisplayWorldMap handles both: it switches the main camera, calls Show or Hide, and publishes
 * WorldmapDisplayEvent. It works through _instance, which Start sets. A request to open that comes
 * earlier waits in _shouldDisplayWorldMap until then.
 */
#include "world/map/OpenWorldmap.h"

#include "army/Army.h"
#include "army/AutoSaveSystem.h"
#include "army/Roster.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/UnitStock.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/canvas/Canvas.h"
#include "plan/log/Report.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "services/ScreenView.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "world/CampaignStage.h"
#include "world/WorldmapPullSystem.h"
#include "world/map/MapLandscape.h"
#include "world/map/WorldmapCampaign.h"

#include <utility>

namespace
{
constexpr const char* kHint = "hint_worldmap";
constexpr int kHintStage = 6; ///< m_ordering of the first campaign stage with the hint

// Takes the hero of the active army's first squad, else the roster's first hero, else null, which
// PlayHint passes on as it is.
std::shared_ptr<UnitData> HintHero()
{
    const auto& army = Session::UserCurrent()->ActiveArmy();
    if (army && !army->m_squads.empty())
        return army->m_squads.front()->m_hero;
    const auto heroes = Session::UserCurrent()->UnitRoster()->Heroes();
    return heroes.empty() ? nullptr : heroes.front()->UnitData();
}
} // namespace

void OpenWorldmap::Start()
{
    _instance = this;
    if (const Camera* const camera = Camera::Main())
        _cameraMain = camera->Owner();
    // Now, while the screen is still covered, because painting the island takes long.
    MapLandscape::Prepare(m_popupWorldmap);
    // _instance must be set by now, or DisplayWorldMap would only note the request again. The
    // exchange clears the request, so it counts once.
    if (std::exchange(_shouldDisplayWorldMap, false) || WorldmapCampaign::CloudAnimation)
        DisplayWorldMap(true);
}

void OpenWorldmap::OpenWorldMap()
{
    // The hint must come first, because PlayHint does nothing once the map is displayed.
    PlayHint();
    DisplayWorldMap(true);
}

void OpenWorldmap::PlayHint()
{
    const auto& stage = Session::CampaignCurrent();
    const auto& hint = GlobalDataManager::Data().m_tutorialHintWorldmap;
    if (hint && !WorldmapDisplayed() && stage && stage->m_ordering >= kHintStage && !Tutorial::TutorialCompleted(kHint))
        SequenceSystem::PlaySequence(hint, Value::Of({{"hero", HintHero()}}).AsDictionary(), *this, Owner(), nullptr);
}

void OpenWorldmap::DisplayWorldMap(bool p_display)
{
    if (!_instance)
    {
        // A request to close doesn't cancel one to open that is already waiting.
        _shouldDisplayWorldMap = _shouldDisplayWorldMap || p_display;
        return;
    }
    if (p_display && _instance->m_popupWorldmap && !Assets::IsWhole(*_instance->m_popupWorldmap))
        return; // only the map's own button leads back
    if (_instance->_cameraMain)
        _instance->_cameraMain->SetActive(!p_display);
    // Asking for the state that is already there creates and destroys nothing, but the event below
    // still goes out.
    if (p_display != WorldmapDisplayed())
        p_display ? _instance->Show() : _instance->Hide();
    NotificationSystem::Publish(WorldmapDisplayEvent{p_display});
}

void OpenWorldmap::Show()
{
    PopupSystem::CloseAllPopups();
    // Clears the mark while reading it, so that the next visit doesn't count as the first again.
    const bool isFirstVisit = std::exchange(Session::UserCurrent()->m_postTuto, false);
    ScreenView::Log("Worldmap");
    AudioGlobalEmitter::PostEvent("Screen_Map");
    if (!m_popupWorldmap)
        return;
    _worldmap = Instantiate(*m_popupWorldmap);
    auto* const canvas = _worldmap->GetComponent<Canvas>();
    const SceneObject* const interfaceCamera = World::Current().FindWithTag("CameraUI");
    // If the canvas or the tagged object is absent, the camera from the template stays.
    if (canvas && interfaceCamera)
        canvas->m_camera = interfaceCamera->GetComponent<Camera>();
    AutoSaveSystem::TriggerSave();
    WorldmapPullSystem::Ask();
    if (isFirstVisit)
        Report::ShowReportDisplay();
}

void OpenWorldmap::Hide()
{
    AudioGlobalEmitter::PostEvent(Session::State() == UserState::EditingActive ? "Screen_Camp" : "Screen_Plan");
    // _worldmap is already null when Destroy runs, so nothing called from there finds the old map
    // in it.
    Destroy(std::exchange(_worldmap, nullptr).Get());
}
