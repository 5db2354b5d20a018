#pragma once
// Settings for developers, the asset "DebugData". All off in a game that is shipped.
#include "engine/object/Asset.h"
#include "events/TutorialState.h"

class DebugData : public DataAsset
{
public:
    bool m_isDebug = false;                                  ///< squads without hero or troops are stored too
    bool m_bypassTutorial = false;                           ///< the stored state of the tutorial is replaced
    TutorialState m_tutorialStep = TutorialState::Undefined; ///< by this one

    BOOST_DESCRIBE_CLASS(DebugData, (DataAsset), (m_isDebug, m_bypassTutorial, m_tutorialStep), (), ())
};
