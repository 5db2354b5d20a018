#include "services/GAKey.h"

#include "session/Session.h"
#include "world/CampaignStage.h"

#include <fmt/format.h>

std::string GAKey::GABoss()
{
    return fmt::format("Boss {:02}", Session::UserCurrent()->MasterLockLevel());
}

std::string GAKey::GACampaignStage()
{
    auto stage = std::dynamic_pointer_cast<CampaignStage>(Session::BattleCurrent());
    if (!stage)
        stage = Session::CampaignCurrent();
    return stage ? fmt::format("{:02}{}{}", stage->m_ordering, stage->m_masterlockLevel > 0 ? " Boss " : " ", stage->m_nameKey) : "";
}
