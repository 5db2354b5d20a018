#pragma once
// The details of an evolution line, with the buttons that train it. Deselects the line in the last second of its training, unless the
// player has tapped the button to end it.
#include "army/upgrade/UnitEvolutionDisplay.h"

class AbilityEvolutionDisplay;
class EvolutionButtonsDisplay;
class LeadershipEvolutionDisplay;
class RectTransform;
class StatsEvolutionDisplay;

class HeroEvolutionDetailsDisplay : public UnitEvolutionDisplay
{
public:
    Ref<Text> m_title;
    Ref<Text> m_levelText;
    Ref<RectTransform> m_evolutionButtonsContainer; ///< parent of the buttons
    Ref<LeadershipEvolutionDisplay> m_leadershipEvolutionDisplay;
    Ref<AbilityEvolutionDisplay> m_abilityEvolutionDisplay;
    Ref<StatsEvolutionDisplay> m_statsEvolutionDisplay;
    std::string m_cellIdentifier; ///< sent with the event that deselects the line

    void Awake() override;
    void Buy() override;
    /// Deselects the line.
    void OnCloseButtonClick();

protected:
    void UpdateDisplay() override;

private:
    void AccelerationEnd();
    void ShowTexts();

    Ref<EvolutionButtonsDisplay> _evolutionButtonDisplay;
    bool _canClose = true;

    BOOST_DESCRIBE_CLASS(HeroEvolutionDetailsDisplay, (UnitEvolutionDisplay),
                         (m_title, m_levelText, m_evolutionButtonsContainer, m_leadershipEvolutionDisplay, m_abilityEvolutionDisplay,
                          m_statsEvolutionDisplay, m_cellIdentifier, OnCloseButtonClick),
                         (), ())
};
