/*
 * Finds the way from the squad to its order's destination, by the waypoint if there is one, and
 * uses it twice: the plain corners go to the move of the squad's group, and evened-out points go
 * to the trail. The path is renewed when the order is marked dirty or a SquadEditionEvent names
 * this squad, while selection events change only the look. The trail is borrowed from a pool and
 * has to be given back.
 */
#include "plan/edit/OrderPathDisplay.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "core/pool/PoolSystem.h"
#include "core/util/GeometryUtils.h"
#include "engine/navigation/NavMesh.h"
#include "engine/render/renderer/Renderer.h"
#include "plan/edit/OrderEdition.h"
#include "plan/order/ActiveOrderDisplay.h"
#include "plan/order/SplineTrailRenderer.h"
#include "session/GlobalDataManager.h"

void OrderPathDisplay::Start()
{
    NotificationSystem::Subscribe(this);
}

void OrderPathDisplay::OnDestroy()
{
    RemoveTrail();
}

void OrderPathDisplay::HandleEvent(const SquadEditionEvent& p_event)
{
    if (_squad && p_event.m_squad.get() == _squad.Get())
        UpdatePath();
}

void OrderPathDisplay::SetSquad(const std::shared_ptr<Squad>& p_squad)
{
    _squad = p_squad;
    // Needs a squad that isn't null. An order given later is drawn by Update, once it is dirty.
    if (_squad->m_order)
        InitPath();
}

void OrderPathDisplay::Update()
{
    const auto order = _squad ? _squad->m_order : nullptr;
    // An order that has been removed isn't noticed here; its trail goes when UpdatePath runs for a
    // SquadEditionEvent.
    if (!order || !order->m_dirty)
        return;
    _trailObject ? UpdatePath() : InitPath();
    order->m_dirty = false;
}

// --- The trail ---

void OrderPathDisplay::InitPath()
{
    // Gives back an earlier trail first, or it would stay in the scene with nothing referring to
    // it.
    RemoveTrail();
    if (!m_trailTemplate)
        return;
    _trailObject = PoolSystem::Spawn(*m_trailTemplate);
    _trailObject->SetPosition(glm::vec3(0));
    _trailRenderer = _trailObject->GetComponent<SplineTrailRenderer>();
    _activeOrderDisplay = _trailObject->GetComponent<ActiveOrderDisplay>();
    _normalRenderers.clear();
    if (const SceneObject* const normal = _activeOrderDisplay ? _activeOrderDisplay->Displayed(ActiveOrderType::Normal) : nullptr)
        for (const auto& renderer : normal->GetComponentsInChildren<Renderer>(true))
            _normalRenderers.emplace_back(*renderer);
    // A pooled trail may still have the colours of another hero, so true sets them even if the
    // squad isn't selected.
    UpdateColor(true);
    UpdatePath();
}

void OrderPathDisplay::RemoveTrail()
{
    if (_trailObject)
        PoolSystem::Despawn(_trailObject.Get());
    _trailObject = nullptr;
}

// --- The path ---

std::vector<glm::vec3> OrderPathDisplay::FindWay() const
{
    // The caller has to make sure that the squad and its order exist.
    const Order& order = *_squad->m_order;
    NavMeshPath first, second;
    const glm::vec3& end = order.m_waypointEnabled ? order.m_waypoint : order.m_destination;
    if (!NavMesh::CalculatePath(_squad->Position(), end, NavMesh::kAllAreas, first))
        return {};
    if (!order.m_waypointEnabled)
        return first.m_corners;
    // With corners A, B, W to the waypoint W and W, C, D from there, the result is A, B, W, C, D.
    if (!NavMesh::CalculatePath(order.m_waypoint, order.m_destination, NavMesh::kAllAreas, second))
        return {};
    // Both parts contain the waypoint, but the path needs it once.
    first.m_corners.insert(first.m_corners.end(), second.m_corners.begin() + 1, second.m_corners.end());
    return first.m_corners;
}

void OrderPathDisplay::UpdatePath()
{
    const auto order = _squad ? _squad->m_order : nullptr;
    const auto group = _squad ? _squad->m_group.Lock() : nullptr;
    GroupMove* const move = group ? group->m_move.Get() : nullptr;
    // Cleared before any return, so the group doesn't keep an old path when the order is gone or
    // no way is found.
    if (move)
        move->m_orderPath.clear();
    if (!order)
        return RemoveTrail();
    if (!_trailObject)
        return;

    std::vector<glm::vec3> corners = FindWay(), points;
    // Has to copy the corners before NormalizePath takes them over by move.
    if (move)
        move->m_orderPath = corners;
    Quorvel::Utils::NormalizePath(std::move(corners), points, kMostPoints, kPointDistance);
    // A line needs two points. Without them the trail is only hidden, so the next path that is
    // found can show it again.
    _trailObject->SetActive(points.size() > 1);
    if (points.size() > 1 && _trailRenderer)
        _trailRenderer->SetPath(points);
    order->UpdateWaypointTransform(_squad.Lock(), m_waypointTemplate);
}

// --- Its look ---

void OrderPathDisplay::UpdateColor(bool p_isNew)
{
    if (!_activeOrderDisplay || !_squad)
        return;
    const bool isSelected = _squad->IsInHand();
    const auto hero = _squad->m_hero;
    _activeOrderDisplay->SetType(isSelected && hero ? hero->m_pathTypeOverride : ActiveOrderType::Normal);
    // Both types get their colours when the trail is new, so switching between them on selection
    // finds them ready.
    if (hero && (p_isNew || isSelected))
        for (const ActiveOrderType type : {ActiveOrderType::Normal, hero->m_pathTypeOverride})
            _activeOrderDisplay->SetColorForType(type, hero->m_arrowLitColor, hero->m_arrowUnlitColor,
                                                 GlobalDataManager::Data().m_defaultArrowShadowColor);
    // With three renderers, a selected squad shows 0, 1 and 2, any other just 0.
    for (std::size_t i = 0; i < _normalRenderers.size(); ++i)
        if (_normalRenderers[i])
            _normalRenderers[i]->SetEnabled(i == 0 || isSelected);
}
