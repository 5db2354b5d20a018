/*
 * Picks the one text that explains why an outpost can't be attacked now. A running battle comes
 * before both shields, and the caller's order matters only when both shields apply.
 */
#include "world/outpost/OutpostStatus.h"

#include "core/language/LanguageManager.h"
#include "core/language/WithoutMarkup.h"
#include "core/util/Utils.h"
#include "world/Outpost.h"

using Quorvel::LanguageManager;
using Quorvel::WithoutMarkup;

std::string OutpostStatus(const Outpost& p_outpost, StatusOrder p_order)
{
    const std::string map = LanguageManager::GetStringForKey(p_outpost.GetMapName());
    const std::string owner = WithoutMarkup(p_outpost.OwnerName()), attacker = WithoutMarkup(p_outpost.AttackedBy());
    if (p_outpost.UnderAttack())
        return LanguageManager::GetStringForKey("worldmap.status.underattack", {{"[PLAYER1]", attacker}, {"[MAP]", map}});
    const int now = Quorvel::Utils::Timestamp(true);
    // Shields are stored as end times: with now at 1000, one that ends at 1060 applies and one
    // that ends at 1000 is over. Values below 1 count as no shield.
    const bool isRecent = p_outpost.ShieldPostConquest() >= 1 && p_outpost.ShieldPostConquest() > now;
    const bool isRetry = p_outpost.ShieldRetry() >= 1 && p_outpost.ShieldRetry() > now;
    // When both apply, RetryFirst skips this text and reaches the next one.
    if (isRecent && !(isRetry && p_order == StatusOrder::RetryFirst))
        return LanguageManager::GetStringForKey("worldmap.status.recent", {{"[PLAYER1]", owner}, {"[MAP]", map}});
    if (isRetry)
        return LanguageManager::GetStringForKey("worldmap.status.retry", {{"[PLAYER1]", owner}});
    return {};
}
