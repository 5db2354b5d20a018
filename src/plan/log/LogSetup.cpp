/*
 * Registers the component types of the log with the engine, including ReportSwitch, which shares a
 * header with Report. The components' own headers only forward-declare classes such as Image and
 * Text; their full definitions are included here.
 */
#include "plan/log/LogSetup.h"

#include "economy/MultiResourcesDisplay.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "plan/log/DefenseLogCell.h"
#include "plan/log/DefenseLogDisplay.h"
#include "plan/log/DefenseLogMenuDisplay.h"
#include "plan/log/EventLogCell.h"
#include "plan/log/ReplayDisplay.h"
#include "plan/log/Report.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueResultDisplay.h"

void RegisterDefenseLogTypes()
{
    RegisterType<DefenseLogCell>();
    RegisterType<DefenseLogDisplay>();
    RegisterType<DefenseLogMenuDisplay>();
    RegisterType<EventLogCell>();
    RegisterType<ReplayDisplay>();
    RegisterType<Report>();
    RegisterType<ReportSwitch>();
}
