#include "plan/OpenPlan.h"

#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/StagesContainer.h"

#include <algorithm>

bool OpenPlan::OwnOutpost(const std::shared_ptr<Map>& p_map)
{
    return p_map && std::ranges::any_of(
                        StagesContainer::Outposts(), [&](const std::shared_ptr<Outpost>& p_outpost)
                        { return p_outpost->Owner() == OutpostOwner::Me && p_outpost->Data() && p_outpost->Data()->m_map == p_map; });
}
