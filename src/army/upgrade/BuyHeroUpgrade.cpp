/*
 * Shows one hero's card and its three grids of evolution lines, and swaps the hero's picture for
 * the details of the selected line. Init supplies the hero; until then the periodic refresh does
 * nothing. Selections arrive as CellSelectionEvent, and closing the details takes the same path
 * with an event that has no object.
 */
#include "army/upgrade/BuyHeroUpgrade.h"

#include "army/card/UnitDataDisplay.h"
#include "army/upgrade/GridUnitEvolution.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/platform/WebAnalytics.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/widget/ScrollView.h"
#include "presentation/popup/PopupSystem.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

#include <glm/common.hpp>

void BuyHeroUpgrade::Init(const std::shared_ptr<UnitData>& p_hero)
{
    _unitData = p_hero;
    if (!p_hero)
        return;
    OptionalParts::Write(m_title, Quorvel::LanguageManager::GetStringForKey(p_hero->m_nameKey));
    for (const auto& grid : {m_gridStat, m_gridLeadership, m_gridPower})
        if (grid)
        {
            // The identifier is set first, so that the grid already has it when it receives the
            // unit.
            grid->m_cellIdentifier = CELL_IDENTIFIER;
            grid->SetUnitData(p_hero);
        }
    UpdateDisplay();
    constexpr const char* kLesson = "hero_upgrade_ui";
    if (Session::UserCurrent()->IsTutorialDone() && !Tutorial::TutorialCompleted(kLesson))
    {
        // The lesson is marked as done before the scroll starts, so it isn't repeated if the popup
        // closes midway. The view jumps to the bottom (0) and then glides to the top (1).
        Tutorial::CompleteTutorial(kLesson);
        ScrollToBottom();
        StartRoutine(ScrollTo(1));
    }
    WebAnalytics::LogScreen("Train Hero", {{GAKey::DimHero, p_hero->m_nameKey}});
}

void BuyHeroUpgrade::OnEnable()
{
    StartRoutine(KeepUpdated());
}

Routine BuyHeroUpgrade::KeepUpdated()
{
    constexpr float kPeriod = 0.1f;
    for (;;)
    {
        UpdateDisplay();
        co_await Seconds(kPeriod);
    }
}

void BuyHeroUpgrade::UpdateDisplay()
{
    if (m_display && _unitData)
        m_display->SetUnitData(_unitData, true, false);
}

// --- The selected line ---

void BuyHeroUpgrade::HandleEvent(const CellSelectionEvent& p_event)
{
    const auto line = std::dynamic_pointer_cast<UnitEvolution>(p_event.m_object);
    // An object that isn't an evolution line, or a line of another unit, counts as no selection
    // and brings the picture back.
    OpenEvolutionDisplay(line && line->UnitData() == _unitData ? line : nullptr, p_event.m_cellIdentifier);
}

void BuyHeroUpgrade::OpenEvolutionDisplay(const std::shared_ptr<UnitEvolution>& p_line, const std::string& p_cellIdentifier)
{
    if (m_display && m_display->m_imageFull)
        m_display->m_imageFull->Owner().SetActive(!p_line);
    if (m_evolutionDisplay)
    {
        m_evolutionDisplay->Owner().SetActive(p_line != nullptr);
        m_evolutionDisplay->m_cellIdentifier = p_cellIdentifier;
        m_evolutionDisplay->SetUnitEvolution(p_line);
    }
    // The exchange clears m_centerCell at the first selected line, even if that is a leadership
    // line that doesn't scroll. An empty selection stops the chain earlier and leaves the flag
    // set.
    if (p_line && m_scrollRect && std::exchange(m_centerCell, false) && p_line->SortType() != SortType::Leadership)
        ScrollToBottom();
}

void BuyHeroUpgrade::CloseDetails()
{
    NotificationSystem::Publish(CellSelectionEvent(nullptr, CELL_IDENTIFIER));
}

void BuyHeroUpgrade::Close()
{
    PopupSystem::CloseAllPopups();
    Destroy(&Owner());
}

// --- Scrolling ---

void BuyHeroUpgrade::ScrollToBottom()
{
    // The layout must be up to date before the position is set, because 0 is relative to the
    // height of the content.
    CanvasSystem::ForceUpdateCanvases();
    if (m_scrollRect)
        m_scrollRect->SetVerticalPosition(0);
}

Routine BuyHeroUpgrade::ScrollTo(float p_target)
{
    co_await Seconds(m_autoScrollDelay);
    // The view is checked again after each wait, since it may be gone by then.
    if (!m_scrollRect)
        co_return;
    const float start = m_scrollRect->NormalizedPosition().y;
    for (float time = 0; time < m_autoScrollDuration && m_scrollRect;)
    {
        // Capping the time makes the last step land exactly on the target. With a duration of 1.5
        // and a scroll from 0 to 1, 0.375 seconds give a quarter of the time but a position of
        // about 0.16, because smoothstep starts slowly.
        time = std::min(time + Clock::Current().DeltaTime(), m_autoScrollDuration);
        m_scrollRect->SetVerticalPosition(glm::mix(start, p_target, glm::smoothstep(0.0f, 1.0f, time / m_autoScrollDuration)));
        co_await EndOfFrame();
    }
}
