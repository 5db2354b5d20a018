#include "base/popup/BuyHeroTrainingGroundUpgrade.h"

#include "core/language/LanguageManager.h"
#include "engine/platform/WebAnalytics.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "session/Session.h"

void BuyHeroTrainingGroundUpgrade::Start()
{
    if (Session::UserCurrent()->TutoState() == TutorialState::Done)
        WebAnalytics::LogScreen("Heroes tent");
}

std::string BuyHeroTrainingGroundUpgrade::GetTitleString() const
{
    return Quorvel::LanguageManager::GetStringForKey("camp.trainingground.title");
}

void BuyHeroTrainingGroundUpgrade::OpenInfo()
{
    PopupInfoDisplay::DisplayInfo("camp.trainingground.title", "camp.trainingground.info");
}
