#include "base/view/HeroTentDisplay.h"

#include "army/UnitEvolutionsContainer.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/content/Assets.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"

namespace
{
/// In the tutorial, until the sculptor has learned his lesson.
bool CanOpen()
{
    constexpr int kLesson = 4;
    const TutorialState state = Session::UserCurrent()->TutoState();
    return state == TutorialState::Done || (state == TutorialState::Step08_TrainingHero && UnitEvolutionsContainer::CanUpgrade() &&
                                            UnitEvolutionsContainer::GetUnitLevel(Session::FindUnit("unit.sculptor.name")) < kLesson);
}
} // namespace

int HeroTentDisplay::GetCurrentBuildingLevel() const
{
    return Session::UserCurrent()->MasterLockLevel();
}

void HeroTentDisplay::Upgrade()
{
    if (ClosePopups() || !CanOpen())
        return;
    const auto window = Assets::LoadTemplate("UIPopupUpgradeTrainingGround");
    if (!window)
        return;
    AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace", &Owner());
    PopupSystem::CreateAndShowPopup(window, BlurMode::NoBlur, false, false);
}
