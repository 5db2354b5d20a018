/*
 * Registers the ranking's four component types in one call. The remaining league, widget and UI
 * includes supply the full definitions of classes that the headers of these types only
 * forward-declare.
 */
#include "social/ranking/RankingSetup.h"

#include "core/widget/NumberAnimation.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueRewardDisplay.h"
#include "social/ranking/WorldRankingDataDisplay.h"
#include "social/ranking/WorldRankingEntryDisplay.h"
#include "social/ranking/WorldRankingList.h"
#include "social/ranking/WorldRankingResultDisplay.h"

void RegisterRankingTypes()
{
    RegisterType<WorldRankingDataDisplay>();
    RegisterType<WorldRankingEntryDisplay>();
    RegisterType<WorldRankingList>();
    RegisterType<WorldRankingResultDisplay>();
}
