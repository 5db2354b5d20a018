#include "plan/order/Order.h"

#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "core/util/EnumName.h"
#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "engine/object/NumberText.h"
#include "engine/object/World.h"

#include <boost/algorithm/string/split.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

namespace
{
[[noreturn]] void Refuse(std::string_view p_field, std::string_view p_expected)
{
    throw std::invalid_argument(fmt::format("\"{}\" is no {}", p_field, p_expected));
}

template <class E>
E ReadName(std::string_view p_field, std::string_view p_expected)
{
    const std::optional<E> found = FindEnumerator<E>(p_field);
    if (!found)
        Refuse(p_field, p_expected);
    return *found;
}

std::shared_ptr<Timer> ReadTimer(std::string_view p_field)
{
    const std::optional<int> seconds = ReadNumber<int>(p_field);
    if (!seconds)
        Refuse(p_field, "whole number");
    return std::make_shared<Timer>(*seconds);
}

glm::vec3 ReadPosition(std::string_view p_field)
{
    const glm::vec3 position = Quorvel::Utils::ParseVector3(p_field);
    if (!std::isfinite(position.x) || !std::isfinite(position.y) || !std::isfinite(position.z))
        Refuse(p_field, "place on a map");
    return position;
}

bool ReadFlag(std::string_view p_field)
{
    if (!boost::algorithm::iequals(p_field, "True") && !boost::algorithm::iequals(p_field, "False"))
        Refuse(p_field, "truth value");
    return boost::algorithm::iequals(p_field, "True");
}
} // namespace

Order::Order(const std::shared_ptr<Squad>& p_squad) : _squad(p_squad) {}

void Order::SetSelected(const std::shared_ptr<Order>& p_order)
{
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
    std::vector<std::string> fields;
    boost::algorithm::split(fields, p_text, [](char p_letter) { return p_letter == '_'; });
    if (fields.size() < 6)
        return;
    m_deployOption = ReadName<DeployOption>(fields[0], "deploy option");
    m_triggerType = ReadName<TriggerType>(fields[1], "trigger type");
    m_timer = ReadTimer(fields[2]);
    _plannedTime.reset();
    m_destination = ReadPosition(fields[3]);
    m_waypointEnabled = ReadFlag(fields[4]);
    m_waypoint = ReadPosition(fields[5]);
    if (fields.size() == 7)
        m_timerWaypoint = ReadTimer(fields[6]);
}

bool Order::ShouldTrigger() const
{
    return !m_done && (m_triggerType == TriggerType::OnDetector || m_timer->ShouldTrigger());
}

void Order::Rearm(int p_triggerTime)
{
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

void Order::Remove()
{
    Destroy(m_transformWaypoint.Get());
}
