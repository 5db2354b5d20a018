#pragma once
// A ground where units learn: the hero tent, the forge, the training circles. No building of the player stands there, so it is
// never upgraded: it grows with the player's progress in the campaign.
//
// It has a sequence for what happens on it. "StartUpgrade0" and "EndUpgrade0" tell of the first training place, "...1" of the
// second; the context holds the unit's body as "unit_prefab", and where to show it as "unit_parent" and "unit_position".
#include "army/UnitEvolutionsContainer.h"
#include "base/view/BuildingDisplay.h"
#include "events/TutorialEvents.h"
#include "events/WorldmapEvents.h"

#include <array>
#include <vector>

class Dictionary;
class SequenceData;

class UnitsCampDisplay
    : public BuildingDisplay,
      public Hears<UnitsCampDisplay, WorldmapDisplayEvent, PopupDisplayedEvent, HeroUpgradeEvent, HelpInfoClosedEvent, BankUpdateEvent>
{
public:
    bool m_displayHeroes = false;                   ///< those who learn here; otherwise the troops
    bool m_showTimer = true;                        ///< how long the only training takes
    std::vector<glm::vec3> m_evolutionRingPosition; ///< in the parent, by training place
    Ref<SceneObject> m_heroUpgradeParent;
    std::shared_ptr<SequenceData> m_heroUpgradeSequence;

    void Start() override;
    void Update() override { UpdateTimer(); } ///< whether somebody can learn takes a longer look: only events ask
    void HandleEvent(const WorldmapDisplayEvent& p_event);
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const HeroUpgradeEvent& p_event);
    void HandleEvent(const HelpInfoClosedEvent&) { ShowDelayedAnimation(); }
    void HandleEvent(const BankUpdateEvent&) { UpdateAvailableUpgradeDisplay(); }

protected:
    using Trainings = UnitEvolutionsContainer::Lines;

    virtual Trainings GetUpgradingEvolution() const;
    /// Whether its sequence runs.
    virtual bool CanPlaySequence() const { return true; }
    /// Opens the ground's popup when a battle has asked for it.
    virtual void Focus() {}
    /// The trained unit is shown, and the player told.
    virtual void UnitUpgradeCompleted(const std::shared_ptr<UnitData>& p_unit);
    /// "[L]", "[TROOPS_NAME]" and "[HERO_NAME]" stand in it.
    virtual const char* HintKey() const { return ""; }

    int GetCurrentBuildingLevel() const override;
    bool CanBuy() const override { return false; }
    bool CanShowUpgrade() const override;
    void UpdateUpgradeDisplay(bool p_animated) override;
    void UpdateAvailableUpgradeDisplay() override;
    void UpdateTimer() override;

    void PlaySequence();
    void FocusCamera(const char* p_name);
    /// The popup of the ground, beside the map. Null when there is no template.
    SceneObject* OpenGround(std::string_view p_template);

    // --- What runs on the training places ---
    void StartHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit);
    void EndHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit);
    /// Who is seen there, also after his training until its end was shown. Null when nobody is.
    std::shared_ptr<UnitData> ShownTrainee(int p_ring) const { return _heroSequencePlayed.at(static_cast<std::size_t>(p_ring)); }

private:
    int FindRing(const std::shared_ptr<UnitData>& p_unit) const;
    /// Tells the ground's sequence what happens to the unit on this training place.
    void TriggerRing(const char* p_event, std::size_t p_ring, const UnitData& p_unit);
    void ShowDelayedAnimation();
    Routine ShowUpgradeCompleted();

    std::array<std::shared_ptr<UnitData>, UnitEvolutionsContainer::MAX_SIMULTANOUS_EVOLUTION> _heroSequencePlayed; ///< by training place
    std::shared_ptr<Dictionary> _sequenceContext;
    RoutineHandle _delayed;

    BOOST_DESCRIBE_CLASS(UnitsCampDisplay, (BuildingDisplay),
                         (m_displayHeroes, m_showTimer, m_evolutionRingPosition, m_heroUpgradeParent, m_heroUpgradeSequence), (), ())
};
