#include "base/view/HeroTentDisplay.h"

#include "army/UnitEvolutionsContainer.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace
{
/// Whether a tap opens the popup. During the tutorial, only while a lesson waits for the sculptor's training.
bool CanOpen()
{
    constexpr int kLesson = 4;
    const TutorialState state = Session::UserCurrent()->TutoState();
    return state == TutorialState::Done || (state == TutorialState::Step08_TrainingHero && UnitEvolutionsContainer::CanUpgrade() &&
                                            UnitEvolutionsContainer::GetUnitLevel(Session::FindUnit("unit.sculptor.name")) < kLesson);
}
} // namespace

void HeroTentDisplay::Upgrade()
{
    if (!ClosePopups() && CanOpen())
        OpenGround("UIPopupUpgradeTrainingGround");
}

void HeroTentDisplay::Focus()
{
    const auto user = Session::UserCurrent();
    if (!user->ShouldOpenTent())
        return;
    user->SetShouldOpenTent(false);
    Upgrade();
    FocusCamera("focus_heroes_camp");
}
