#pragma once
// A place where units train: the hero tent, the forge or a training circle. It has no Building and is never upgraded: it grows with the
// player's progress in the campaign.
//
// Its sequence shows the trainings. It receives "StartUpgrade0" and "EndUpgrade0" for the first training place, "...1" for the
// second. Its context holds the unit's body as "unit_prefab", and where to show it as "unit_parent" and "unit_position".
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
    bool m_displayHeroes = false;                   ///< heroes train here; false: troops. Training circles ignore it
    bool m_showTimer = true;                        ///< shows the time left when only one training runs
    std::vector<glm::vec3> m_evolutionRingPosition; ///< where units stand in m_heroUpgradeParent, by training place
    Ref<SceneObject> m_heroUpgradeParent;
    std::shared_ptr<SequenceData> m_heroUpgradeSequence;

    void Start() override;
    void Update() override { UpdateTimer(); } ///< UpdateAvailableUpgradeDisplay is too slow for every frame
    void HandleEvent(const WorldmapDisplayEvent& p_event);
    void HandleEvent(const PopupDisplayedEvent& p_event);
    void HandleEvent(const HeroUpgradeEvent& p_event);
    void HandleEvent(const HelpInfoClosedEvent&) { ShowDelayedAnimation(); }
    void HandleEvent(const BankUpdateEvent&) { UpdateAvailableUpgradeDisplay(); }

protected:
    using Trainings = UnitEvolutionsContainer::Lines;

    virtual Trainings GetUpgradingEvolution() const;
    /// Whether its sequence runs from the start.
    virtual bool CanPlaySequence() const { return true; }
    /// Opens the popup and shows the place if the player was sent here to train units for a battle.
    virtual void Focus() {}
    /// Tells the player that the unit's training has ended; later, if the place can't be seen now.
    virtual void UnitUpgradeCompleted(const std::shared_ptr<UnitData>& p_unit);
    /// Key of the text about a finished training, which may contain "[L]", "[TROOPS_NAME]" and "[HERO_NAME]".
    virtual const char* HintKey() const { return ""; }

    int GetCurrentBuildingLevel() const override;
    bool CanBuy() const override { return false; }
    bool CanShowUpgrade() const override;
    void UpdateUpgradeDisplay(bool p_animated) override;
    void UpdateAvailableUpgradeDisplay() override;
    void UpdateTimer() override;

    void PlaySequence();
    void FocusCamera(const char* p_name);
    /// Opens the popup made from this template. Null when the template is missing.
    SceneObject* OpenGround(std::string_view p_template);

    // --- The units on the training places ---
    void StartHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit);
    void EndHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit);
    /// The unit shown on this training place, until the player has seen its training end. Null when there is none.
    std::shared_ptr<UnitData> ShownTrainee(int p_ring) const { return _heroSequencePlayed.at(static_cast<std::size_t>(p_ring)); }

private:
    int FindRing(const std::shared_ptr<UnitData>& p_unit) const;
    /// Sends an event about the unit on this training place to the sequence.
    void TriggerRing(const char* p_event, std::size_t p_ring, const UnitData& p_unit);
    void ShowDelayedAnimation();
    Routine ShowUpgradeCompleted();

    /// The units whose trainings are shown, by training place.
    std::array<std::shared_ptr<UnitData>, UnitEvolutionsContainer::MAX_SIMULTANOUS_EVOLUTION> _heroSequencePlayed;
    std::shared_ptr<Dictionary> _sequenceContext;
    RoutineHandle _delayed;

    BOOST_DESCRIBE_CLASS(UnitsCampDisplay, (BuildingDisplay),
                         (m_displayHeroes, m_showTimer, m_evolutionRingPosition, m_heroUpgradeParent, m_heroUpgradeSequence), (), ())
};
