/*
 * Carries an order between its text, the battle and the editor's marker. Parse fills the fields
 * and JSON writes them back; in battle, ShouldTrigger tells whether the order is due, Rearm makes
 * it due a second time for the pause, and Reset undoes that. They share the planned time: while
 * Rearm has moved the timer, _plannedTime holds the original, which JSON writes and Reset
 * restores.
 */
#include "plan/order/Order.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "core/event/NotificationSystem.h"
#include "core/util/GeometryUtils.h"
#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "engine/animation/SmoothPath.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/World.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "plan/edit/OrderEdition.h"
#include "plan/edit/OrderPathDisplay.h"
#include "plan/order/StoredFields.h"
#include "presentation/look/MPC.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/predicate.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <fmt/format.h>

namespace
{
std::shared_ptr<Timer> ReadTimer(std::string_view p_field)
{
    return std::make_shared<Timer>(ReadWholeField(p_field));
}

glm::vec3 ReadPosition(std::string_view p_field)
{
    const glm::vec3 position = Quorvel::Utils::ParseVector3(p_field);
    // NaN and infinity are refused here, before they can reach the path search.
    if (!std::isfinite(position.x) || !std::isfinite(position.y) || !std::isfinite(position.z))
        RefuseField(p_field, "place on a map");
    return position;
}

bool ReadFlag(std::string_view p_field)
{
    if (!boost::algorithm::iequals(p_field, "True") && !boost::algorithm::iequals(p_field, "False"))
        RefuseField(p_field, "truth value");
    return boost::algorithm::iequals(p_field, "True");
}
} // namespace

Order::Order(const std::shared_ptr<Squad>& p_squad) : _squad(p_squad) {}

void Order::SetSelected(const std::shared_ptr<Order>& p_order)
{
    // Choosing the selected order again publishes nothing; null clears the selection.
    if (_selected == p_order.get())
        return;
    _selected = p_order;
    NotificationSystem::Publish(OrderSelectionEvent());
}

std::string Order::JSON() const
{
    return fmt::format("{}_{}_{}_{}_{}_{}_{}", boost::describe::enum_to_string(m_deployOption, ""),
                       boost::describe::enum_to_string(m_triggerType, ""), _plannedTime.value_or(m_timer->m_triggerTime),
                       VectorText(m_destination), m_waypointEnabled ? "True" : "False", VectorText(m_waypoint),
                       m_timerWaypoint->m_triggerTime);
}

void Order::Parse(std::string_view p_text)
{
    const std::vector<std::string> fields = SplitFields(p_text);
    if (fields.size() < 6)
        return;
    m_deployOption = ReadNameField<DeployOption>(fields[0], "deploy option");
    m_triggerType = ReadNameField<TriggerType>(fields[1], "trigger type");
    m_timer = ReadTimer(fields[2]);
    // Dropped once the new timer is in place: a leftover value would make JSON and Reset go back
    // to the old time.
    _plannedTime.reset();
    m_destination = ReadPosition(fields[3]);
    m_waypointEnabled = ReadFlag(fields[4]);
    m_waypoint = ReadPosition(fields[5]);
    // With six fields, the waypoint's timer keeps its former value.
    if (fields.size() == 7)
        m_timerWaypoint = ReadTimer(fields[6]);
}

bool Order::ShouldTrigger() const
{
    return !m_done && (m_triggerType == TriggerType::OnDetector || m_timer->ShouldTrigger());
}

void Order::Rearm(int p_triggerTime)
{
    // Saved on the first call only: with 35 planned, Rearm(50) and then Rearm(70) still leave 35
    // here, while the timer says 70.
    if (!_plannedTime)
        _plannedTime = m_timer->m_triggerTime;
    m_timer->m_triggerTime = p_triggerTime;
    m_done = false;
    m_doneWaypoint = true;
}

void Order::Reset()
{
    if (_plannedTime)
        m_timer->m_triggerTime = *_plannedTime;
    _plannedTime.reset();
    m_done = m_doneWaypoint = false;
}

// --- The marker of the waypoint ---

void Order::UpdateWaypointTransform(const std::shared_ptr<Squad>& p_squad, const std::shared_ptr<SceneObject>& p_marker)
{
    if (!m_transformWaypoint && p_marker)
    {
        m_transformWaypoint = Instantiate(*p_marker);
        m_transformWaypoint->SetPosition(m_waypoint);
        m_transformWaypoint->GetComponent<OrderEdition>()->SetSquad(p_squad);
    }
    // Without a marker and without a model to copy, as when RemoveWaypoint passes null, there is
    // nothing to place.
    if (!m_transformWaypoint)
        return;
    for (const auto& model : m_transformWaypoint->GetComponentsInChildren<ModelRenderer>(true))
        if (p_squad->m_hero)
            model->OwnMaterial().SetColor(MPC::Instance().COLOR_ARMY_COLOR, p_squad->m_hero->m_heroBannerColor);
    if (m_waypointEnabled)
        return m_transformWaypoint->SetPosition(m_waypoint);
    std::vector<glm::vec3> way;
    NavMeshPath path;
    if (NavMesh::CalculatePath(p_squad->Position(), m_destination, NavMesh::kAllAreas, path))
        Quorvel::Utils::NormalizePath(path.m_corners, way, OrderPathDisplay::kMostPoints, OrderPathDisplay::kPointDistance);
    // When no path is found, way stays empty and the marker keeps its place; a curve needs at
    // least two points.
    if (way.size() > 1)
        m_transformWaypoint->SetPosition(SmoothPath(way).At(0.5f));
    // The limit itself counts as short: with 10, a way of exactly 10 hides the marker, and 10.5
    // shows it once the tutorial is done.
    const bool isLong = Quorvel::Utils::WayLength(p_squad->Position(), path.m_corners) > OrderEdition::m_minDistanceToEnableWaypoint;
    m_transformWaypoint->SetActive(isLong && Session::UserCurrent()->IsTutorialDone());
}

void Order::RemoveWaypoint(const std::shared_ptr<Squad>& p_squad)
{
    // Cleared first, because UpdateWaypointTransform would otherwise put the marker on the
    // waypoint and return.
    m_waypointEnabled = false;
    UpdateWaypointTransform(p_squad, nullptr);
    m_dirty = true;
}

void Order::Remove()
{
    Destroy(m_transformWaypoint.Get());
}
