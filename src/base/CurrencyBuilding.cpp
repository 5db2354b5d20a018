/*
 * Builds the keys and the acceleration request of mines and storages from their kind and currency,
 * so that both share one code.
 */
#include "base/CurrencyBuilding.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>

std::string CurrencyBuilding::GetUnlockString() const
{
    return fmt::format("{}.{}", _kind, boost::describe::enum_to_string(m_type, ""));
}

std::string CurrencyBuilding::GetNameKey() const
{
    // Differs from the unlock key only in case: "storage.Freemium1" becomes "storage.freemium1".
    return boost::algorithm::to_lower_copy(GetUnlockString());
}

void CurrencyBuilding::BatchAccelerateRequest()
{
    if (!_evolutionNext)
        return;
    // The kind gives the request's name, such as "mines_accelerate"; currency and index tell which
    // mine is meant.
    BatchAccelerate(fmt::format("{}s_accelerate", _kind), Value::Of({{"level", _evolutionNext->m_upgrade.m_level},
                                                                     {"index", _index},
                                                                     {"resource_type", boost::describe::enum_to_string(m_type, "")}}));
}
