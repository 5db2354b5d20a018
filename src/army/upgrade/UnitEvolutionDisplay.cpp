/*
 * Draws the cell of one evolution line: SetUnitEvolution stores the line and redraws everything,
 * and events redraw it or just its tutorial arrow. The time and the upgrade mark are also renewed
 * in each Update, because they change without an event as time passes and the player's funds
 * change. Within a redraw the lock comes before the time part, which reads the lock icon's state.
 */
#include "army/upgrade/UnitEvolutionDisplay.h"

#include "army/UnitData.h"
#include "base/view/TimerDisplay.h"
#include "core/list/CellSelectionDisplay.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "presentation/look/MaterialCollection.h"
#include "session/BankAccount.h"

using namespace OptionalParts;

void UnitEvolutionDisplay::SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution)
{
    _unitEvolution = p_unitEvolution;
    UpdateDisplay();
}

void UnitEvolutionDisplay::HandleEvent(const HeroUpgradeEvent& p_event)
{
    // Only the end of a training needs a full redraw here. At its start, the cell that sold the
    // level redraws itself, and Update brings up the timer on the others.
    if (p_event.m_finish)
        UpdateDisplay();
}

void UnitEvolutionDisplay::HandleEvent(const CellSelectionEvent& p_event)
{
    // The arrow points at the line until it is selected, and returns when the selection moves
    // elsewhere.
    if (_unitEvolution && _unitEvolution->ShowTutorialArrow())
        Show(m_tutorialArrow, p_event.m_object != _unitEvolution);
}

void UnitEvolutionDisplay::UpdateDisplay()
{
    if (!_unitEvolution)
        return HideInfo();
    const auto* const selection = Owner().GetComponent<CellSelectionDisplay>();
    Show(m_tutorialArrow, _unitEvolution->ShowTutorialArrow() && !(selection && selection->Selected()));
    ShowIcon();
    ShowLock();
    ShowLevel();
    UpdateTimeDisplay();
}

void UnitEvolutionDisplay::ShowIcon()
{
    const bool isCompleted = _unitEvolution->IsCompleted();
    Show(m_circleGold, isCompleted);
    if (m_circleImage)
    {
        m_circleImage->Owner().SetActive(!isCompleted);
        m_circleImage->m_color = {};
        m_circleImage->m_sprite = IsGrey() ? m_circleSpriteLightGray : m_circleSpriteNormal;
    }
    if (!m_icon)
        return;
    m_icon->m_sprite = SpriteCollection::Get(_unitEvolution->IconName());
    // With no sprite for this name the image turns fully transparent, so no blank square is drawn.
    m_icon->m_color = m_icon->m_sprite ? Color{} : Color{0, 0, 0, 0};
    m_icon->m_material = MaterialCollection::Get(IsGrey() ? "UI_Desaturate_dark" : "UI_Saturate");
}

void UnitEvolutionDisplay::ShowLock()
{
    const UnitEvolution& line = *_unitEvolution;
    // Only locks by camp level or master count for the icon. On a hero it appears just for
    // leadership lines; a stat or power line has to do with the text below.
    const bool isLockedByProgress = line.CampLevelLocked() || line.MasterLocked();
    Show(m_lockIcon, line.NextEvolution() && !line.UserBought() && isLockedByProgress &&
                         (line.SortType() == SortType::Leadership || !line.UnitData()->m_isHero));
    Write(m_lock, line.LockedString());
}

void UnitEvolutionDisplay::ShowLevel()
{
    const UnitEvolution& line = *_unitEvolution;
    const bool isHero = line.UnitData()->m_isHero;
    const bool hasLevel = line.UserBought() || !line.Locked();
    Show(m_levelRoot, hasLevel);
    if (hasLevel)
        Write(m_level, isHero ? "" : std::to_string(line.Level()));
    if (m_level && line.IsCompleted())
        m_level->m_color = m_levelColorCompleted;
    // The counter is for leadership lines and the stats of heroes: level 2 of 5 reads "2/5". A
    // troop's stat line and any power get an empty text.
    const bool countsLevels = line.SortType() == SortType::Leadership || (line.SortType() == SortType::Stat && isHero);
    Write(m_levelOnMax,
          countsLevels && (line.UserBought() || !line.SkullsLocked())
              ? Quorvel::Utils::GetSizeString(40, std::to_string(line.Level())) + "/" + std::to_string(line.Evolutions().size())
              : "");
    if (!m_levelIcon)
        return;
    m_levelIcon->Owner().SetActive(!isHero);
    if (line.IsCompleted())
        m_levelIcon->m_sprite = m_levelIconCompleted;
}

void UnitEvolutionDisplay::UpdateTimeDisplay()
{
    // Update runs even before a line is set, or after it was cleared.
    if (!_unitEvolution)
        return;
    const UnitEvolution& line = *_unitEvolution;
    Show(m_timeRoot, line.Upgrading());
    if (line.Upgrading())
        Write(m_time, TimerDisplay::StringForTime(line.UpgradeTimeLeft(), false, false));
    // The test of NextEvolution() must stay ahead of the price, which is read through it. The icon
    // also gives way to a visible lock icon, hence the need to draw the lock first.
    Show(m_upgradableIcon, !line.Locked() && !line.Upgrading() && line.NextEvolution() && !(m_lockIcon && m_lockIcon->IsActiveSelf()) &&
                               BankAccount::Bankable(line.NextEvolution()->m_upgrade.m_price));
}

void UnitEvolutionDisplay::HideInfo()
{
    if (m_icon)
        m_icon->m_color = {0, 0, 0, 0};
    for (const auto& part : {m_timeRoot, m_levelRoot, m_lockIcon, m_upgradableIcon, m_tutorialArrow})
        Show(part, false);
    if (m_circleImage)
        m_circleImage->Owner().SetActive(false);
    Write(m_levelOnMax, "");
}
