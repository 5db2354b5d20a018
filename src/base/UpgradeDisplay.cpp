/*
 * Switches a building's CampNode children on or off to match a level, doing nothing when it is
 * unchanged.
 */
#include "base/UpgradeDisplay.h"

#include "base/CampNode.h"

void UpgradeDisplay::SetLevel(int p_newLevel, bool)
{
    if (p_newLevel == m_level)
        return;
    m_level = p_newLevel;
    for (const std::shared_ptr<CampNode>& node : Owner().GetComponentsInChildren<CampNode>(true))
        node->Owner().SetActive(node->HasLevel(p_newLevel));
}
