/*
 * Writes one member's data into the texts of a row, and shows one of two wrappers depending on
 * Ranked().
 */
#include "social/guild/GuildMemberDisplay.h"

#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "social/Guild.h"

using OptionalParts::Show;
using OptionalParts::Write;

void GuildMemberDisplay::UpdateWith(const std::shared_ptr<GuildMember>& p_member, int p_position)
{
    // Without a member, the row keeps its earlier texts.
    if (!p_member)
        return;
    // Position 0 is written as "1.".
    Write(m_positionText, std::to_string(p_position + 1) + ".");
    Write(m_nameText, p_member->Nick());
    Write(m_rankText, Guild::GetPermissionRankLocalized(p_member->PermissionRank()));
    Write(m_trophiesText, Quorvel::Utils::GroupNumberSeparated(p_member->Trophies()));
    Show(m_WrapperTrophies, p_member->Ranked());
    Show(m_WrapperNotRanked, !p_member->Ranked());
}
