#pragma once
// Settings for developers, the asset "DebugData". All are off in a released game. Code reads them through DebugMode.
#include "engine/object/Asset.h"
#include "events/TutorialState.h"

#include <memory>
#include <vector>

class UnitData;

struct DebugHeroLevel
{
    std::shared_ptr<UnitData> m_data;
    int m_level = 1;

    BOOST_DESCRIBE_CLASS(DebugHeroLevel, (), (m_data, m_level), (), ())
};

class DebugData : public DataAsset
{
public:
    bool m_bypassTokenAuth = false;
    bool m_isDebug = false; ///< stores squads without hero or troops, too, and allows custom hero levels
    bool m_useCustomHeroesLevel = false;
    bool m_sendPlanAnyway = false;
    bool m_showTools = false;      ///< shows the developers' tools, such as frame times; read only when the game starts
    bool m_bypassTutorial = false; ///< replaces the stored state of the tutorial by m_tutorialStep
    TutorialState m_tutorialStep = TutorialState::Undefined; ///< for m_bypassTutorial
    std::vector<DebugHeroLevel> m_heroesLevel;

    BOOST_DESCRIBE_CLASS(DebugData, (DataAsset),
                         (m_bypassTokenAuth, m_isDebug, m_useCustomHeroesLevel, m_sendPlanAnyway, m_showTools, m_bypassTutorial,
                          m_tutorialStep, m_heroesLevel),
                         (), ())
};
