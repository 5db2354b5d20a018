/*
 * Keeps the count of one kind of unit and the server time at which the next one is ready, and
 * tells listeners when a training begins or ends.
 */
#include "army/UnitStock.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Utils.h"

UnitStock::UnitStock(const std::shared_ptr<::UnitData>& p_unitData, int p_number, int p_newUnitAt)
    : _unitData(p_unitData), _number(p_number), _newUnitAt(p_newUnitAt)
{
    // A training whose time has already run out when the stock is created isn't announced.
    if (TrainingTimeLeft() > 0)
        NotificationSystem::Publish(CampTrainingBeginEvent{_unitData});
}

double UnitStock::TrainingTimeLeft() const
{
    return UnitInProduction() ? _newUnitAt - Quorvel::Utils::TimestampDouble(true) : 0;
}

void UnitStock::TrainingBegin(int p_seconds)
{
    _newUnitAt = Quorvel::Utils::Timestamp(true) + p_seconds;
    NotificationSystem::Publish(CampTrainingBeginEvent{_unitData});
}

void UnitStock::TrainingEnd()
{
    // Both fields change before the event, so that listeners see the larger number and no unit in
    // production.
    _newUnitAt = -1;
    ++_number;
    NotificationSystem::Publish(CampTrainingEndEvent{_unitData});
}

void UnitStock::Decrease(const std::shared_ptr<::UnitData>& p_unitData, int p_number)
{
    if (const auto stock = Roster::GetStock(p_unitData))
        stock->_number -= p_number;
}

Value UnitStock::JSON() const
{
    return Value::Of({{"quantity", _number}, {"unit_name_key", _unitData->m_nameKey}});
}
