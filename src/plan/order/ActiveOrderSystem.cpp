/*
 * Turns a drag of the finger into an order for the selected group and shows it with a cursor and a
 * trail. OnPointerDown notes the start, OnDrag moves the target point, and OnPointerUp decides
 * whether that was an order, gives it and deselects the squad. Meanwhile Update redraws the path
 * and advances the charge, which measures its range from the same _activeOrderPos. The static
 * functions act on _instance, which Start sets, and do nothing before that.
 */
#include "plan/order/ActiveOrderSystem.h"

#include "battle/flow/BattleSystem.h"
#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/pool/Prefabs.h"
#include "core/util/GeometryUtils.h"
#include "core/util/Utils.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "plan/order/ActiveOrderDisplay.h"
#include "plan/order/SplineTrailRenderer.h"
#include "plan/selection/GroupSelectionSystem.h"
#include "presentation/input/InputSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
constexpr int kMostPathPoints = 50;
constexpr float kPathPointDistance = 2;
constexpr double kSelectionSoundPause = 2; ///< seconds before a hero speaks again, unless another has spoken since

/// The sound that goes with a kind of order, and the one that ends it.
struct KindSound
{
    ActiveOrderType m_type;
    const char* m_start;
    const char* m_stop;
};
// Kinds that are missing here start no sound from this table; the two shields are handled apart in
// PostKindSounds.
constexpr KindSound kKindSounds[] = {
    {ActiveOrderType::Spike, "Hero_PretressSpecial_Feedback", "Hero_PretressSpecial_Feedback_Stop"},
    {ActiveOrderType::SpikeCharge, "Hero_SculptorSpecial_Feedback", "Hero_SculptorSpecial_Feedback_Stop"},
    {ActiveOrderType::Teleport, "Hero_MageSpecial_Feedback", "Hero_MageSpecial_Feedback_Stop"},
    {ActiveOrderType::Fireball, "Hero_FireNoviceSpecial_Feedback", "Hero_FireNoviceSpecial_Feedback_Stop"},
    {ActiveOrderType::SummonStag, "Hero_AyazaSpecial1_Feedback", "Hero_AyazaSpecial1_FeedbackStop"},
    {ActiveOrderType::BirdMove, "Hero_Nomad_Feedback", "Hero_Nomad_Feedback_Stop"},
};

void PostKindSounds(ActiveOrderType p_type)
{
    // Nothing records which sound is playing, so each of the other kinds gets its stop. Fireball,
    // for example, posts its own start and five stops, while Normal posts six stops.
    for (const KindSound& sound : kKindSounds)
        AudioGlobalEmitter::PostEvent(p_type == sound.m_type ? sound.m_start : sound.m_stop);
    // Returns before the stops below, so none is posted for the sound of TroopShield.
    if (p_type == ActiveOrderType::HolyShield)
        return AudioGlobalEmitter::PostEvent("Hero_Paladin_Special_FeedbackAngel_Start");
    AudioGlobalEmitter::PostEvent("Hero_Paladin_Special_FeedbackAngel_Stop");
    AudioGlobalEmitter::PostEvent("Hero_Paladin_Special_Feedback_Stop");
    AudioGlobalEmitter::PostEvent(p_type == ActiveOrderType::TroopShield ? "Hero_Paladin_Special_Feedback_Start"
                                                                         : "Hero_Paladin_Special_Feedback_Stop");
}

bool HasLivingUnits(const SquadGroup& p_group)
{
    // Emptiness is tested apart, as a group without units has none that could carry the flag.
    return !p_group.m_units.empty() && !p_group.AllUnitsHasFlag(UnitFlag::Dead);
}

/// Whether the device has cancelled a touch, for instance for a phone call.
bool IsFingerTaken()
{
    return std::ranges::count(Input::Touches(), TouchPhase::Canceled, &Touch::m_phase) > 0;
}
} // namespace

// --- Static ---

void ActiveOrderSystem::SetActiveOrderPosition(const glm::vec3& p_position)
{
    if (!_instance)
        return;
    // Kept even without a cursor, because the charge and IsOrder measure from it.
    _instance->_activeOrderPos = p_position;
    if (_instance->_cursorTransform)
        _instance->_cursorTransform->SetPosition(p_position);
}

void ActiveOrderSystem::SetUsingActiveOrder(bool p_using)
{
    if (_instance)
        _instance->_usingActiveOrder = p_using;
}

void ActiveOrderSystem::ChangeActiveOrder(ActiveOrderType p_type, float)
{
    // The early return matters: ResetCharge comes through here in every frame without a usable
    // power, and must not post sounds and events each time. The second parameter is ignored.
    if (!_instance || _instance->_type == p_type)
        return;
    _instance->_type = p_type;
    _instance->ChangeDisplay(p_type);
    // Must follow ChangeDisplay, since SetColor reaches only the object of the kind now shown.
    _instance->ApplyHeroColor();
    NotificationSystem::Publish(UpdateActiveOrderTypeEvent{p_type});
}

void ActiveOrderSystem::ColorActiveOrderDisplay(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                                                const std::optional<Color>& p_shadowColor)
{
    if (_instance)
        _instance->SetColor(p_litColor, p_unlitColor, p_shadowColor);
}

void ActiveOrderSystem::FakeMove(const glm::vec3& p_dest, bool p_enable)
{
    if (!_instance)
        return;
    // This ends the fake move like a real one, so it also deselects the squad.
    if (!p_enable)
        return _instance->CancelOrder();
    SetActiveOrderPosition(p_dest);
    _instance->EnablePath(true);
}

// --- Life cycle ---

void ActiveOrderSystem::Start()
{
    _instance = this;
    const GlobalData& data = GlobalDataManager::Data();
    // Compares steps by their order in the enum, so a new step has to be inserted at its place in
    // the sequence.
    const bool isBeginner = Session::UserCurrent()->TutoState() < TutorialState::Step03_Worldmap;
    _minDistanceToMove = isBeginner ? data.m_minDistanceMoveTuto : data.m_minDistanceMove;
    NotificationSystem::Subscribe(this);

    // The cursor and the trail may each be missing, which is why later uses test for them.
    if (const auto cursor = Prefabs::ActiveOrderCursor())
    {
        _cursorTransform = Instantiate(*cursor, &Owner());
        _cursorActiveOrderDisplay = _cursorTransform->GetComponent<ActiveOrderDisplay>();
    }
    if (const auto trail = Prefabs::ActiveOrderTrail())
    {
        const SceneObject& object = Instantiate(*trail, &Owner());
        _trailRenderer = object.GetComponent<SplineTrailRenderer>();
        _trailActiveOrderDisplay = object.GetComponent<ActiveOrderDisplay>();
    }
    EnablePath(false);
    InputSystem::AddController(*this, InputPriority::High);
    SequenceSystem::PlaySequence(data.m_activeOrder, nullptr, *this, Owner(), nullptr);
}

void ActiveOrderSystem::Update()
{
    if (BattleSystem::IsOver() && GroupSelectionSystem::SelectedGroup())
        CancelOrder(); // the finger may still be down
    // Asked anew after CancelOrder, which deselects the squad.
    const auto selected = GroupSelectionSystem::SelectedGroup();
    if (selected && _trailRenderer)
    {
        // Comes before the visibility, which depends on whether there is a path.
        UpdatePath(*selected);
        UpdatePathVisibility();
    }
    // Also called without a selection, since null is what resets the charge.
    UpdateCharge(selected.get());
    UpdateImprovedCharge(selected.get());
}

void ActiveOrderSystem::OnDestroy()
{
    for (const KindSound& sound : kKindSounds)
        AudioGlobalEmitter::PostEvent(sound.m_stop);
    ChangeDisplay(ActiveOrderType::Normal);
    // Start handed this object to both systems, so both must let go of it before it is gone.
    SequenceSystem::Remove(*this);
    InputSystem::RemoveController(*this);
}

void ActiveOrderSystem::HandleEvent(const SquadSelectionEvent&)
{
    // The event also comes when a squad is deselected; the look then stays as it is.
    if (!Squad::Selected())
        return;
    ChangeActiveOrder(ActiveOrderType::Normal, 0);
    // Needed although ChangeActiveOrder applies the colours too: that returns early if the kind is
    // already Normal, and the new hero would keep the colours of the last one.
    ApplyHeroColor();
}

// --- The finger ---

void ActiveOrderSystem::OnPointerDown(bool)
{
    if (!Camera::Main())
        return;
    if (GroupSelectionSystem::SelectedGroup())
        _usingActiveOrder = true;
    _originPos = Map::NavMeshPositionFromInput(Input::MousePosition());
    // Start and target are now the same point, so a press without a drag has a distance of 0 and
    // is an order only with a complete charge.
    SetActiveOrderPosition(_originPos);
}

void ActiveOrderSystem::OnDrag(bool, const glm::vec3&)
{
    const auto group = GroupSelectionSystem::SelectedGroup();
    if (!group || !Camera::Main() || !GroupSelectionSystem::GroupManuallySelected)
        return;
    // Claimed before the fingers are counted, so the drag that cancels the order is claimed as
    // well.
    InputSystem::Claim();
    // A second finger means that this is no longer the drag of an order.
    if (Input::Touches().size() > 1)
        return CancelOrder();
    SetActiveOrderPosition(Map::NavMeshPositionFromInput(Input::MousePosition()));
    EnablePath(true);
    if (group->m_selection)
        group->m_selection->DisplayAIRange(true, _activeOrderPos);
}

void ActiveOrderSystem::OnPointerUp(bool p_alreadyClaimed)
{
    const auto group = GroupSelectionSystem::SelectedGroup();
    if (!group || !GroupSelectionSystem::GroupManuallySelected)
        return;
    _usingActiveOrder = false;
    // Comes before the decision below, so the hero answers a mere tap, too.
    TriggerSoundSelection(*group);
    InputSystem::Claim();
    // Has to precede IsOrder: with the time back at 0, a charge that was complete no longer
    // counts, and only the distance can make this an order.
    if (!CanUsePower(*group))
        ResetCharge(); // the hero may have fallen in this very frame
    if (!p_alreadyClaimed && !IsFingerTaken() && IsOrder())
        GiveOrder(*group);
    // Runs whether or not an order was given, and last, because GiveOrder still needs the target
    // point and the selected group.
    CancelOrder();
}

bool ActiveOrderSystem::IsOrder() const
{
    // The distance must exceed the minimum: if that is 3, a drag of 2 or exactly 3 is no order and
    // one of 4 is. A complete charge counts without any distance, so a hero can use it on a group
    // close by or on his own.
    return glm::distance(_originPos, _activeOrderPos) > _minDistanceToMove || _chargeCurrent >= GlobalDataManager::Data().m_chargeDuration;
}

void ActiveOrderSystem::GiveOrder(SquadGroup& p_group)
{
    _minDistanceToMove = GlobalDataManager::Data().m_minDistanceMove; // the beginner's distance is only for the first order
    const glm::vec3 destination = _activeOrderPos;
    const std::shared_ptr<Squad> squad = p_group.m_squad;
    // For a Passive squad, the order also moves its place of deployment. This happens before the
    // test for living units, so it holds even when none is left to walk there.
    if (squad->m_team == TeamPlayer::Passive)
    {
        squad->SetDeployPosition(destination, false, true);
        squad->SetDirty(true);
    }
    if (!HasLivingUnits(p_group))
        return;
    DisplayFeedbackActiveOrder();
    // Read before SetActiveOrder, so that the new order cannot influence the answer.
    const bool isPower = p_group.HasFlag(UnitFlag::ChargeCompleted);
    // Once true it stays so; later orders without a power do not clear it.
    _powerUsed |= isPower;
    p_group.SetActiveOrder(destination);
    NotificationSystem::Publish(ActiveOrderEvent());
    // The order has been set all the same; the player only sees and hears that the group is held
    // back.
    if (!isPower && !p_group.CanFollowActiveOrder()) // powers work in close combat, too
    {
        if (p_group.m_selection)
            p_group.m_selection->DisplayMeleeLock();
        return AudioGlobalEmitter::PostEvent("UI_Negative");
    }
    AudioGlobalEmitter::PostEvent("UI_Validation");
    // Mounted squads get this sound on top of the usual one.
    if (squad->UnitType() && squad->UnitType()->m_isMounted)
        AudioGlobalEmitter::PostEvent("Troop_KnightValidation");
}

void ActiveOrderSystem::CancelOrder()
{
    // The range must be hidden while the group is still selected, as the next call drops the
    // selection.
    if (const auto group = GroupSelectionSystem::SelectedGroup(); group && group->m_selection)
        group->m_selection->DisplayAIRange(false, _activeOrderPos);
    Squad::SetSelected(nullptr);
    EnablePath(false);
}

void ActiveOrderSystem::TriggerSoundSelection(const SquadGroup& p_group)
{
    // In any other state nothing is heard, not even the plain selection sound.
    if (!HasAny(Session::State(), UserState::PlayingActive | UserState::EditingPassive))
        return;
    // Entries in m_units can be empty, hence the test before the data is read.
    const auto hero = std::ranges::find_if(p_group.m_units, [](const Ref<Unit>& p_unit) { return p_unit && p_unit->m_unitData->m_isHero; });
    const std::shared_ptr<UnitData> data = hero == p_group.m_units.end() ? nullptr : (*hero)->m_unitData;
    if (!data || data->m_soundSelection.empty())
        return AudioGlobalEmitter::PostEvent("UI_Selection");
    // Unscaled, so the pause does not stretch or shrink with the speed of the game.
    const double now = Clock::Current().UnscaledTime();
    // A silent tap does not renew the pause. If a hero speaks at 10.0, a tap at 11.5 is silent and
    // one at 12.0 is heard, as exactly 2 seconds have passed.
    if (data == _lastSelected && now - _lastSelection < kSelectionSoundPause)
        return;
    AudioGlobalEmitter::PostEvent(data->m_soundSelection);
    _lastSelected = data;
    _lastSelection = now;
}

// --- Its look ---

void ActiveOrderSystem::DisplayFeedbackActiveOrder()
{
    // Made with the first order and then used again. If there is no prefab, each later order looks
    // for it anew.
    if (const auto prefab = _feedbackAnimator ? nullptr : Prefabs::ActiveOrderFeedback())
        _feedbackAnimator = Instantiate(*prefab, &Owner()).GetComponent<Animator>();
    if (!_feedbackAnimator)
        return;
    _feedbackAnimator->Owner().SetPosition(_activeOrderPos);
    _feedbackAnimator->SetEnabled(true);
    _feedbackAnimator->SetTrigger("Display");
}

void ActiveOrderSystem::EnablePath(bool p_enable)
{
    // OnDrag calls this with every movement, so an unchanged state has to cost nothing.
    if (_pathEnabled == p_enable)
        return;
    _pathEnabled = p_enable;
    // Through ChangeDisplay this also posts the stops for the sounds of the special kinds.
    if (!p_enable)
        ChangeDisplay(ActiveOrderType::Normal);
    UpdatePathVisibility();
}

void ActiveOrderSystem::UpdatePath(const SquadGroup& p_group)
{
    if (!p_group.m_move || !_cursorTransform)
        return;
    const bool isWay = NavMesh::CalculatePath(p_group.m_move->MoveOrigin(), _cursorTransform->Position(), NavMesh::kAllAreas, _navPath);
    // If there is no way, the last path stays in place and the trail keeps its shape. One corner
    // alone would give no direction.
    if (!isWay || _navPath.m_corners.size() < 2)
        return;
    Quorvel::Utils::NormalizePath(_navPath.m_corners, _path, kMostPathPoints, kPathPointDistance);
    // Needs at least two points in _path.
    const glm::vec3 last = _path.back() - _path[_path.size() - 2];
    // Height is dropped so that the cursor stays upright on a slope: a last step of (1, 3, 0)
    // turns it towards (1, 0, 0). A step straight up or down leaves no direction, and the rotation
    // stays.
    if (const glm::vec3 forward = Quorvel::Utils::Direction({last.x, 0, last.z}); forward != glm::vec3(0))
        _cursorTransform->SetRotation(LookRotation(forward));
    _trailRenderer->SetPath(_path);
}

void ActiveOrderSystem::UpdatePathVisibility()
{
    const auto hasUnits = []
    {
        const auto group = GroupSelectionSystem::SelectedGroup();
        return group && !group->m_units.empty();
    };
    // The group is looked up here rather than passed in, because EnablePath also calls this after
    // the squad was deselected, and then both objects must go dark.
    const bool isShown = !_path.empty() && _pathEnabled && hasUnits();
    if (_trailRenderer)
        _trailRenderer->Owner().SetActive(isShown);
    if (_cursorTransform)
        _cursorTransform->SetActive(isShown);
}

void ActiveOrderSystem::ChangeDisplay(ActiveOrderType p_type)
{
    // Sounds follow every change of look, even when there is neither cursor nor trail.
    PostKindSounds(p_type);
    for (const auto& display : {_cursorActiveOrderDisplay, _trailActiveOrderDisplay})
        if (display)
            display->SetType(p_type);
}

void ActiveOrderSystem::ApplyHeroColor()
{
    const auto squad = Squad::Selected();
    // Without a squad or hero the present colours stay. The shadow has one colour for all heroes.
    if (squad && squad->m_hero)
        SetColor(squad->m_hero->m_arrowLitColor, squad->m_hero->m_arrowUnlitColor, GlobalDataManager::Data().m_defaultArrowShadowColor);
}

void ActiveOrderSystem::SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                                 const std::optional<Color>& p_shadowColor)
{
    for (const auto& display : {_cursorActiveOrderDisplay, _trailActiveOrderDisplay})
        if (display)
            display->SetColor(p_litColor, p_unlitColor, p_shadowColor);
}
