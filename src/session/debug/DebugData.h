#pragma once
// Settings for developers, the asset "DebugData". All off in a game that is shipped. Code asks DebugMode.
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
    bool m_isDebug = false; ///< squads without hero or troops are stored too
    bool m_useCustomHeroesLevel = false;
    bool m_sendPlanAnyway = false;
    bool m_showTools = false;      ///< frame times, the device's id and what the analytics are told, from the next start of the game on
    bool m_bypassTutorial = false; ///< the stored state of the tutorial is replaced
    TutorialState m_tutorialStep = TutorialState::Undefined; ///< by this one
    std::vector<DebugHeroLevel> m_heroesLevel;

    BOOST_DESCRIBE_CLASS(DebugData, (DataAsset),
                         (m_bypassTokenAuth, m_isDebug, m_useCustomHeroesLevel, m_sendPlanAnyway, m_showTools, m_bypassTutorial,
                          m_tutorialStep, m_heroesLevel),
                         (), ())
};
