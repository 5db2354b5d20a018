/*
 * Draws a hero's cell from two facts found in Init, the player's stock of the hero and whether the
 * hero is released, and routes a tap to training or purchase. Init must run before the cell shows
 * a hero, as the other methods work on the unit, stock and availability it stores. The remaining
 * time is renewed in each Update, while level, rings and portrait change only with the next Init.
 */
#include "army/upgrade/HeroUpgrade.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/card/LevelDisplay.h"
#include "army/shop/BuyUnit.h"
#include "army/upgrade/BuyHeroUpgrade.h"
#include "base/view/TimerDisplay.h"
#include "core/list/CellSelectionEvent.h"
#include "core/widget/OptionalParts.h"
#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "presentation/look/MaterialCollection.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

using namespace OptionalParts;

namespace
{
/// Whether the tutorial trains this hero now.
bool IsPupil(const std::shared_ptr<UnitData>& p_hero)
{
    return Session::UserCurrent()->TutoState() == TutorialState::Step08_TrainingHero && p_hero && p_hero->m_nameKey == "unit.sculptor.name";
}
} // namespace

void HeroUpgrade::Init(const std::shared_ptr<UnitData>& p_hero)
{
    _unit = p_hero;
    _stock = p_hero ? Roster::GetStock(p_hero) : nullptr;
    // The stock is null when the hero is null, so testing it first also guards the access to
    // p_hero.
    _available = _stock && _stock->Number() >= 1 && p_hero->m_availability == UnitData::Availability::Yes;
    Show(m_tutoArrow, IsPupil(p_hero));
    Show(m_comingSoon, !p_hero || p_hero->m_availability == UnitData::Availability::ComingSoon);
    UpdateAvailabityLabel();
    ShowLevel();
    ShowRings();
}

void HeroUpgrade::ShowLevel()
{
    Show(m_levelRoot, _available);
    if (_available)
        Write(m_levelText, LevelDisplay::LevelText(_unit, false));
}

void HeroUpgrade::ShowRings()
{
    // Both questions to the container are asked only for an available hero, so _unit is not null
    // there. The gold ring and the upgrade mark exclude each other.
    const bool isBest = _available && UnitEvolutionsContainer::MaxLevelReached(_unit);
    if (m_goldCircleImage)
        m_goldCircleImage->SetEnabled(isBest);
    if (m_evolutionImage)
        m_evolutionImage->SetEnabled(_available && !isBest && UnitEvolutionsContainer::CanUpgradeUnit(_unit));
    if (isBest && m_levelIcon)
        m_levelIcon->m_sprite = m_levelIconCompleted;
    if (isBest && m_levelText)
        m_levelText->m_color = m_levelColorCompleted;
    if (m_heroImage)
        m_heroImage->m_material = MaterialCollection::Get(_available ? "UI_Saturate" : "UI_Desaturate_dark");
    if (m_circleImage)
        m_circleImage->m_sprite = _available ? m_circleSpriteNormal : m_circleSpriteLightGray;
}

void HeroUpgrade::UpdateAvailabityLabel()
{
    // Several lines of the hero can be in training, and the label shows the one that ends last:
    // with 40 and 90 left, it counts down from 90. Without a unit the list is empty and the label
    // is hidden.
    double longest = 0;
    const auto trainings = _unit ? UnitEvolutionsContainer::GetUpgradingEvolution(true, true, _unit) : UnitEvolutionsContainer::Lines();
    for (const auto& line : trainings)
        longest = std::max(longest, line->UpgradeTimeLeft());
    Show(m_timeRoot, !trainings.empty());
    if (!trainings.empty())
        Write(m_timeLeft, TimerDisplay::StringForTime(longest, true, false));
}

void HeroUpgrade::Upgrade()
{
    if (!_unit)
        return;
    const bool isTutorialDone = Session::UserCurrent()->IsTutorialDone();
    // During the tutorial a tap works only for the hero being taught, and only to train it. Buying
    // a hero has to wait until the tutorial is done.
    if (_stock && (isTutorialDone || IsPupil(_unit)))
        ShowHeroUpgradePopup(_unit);
    if (!_stock && isTutorialDone)
        BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), _unit);
}

void HeroUpgrade::ShowHeroUpgradePopup(const std::shared_ptr<UnitData>& p_hero)
{
    SceneObject* const popup = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupUpgradeHero"));
    if (!popup)
        return;
    if (auto* const training = popup->GetComponent<BuyHeroUpgrade>())
    {
        training->Init(p_hero);
        training->m_centerCell = true;
        const auto lines = UnitEvolutionsContainer::GetUpgradingEvolution(true, true, p_hero);
        // The line is preselected only if exactly one is running. With none or several, the event
        // carries null and selects nothing.
        NotificationSystem::Publish(CellSelectionEvent(lines.size() == 1 ? lines.front() : nullptr, BuyHeroUpgrade::CELL_IDENTIFIER));
    }
    PopupSystem::ShowPopup(popup, BlurMode::Normal, false, false);
}
