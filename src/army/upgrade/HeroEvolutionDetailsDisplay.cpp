/*
 * Shows one evolution line in detail, with a different view for each kind of line, and links the
 * training buttons to the purchase code of the base class. A flag, _canClose, carries the meaning
 * of the last tap from Buy to AccelerationEnd, which decides whether the line is deselected.
 * Deselecting means publishing a selection event with a null object, not changing this object
 * directly.
 */
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"

#include "army/UnitData.h"
#include "army/card/LevelDisplay.h"
#include "army/upgrade/EvolutionButtonsDisplay.h"
#include "army/upgrade/EvolutionDetails.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"

#include <utility>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
/// Shows the line in this view, or hides the view.
template <class View>
void ShowView(const Ref<View>& p_view, bool p_isShown, const std::shared_ptr<UnitEvolution>& p_line)
{
    if (!p_view)
        return;
    p_view->Owner().SetActive(p_isShown);
    if (p_isShown)
        p_view->SetUnitEvolution(p_line);
}
} // namespace

void HeroEvolutionDetailsDisplay::Awake()
{
    UnitEvolutionDisplay::Awake();
    if (m_evolutionButtonsContainer)
        _evolutionButtonDisplay = EvolutionButtonsDisplay::AddDisplayTo(*m_evolutionButtonsContainer);
    if (!_evolutionButtonDisplay)
        return;
    _evolutionButtonDisplay->m_buyEvent.Add(this, [this] { Buy(); });
    _evolutionButtonDisplay->m_accelerationEnd.Add(this, [this] { AccelerationEnd(); });
}

void HeroEvolutionDetailsDisplay::Buy()
{
    // This must be read before the base Buy, which can start the training and so change the
    // answer. Buying a level on an idle line gives true, so the line may be deselected when that
    // training nears its end. A tap on a running line gives false, so it stays selected.
    if (_unitEvolution)
        _canClose = !_unitEvolution->Upgrading();
    UnitEvolutionDisplay::Buy();
}

void HeroEvolutionDetailsDisplay::AccelerationEnd()
{
    // The exchange lets the line be deselected once. Further signals are ignored until Buy sets
    // the flag again.
    if (std::exchange(_canClose, false))
        OnCloseButtonClick();
}

void HeroEvolutionDetailsDisplay::OnCloseButtonClick()
{
    NotificationSystem::Publish(CellSelectionEvent(nullptr, m_cellIdentifier));
}

void HeroEvolutionDetailsDisplay::UpdateDisplay()
{
    UnitEvolutionDisplay::UpdateDisplay();
    if (_unitEvolution && _evolutionButtonDisplay)
        _evolutionButtonDisplay->UpdateWithUnitEvolution(_unitEvolution);
    // Either no line is shown, or it is in the last second of its training, in which the buttons have just deselected it.
    if (!_unitEvolution)
        return;
    const SortType kind = _unitEvolution->SortType();
    // The kinds exclude each other, so at most one of the three views is on.
    ShowView(m_statsEvolutionDisplay, kind == SortType::Stat, _unitEvolution);
    ShowView(m_abilityEvolutionDisplay, kind == SortType::Power, _unitEvolution);
    ShowView(m_leadershipEvolutionDisplay, kind == SortType::Leadership, _unitEvolution);
    ShowTexts();
}

void HeroEvolutionDetailsDisplay::ShowTexts()
{
    const UnitData& unit = *_unitEvolution->UnitData();
    Write(m_title, unit.m_isHero
                       ? LanguageManager::GetStringForKey(_unitEvolution->NameKey())
                       : LanguageManager::GetStringForKey("upgrade.troop.title", {{"[TROOPS_NAME]", unit.LocalizedNamePlural()}}));
    if (!m_levelText)
        return;
    // The level is hidden for heroes and for troop lines with a single step, where a number would
    // tell nothing.
    m_levelText->Owner().SetActive(!unit.m_isHero && _unitEvolution->Evolutions().size() != 1);
    m_levelText->m_text = LevelDisplay::LevelText(_unitEvolution->UnitData(), true);
    if (_unitEvolution->IsCompleted())
        m_levelText->m_color = m_levelColorCompleted;
}
