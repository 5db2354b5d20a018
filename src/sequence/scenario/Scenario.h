#pragma once
// Scenarios, as assets: steps that begin and end each other through their actions. Several steps can be current at once.
// Kept for content: no scene, template or code uses them yet.
#include "engine/object/Asset.h"
#include "sequence/scenario/StepAction.h"

namespace Quorvel
{
enum class ScenarioStatus
{
    unfinished = 0,
    cleared = 1,
    failed = 2
};
BOOST_DESCRIBE_ENUM(ScenarioStatus, unfinished, cleared, failed)

class StepData : public DataAsset
{
public:
    std::string m_id;
    int m_group = 1;
    std::vector<std::string> m_tags; ///< not used by code, like m_postNotifications
    bool m_postNotifications = false;
    StepActions m_stepActions; ///< run in this order

    BOOST_DESCRIBE_CLASS(StepData, (DataAsset), (m_id, m_group, m_tags, m_postNotifications, m_stepActions), (), ())
};

class Scenario : public DataAsset
{
public:
    std::vector<std::shared_ptr<StepData>> m_rootSteps; ///< current at the start

    BOOST_DESCRIBE_CLASS(Scenario, (DataAsset), (m_rootSteps), (), ())
};

/// The classes whose functions authors choose from. Not used by code.
class ScenarioSetting : public DataAsset
{
public:
    std::vector<std::string> m_computeStepActionClassName{"Quorvel.ComputeStepActions"};
    std::vector<std::string> m_notificationClassName{"Quorvel.ComputeStepActions"};

    BOOST_DESCRIBE_CLASS(ScenarioSetting, (DataAsset), (m_computeStepActionClassName, m_notificationClassName), (), ())
};
} // namespace Quorvel
