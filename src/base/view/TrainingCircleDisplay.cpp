/*
 * Narrows the camp display to the one training place given by ID, for heroes and troops alike. In
 * each update it first releases a unit whose training here is over, then lets the base class show
 * the current one. A tap opens a different popup for a hero than for a troop.
 */
#include "base/view/TrainingCircleDisplay.h"

#include "army/UnitData.h"
#include "army/upgrade/HeroUpgrade.h"
#include "base/popup/ForgeCampPopupDisplay.h"
#include "engine/object/SceneObject.h"
#include "session/SessionState.h"
#include "session/User.h"

UnitsCampDisplay::Trainings TrainingCircleDisplay::GetUpgradingEvolution() const
{
    return UnitEvolutionsContainer::GetUpgradingEvolution(true, true, nullptr, ID);
}

int TrainingCircleDisplay::GetCurrentBuildingLevel() const
{
    // With two trainings allowed at once, places 0 and 1 get the usual level and place 2 gets
    // level 0.
    return ID < UnitEvolutionsContainer::GetMaxConcurrentEvolution() ? UnitsCampDisplay::GetCurrentBuildingLevel() : 0;
}

void TrainingCircleDisplay::UpdateTimer()
{
    const Trainings trainings = GetUpgradingEvolution();
    const auto next = trainings.empty() ? nullptr : trainings.front()->UnitData(), shown = ShownTrainee(ID);
    // Must come before the base call, because StartHeroUpgradeAnimation skips a place that is
    // still taken. While the place can't be seen, the old unit stays.
    if (shown && shown != next && CanShowUpgrade())
        EndHeroUpgradeAnimation(shown);
    UnitsCampDisplay::UpdateTimer();
}

void TrainingCircleDisplay::OnCircleClick()
{
    const Trainings trainings = GetUpgradingEvolution();
    if (ClosePopups() || trainings.size() != 1 || !Session::UserCurrent()->IsTutorialDone())
        return;
    const auto& training = trainings.front();
    if (training->UnitData()->m_isHero)
    {
        OpenGround("UIPopupUpgradeTrainingGround");
        HeroUpgrade::ShowHeroUpgradePopup(training->UnitData());
        return;
    }
    const SceneObject* const forge = OpenGround("UIPopupForgeCamp");
    // Calls the handler directly instead of publishing, so only this popup gets the event.
    if (auto* const popup = forge ? forge->GetComponent<ForgeCampPopupDisplay>() : nullptr)
        popup->HandleEvent(CellSelectionEvent(training, ""));
}
