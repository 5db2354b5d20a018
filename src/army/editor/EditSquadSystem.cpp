/*
 * Runs the window of the squad editor, from opening through the choice of hero and troops to
 * closing. The static methods reach the window through _instance, which Instance() fills when
 * needed and Close() empties. NewSquad and EditSquad first close a squad that is already open,
 * then store theirs in _squadEdited, on which the panels and the closing steps depend. Close()
 * plays lessons and ends the editing before it closes the popup. SquadEditionSelectionEvent is
 * published after _squadEdited has been set or cleared, so listeners can ask SquadEdited() at
 * once.
 */
#include "army/editor/EditSquadSystem.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/editor/GridTroop.h"
#include "army/editor/PlanCreation.h"
#include "army/upgrade/GridHero.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/pool/PrefabPreloader.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "engine/platform/WebAnalytics.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

using namespace OptionalParts;

namespace
{
constexpr char kWindow[] = "UIEditSquad";

bool IsComplete(const Squad& p_squad)
{
    return p_squad.m_hero && p_squad.UnitType();
}

template <class Grid>
void RefreshIn(const Ref<SceneObject>& p_panel)
{
    if (auto* const grid = p_panel ? p_panel->GetComponentInChildren<Grid>(true) : nullptr)
        grid->Refresh();
}
} // namespace

bool EditSquadSystem::IsInCamp()
{
    return Session::State() == UserState::EditingActive;
}

// --- Opening ---

EditSquadSystem* EditSquadSystem::Instance()
{
    if (_instance)
        return _instance.Get();
    PopupSystem::CloseAllPopups();
    SceneObject* const window = PopupSystem::CreateAndShowPopup(Assets::LoadTemplate(kWindow), BlurMode::NoBlur, false, false);
    _instance = window ? window->GetComponent<EditSquadSystem>() : nullptr;
    return _instance.Get();
}

void EditSquadSystem::PreloadPrefab()
{
    PrefabPreloader::RequestResource(kWindow);
}

// NewSquad compares the returned index with its own to tell a new place from the same one. With
// squad 2 open, a call for index 2 gets 2 and plays no sound, while a call for index 3 plays both.
int EditSquadSystem::CloseForAnother()
{
    const auto squad = SquadEdited();
    if (!squad)
        return -1;
    const int index = squad->m_index; // closing may renumber the squads
    Close(true);
    return index;
}

void EditSquadSystem::NewSquad(TeamPlayer p_team, const glm::vec3& p_position, int p_index)
{
    const TutorialState lesson = Session::UserCurrent()->TutoState();
    if (lesson != TutorialState::Step01_EditSquad && lesson != TutorialState::Done)
        return;
    if (CloseForAnother() != p_index)
    {
        AudioGlobalEmitter::PostEvent(IsInCamp() ? "UI_TurtleSquad" : "UI_Generic_Light");
        AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace");
    }
    EditSquadSystem* const editor = Instance();
    if (!editor)
        return;
    editor->_choosingTroop = false;
    editor->_editTeam = p_team;
    // The key depends on the team, so _editTeam must be set first.
    editor->UpdateTitles();
    const auto army = Session::UserArmy();
    // In other states the window opens without a squad.
    if (army && HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive))
    {
        const auto squad = army->AddSquad(p_team, p_index);
        squad->SetDeployPosition(p_position, true, false);
        squad->SetDirty(true);
        // Must come before SelectHero, because ActionSelectHero returns at once when no squad is
        // set.
        editor->_squadEdited = squad;
        SelectHero();
        NotificationSystem::Publish(NewSquadEvent{squad});
        NotificationSystem::Publish(SquadEditionSelectionEvent());
    }
    WebAnalytics::LogScreen("Edit Squad");
}

void EditSquadSystem::EditSquad(std::shared_ptr<Squad> p_squad)
{
    if (!p_squad || !Session::UserCurrent()->IsTutorialDone())
        return;
    // Closing would remove the incomplete squad that is to be opened.
    if (p_squad == SquadEdited() && !IsComplete(*p_squad))
        return;
    if (CloseForAnother() != p_squad->m_index)
    {
        if (IsInCamp())
            AudioGlobalEmitter::PostEvent("UI_TurtleSquad");
        AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace");
    }
    EditSquadSystem* const editor = Instance();
    if (!editor)
        return;
    const auto& squads = Session::UserCurrent()->ActiveArmy()->m_squads;
    // The team follows from where the squad is found: in the active army it attacks, anywhere else
    // it defends.
    editor->_editTeam = std::ranges::find(squads, p_squad) != squads.end() ? TeamPlayer::Active : TeamPlayer::Passive;
    editor->_squadEdited = p_squad;
    // Must run before _editMode is set below. In edit mode, ActionSelectTroop closes the window
    // instead of showing the troops.
    SelectTroop();
    WebAnalytics::LogScreen("Edit Squad");

    editor->_editMode = true;
    // SelectTroop has just hidden this button, so it is shown only now.
    Show(editor->m_DeleteButton, true);
    editor->UpdateTitles();
    // GridTroop may leave its cells alone while no squad is open. Now that _squadEdited is set,
    // both grids can show the squad's own units.
    RefreshIn<GridTroop>(editor->m_addTroop);
    RefreshIn<GridHero>(editor->m_addHero);
    NotificationSystem::Publish(SquadEditionEvent{p_squad});
    NotificationSystem::Publish(SquadEditionSelectionEvent());
}

// --- State ---

std::shared_ptr<Squad> EditSquadSystem::SquadEdited()
{
    return _instance ? _instance->_squadEdited : nullptr;
}

bool EditSquadSystem::EditMode()
{
    return _instance && _instance->_editMode;
}

bool EditSquadSystem::Displayed()
{
    const auto isShown = [](const Ref<SceneObject>& p_panel) { return p_panel && p_panel->IsActive(); };
    return _instance && (isShown(_instance->m_addTroop) || isShown(_instance->m_addHero));
}

// --- The panels ---

void EditSquadSystem::UpdateTitles()
{
    // A new squad of the attack army gives "menusquad.createattack"; an existing one of a plan
    // gives "menusquad.editdefense".
    const std::string key =
        std::string("menusquad.") + (_editMode ? "edit" : "create") + (_editTeam == TeamPlayer::Active ? "attack" : "defense");
    for (const auto& title : {m_titleHero, m_titleTroop})
        Write(title, Quorvel::LanguageManager::GetStringForKey(key));
}

void EditSquadSystem::SelectHero()
{
    if (EditSquadSystem* const editor = Instance())
        editor->ActionSelectHero(false);
}

void EditSquadSystem::SelectTroop()
{
    if (EditSquadSystem* const editor = Instance())
        editor->ActionSelectTroop();
}

void EditSquadSystem::ActionSelectHero(bool p_backButtonEnable)
{
    if (!_squadEdited)
        return;
    Show(m_HeroBackButton, p_backButtonEnable);
    Show(m_HeroInfoButton, false);
    Show(m_addHero, true);
    Show(m_addTroop, false);
}

void EditSquadSystem::ActionSelectTroop()
{
    _choosingTroop = true;
    // HeroChoice comes here through SelectTroop after two heroes have changed places. An existing
    // squad then needs no further choice.
    if (_editMode)
        return Close(true);
    Show(m_addHero, false);
    Show(m_addTroop, true);
    Show(m_DeleteButton, false);
}

void EditSquadSystem::ActionBack()
{
    // Going back leads to the troops only from the panel of heroes, and only once the troops have
    // been shown. On the first choice of a new squad's hero it closes the window, and the squad,
    // still incomplete, is removed.
    if (!_choosingTroop || !m_addHero || !m_addHero->IsActiveSelf())
        return Close(true);
    Show(m_addHero, false);
    Show(m_addTroop, true);
}

// --- Closing ---

void EditSquadSystem::RemoveSquadEdited()
{
    if (_instance)
        _instance->RemoveSquad();
}

void EditSquadSystem::RemoveSquad()
{
    DropSquad(); // without a squad, Close() plays no lesson and no greeting
    Close(true);
}

void EditSquadSystem::DropSquad()
{
    // The field is emptied before Remove() runs, so SquadEdited() is already null during the
    // removal, and a second call does nothing.
    if (const auto squad = std::exchange(_squadEdited, nullptr))
    {
        squad->Remove();
        NotificationSystem::Publish(SquadEditionSelectionEvent());
    }
}

void EditSquadSystem::RemoveIncompleteSquad()
{
    // A squad from SquadEdited() proves that _instance is set. The window itself stays open here.
    if (const auto squad = SquadEdited(); squad && !IsComplete(*squad))
        _instance->DropSquad();
}

void EditSquadSystem::Close(bool p_closePopup)
{
    // A handle of its own, because _instance is cleared before the popup is closed through it.
    const auto editor = _instance.Lock();
    if (!editor)
        return;
    if (editor->_squadEdited)
    {
        // The lesson reads the squad's hero and troop, so it must come before EndEditing, which
        // clears _squadEdited.
        editor->TeachCapacity();
        editor->EndEditing();
    }
    _instance = nullptr; // ClosePopup leads here again through OnPopupClose
    if (p_closePopup)
        PopupSystem::ClosePopup(editor->Owner());
}

void EditSquadSystem::TeachCapacity()
{
    if (Tutorial::TutorialCompleted("insufficient_unit_capacity") || !_squadEdited->IsCampTooSmall(_squadEdited->UnitType(), false))
        return;
    const Value context = Value::Of({{"troop", _squadEdited->UnitType()}, {"hero", _squadEdited->m_hero}, {"squad", _squadEdited}});
    const auto& squads = Session::UserCurrent()->ActiveArmy()->m_squads;
    const auto other = std::ranges::find_if(squads, [this](const auto& p_squad) { return p_squad != _squadEdited && p_squad->m_hero; });
    // If no other squad of the active army has a hero, the context has no "otherHero" key.
    if (other != squads.end())
        context.AsDictionary()->Set("otherHero", (*other)->m_hero);
    PlayLesson(GlobalDataManager::Data().m_tutorialInsufficientCapacity, context);
}

void EditSquadSystem::EndEditing()
{
    // An incomplete squad is removed in both modes. The other branches are for new squads only: a
    // greeting by the hero in the camp, or the first steps of a plan.
    if (!IsComplete(*_squadEdited))
        _squadEdited->Remove();
    else if (!_editMode && IsInCamp())
        Tutorial::DisplayHeroTalk(_squadEdited->m_hero, "");
    else if (!_editMode && Session::State() == UserState::EditingPassive)
    {
        if (!Tutorial::TutorialCompleted("first_conquest"))
            PlayLesson(GlobalDataManager::Data().m_tutorialFirstConquest, Value::Of({{"hero", _squadEdited->m_hero}}));
        // Runs whether or not the lesson was played. PlanCreation::Start returns early for a plan
        // that has an id or waits for one, so further squads don't create it twice.
        if (const auto plan = Session::UserArmy())
            PlanCreation::Start(*plan);
    }
    // Cleared only after the branches above have read it, and before the event, so that listeners
    // find no squad.
    _squadEdited = nullptr;
    NotificationSystem::Publish(SquadEditionSelectionEvent());
}

void EditSquadSystem::PlayLesson(const std::shared_ptr<SequenceData>& p_lesson, const Value& p_context)
{
    SequenceSystem::PlaySequence(p_lesson, p_context.AsDictionary(), *this, Owner(), nullptr);
}
