/*
 * Overwrites the built-in defaults with the values that a reply contains and hands out the current
 * ones. The static getters read the shared ContentRevisionSystem::m_settingsData through
 * Current(), so they return defaults until that object has parsed a reply.
 */
#include "session/content/SettingsContent.h"

#include "core/util/Reading.h"
#include "engine/object/NumberText.h"
#include "session/content/ContentRevisionSystem.h"

namespace
{
/// A missing member, or one that is no number, leaves the setting as it is.
void Read(const Value& p_data, const char* p_key, float& p_setting)
{
    p_setting = ReadNumber<float>(p_data[p_key].ToText()).value_or(p_setting);
}

void Read(const Value& p_data, const char* p_key, int& p_setting)
{
    p_setting = Reading::TryInteger(p_data, p_key).value_or(p_setting);
}

const SettingsContent& Current()
{
    return ContentRevisionSystem::m_settingsData;
}
} // namespace

// The three polling rates and the base class's part are handled only when both polling_data and
// polling_plan_update are there. The remaining settings are read from any reply, each on its own.
void SettingsContent::ParseData(const Value& p_data, bool p_saveJson)
{
    if (p_data.Has("polling_data") && p_data.Has("polling_plan_update"))
    {
        ContentRevision::ParseData(p_data, p_saveJson);
        // This member isn't part of the condition above; without it the army's rate stays as it
        // is.
        Read(p_data, "polling_army_update", _rateUpdateArmy);
        Read(p_data, "polling_data", _ratePollingRequests);
        Read(p_data, "polling_plan_update", _rateUpdatePlans);
    }
    Read(p_data, "ask_review_delay", _askReviewDelay);
    Read(p_data, "ask_review_chance", _askReviewChance);
    Read(p_data, "ask_review_min_stage", _askReviewMinStage);
    Read(p_data, "first_reminder_push_delay", _firstReminder);
    Read(p_data, "second_reminder_push_delay", _secondReminder);
}

float SettingsContent::RateUpdateArmy()
{
    return Current()._rateUpdateArmy;
}
float SettingsContent::RateUpdatePlans()
{
    return Current()._rateUpdatePlans;
}
float SettingsContent::RatePollingRequests()
{
    return Current()._ratePollingRequests;
}
int SettingsContent::AskReviewDelay()
{
    return Current()._askReviewDelay;
}
float SettingsContent::AskReviewChance()
{
    return Current()._askReviewChance;
}
int SettingsContent::AskReviewMinStage()
{
    return Current()._askReviewMinStage;
}
int SettingsContent::FirstReminder()
{
    return Current()._firstReminder;
}
int SettingsContent::SecondReminder()
{
    return Current()._secondReminder;
}
float SettingsContent::ReplayLifeBarDuration()
{
    // A fixed value that no reply changes.
    return 5;
}
