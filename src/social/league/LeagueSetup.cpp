/*
 * Makes the league's components known to the type registry, using the members each class lists in
 * its BOOST_DESCRIBE_CLASS. Component headers such as that of LeagueRewardDisplay only
 * forward-declare the widgets they refer to, so the widgets' own headers are included here, where
 * RegisterType is instantiated. A new league component needs its header and its line in this
 * function.
 */
#include "social/league/LeagueSetup.h"

#include "core/widget/NumberAnimation.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "social/league/FeatureUnlockedDisplay.h"
#include "social/league/LeagueChangeDisplay.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueDisplay.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/LeagueEntryList.h"
#include "social/league/LeagueList.h"
#include "social/league/LeagueMenuDisplay.h"
#include "social/league/LeaguePlayerDisplay.h"
#include "social/league/LeaguePointCollect.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueResultDisplay.h"
#include "social/league/LeagueResultSystem.h"
#include "social/league/LeagueRewardDisplay.h"
#include "social/league/OpenLeague.h"
#include "social/ranking/WorldRankingList.h"

void RegisterLeagueTypes()
{
    RegisterType<FeatureUnlockedDisplay>();
    RegisterType<LeagueChangeDisplay>();
    RegisterType<LeagueDataDisplay>();
    RegisterType<LeagueDisplay>();
    RegisterType<LeagueEntryDisplay>();
    RegisterType<LeagueEntryList>();
    RegisterType<LeagueList>();
    RegisterType<LeagueMenuDisplay>();
    RegisterType<LeaguePlayerDisplay>();
    RegisterType<LeaguePointCollect>();
    RegisterType<LeaguePreviousRankingDisplay>();
    // Its base SeasonEndDisplay has no line of its own: it is abstract, with GoOn and Finish left
    // to the derived windows, and is named as base in this class's description.
    RegisterType<LeagueResultDisplay>();
    RegisterType<LeagueResultSystem>();
    RegisterType<LeagueRewardDisplay>();
    RegisterType<OpenLeague>();
}
