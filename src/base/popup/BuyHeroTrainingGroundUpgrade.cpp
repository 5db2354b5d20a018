/*
 * Logs the visit to the hero tent and supplies its title and information text.
 */
#include "base/popup/BuyHeroTrainingGroundUpgrade.h"

#include "core/language/LanguageManager.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "services/ScreenView.h"

void BuyHeroTrainingGroundUpgrade::Start()
{
    ScreenView::Log("Heroes tent");
}

// A fixed text, because GetBuilding is null here and there is no building to name.
std::string BuyHeroTrainingGroundUpgrade::GetTitleString() const
{
    return Quorvel::LanguageManager::GetStringForKey("camp.trainingground.title");
}

void BuyHeroTrainingGroundUpgrade::OpenInfo()
{
    PopupInfoDisplay::DisplayInfo("camp.trainingground.title", "camp.trainingground.info");
}
