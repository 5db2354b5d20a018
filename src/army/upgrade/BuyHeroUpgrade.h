#pragma once
// The popup in which a hero trains: card and evolution lines. The details of a selected line replace the hero's picture.
#include "core/event/NotificationSystem.h"
#include "core/list/CellSelectionEvent.h"
#include "engine/object/Component.h"

#include <memory>

class GridUnitEvolution;
class HeroEvolutionDetailsDisplay;
class ScrollView;
class Text;
class UnitData;
class UnitDataDisplay;
class UnitEvolution;

class BuyHeroUpgrade : public Component,
                       public Hears<BuyHeroUpgrade, CellSelectionEvent>
{
public:
    static constexpr const char* CELL_IDENTIFIER = "cell_hero_evolutions";

    // All parts are optional.
    Ref<Text> m_title;
    Ref<UnitDataDisplay> m_display;
    Ref<HeroEvolutionDetailsDisplay> m_evolutionDisplay;
    Ref<ScrollView> m_scrollRect;
    Ref<GridUnitEvolution> m_gridStat, m_gridLeadership, m_gridPower;
    bool m_centerCell = false;         ///< scrolls down at the next selection, unless that is a leadership line
    float m_autoScrollDuration = 1.5f; ///< seconds of the scroll that shows a new player all lines
    float m_autoScrollDelay = 0.5f;    ///< seconds before that scroll

    void Awake() override { NotificationSystem::Subscribe(this); }
    void OnEnable() override;
    void HandleEvent(const CellSelectionEvent& p_event);

    void Init(const std::shared_ptr<UnitData>& p_hero);
    // Kept for content: no scene, template or code calls these two yet.
    void CloseDetails();
    void Close();

private:
    void UpdateDisplay();
    Routine KeepUpdated();
    void OpenEvolutionDisplay(const std::shared_ptr<UnitEvolution>& p_line, const std::string& p_cellIdentifier);
    void ScrollToBottom();
    Routine ScrollTo(float p_target);

    std::shared_ptr<UnitData> _unitData;

    BOOST_DESCRIBE_CLASS(BuyHeroUpgrade, (Component),
                         (m_title, m_display, m_evolutionDisplay, m_scrollRect, m_gridStat, m_gridLeadership, m_gridPower, m_centerCell,
                          m_autoScrollDuration, m_autoScrollDelay, CloseDetails, Close),
                         (), ())
};
