#pragma once
// The cell of an evolution line: its level, what locks it, and the time left of its training. A button that calls Buy sells the next level,
// or the end of the running training.
//
// A training starts at once; the request follows. A refusal starts the session over.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "core/list/CellSelectionEvent.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"

class Image;
class Sprite;
class Text;

class UnitEvolutionDisplay : public Component,
                             public Hears<UnitEvolutionDisplay, HeroUpgradeEvent, BuildingUpgradeEndEvent, CellSelectionEvent>
{
public:
    // All parts are optional.
    Ref<Image> m_icon;
    Ref<SceneObject> m_levelRoot;
    Ref<Text> m_level;      ///< level of a troop's line
    Ref<Text> m_levelOnMax; ///< "2/5", level of a hero's line, except for a power
    Ref<Image> m_levelIcon;
    std::shared_ptr<Sprite> m_levelIconCompleted;
    Color m_levelColorCompleted;
    Ref<SceneObject> m_timeRoot;
    Ref<Text> m_time;
    Ref<Text> m_lock;
    Ref<SceneObject> m_lockIcon;
    Ref<SceneObject> m_upgradableIcon; ///< shown when the player can pay the next level, unless it is locked or in training
    Ref<Image> m_circleImage;
    Ref<SceneObject> m_circleGold; ///< shown for a completed line
    std::shared_ptr<Sprite> m_circleSpriteNormal, m_circleSpriteLightGray;
    Ref<SceneObject> m_tutorialArrow;

    void Awake() override { NotificationSystem::Subscribe(this); }
    void Update() override { UpdateTimeDisplay(); }
    void HandleEvent(const HeroUpgradeEvent& p_event);
    void HandleEvent(const BuildingUpgradeEndEvent&) { UpdateDisplay(); } ///< a camp's new level can open a lock
    void HandleEvent(const CellSelectionEvent& p_event);

    /// Null hides only some of the parts: switch the object off, too.
    void SetUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution);
    virtual void Buy();

protected:
    virtual void UpdateDisplay();
    virtual void UpdateTimeDisplay();

    std::shared_ptr<UnitEvolution> _unitEvolution;

private:
    void HideInfo();
    void ShowIcon();
    void ShowLock();
    void ShowLevel();
    bool IsGrey() const { return _unitEvolution->Locked(); }

    // --- The purchase ---
    void BuyEvolution(bool p_completeWithPremium);
    void StartTraining(bool p_completeWithPremium);
    void AskForAcceleration(const std::shared_ptr<UnitEvolution>& p_evolutionTraining, bool p_canBuySecondTraining);
    void OfferMissingResources();
    void Accelerate();
    void ConfirmAccelerate(int p_premiumPrice);

    BOOST_DESCRIBE_CLASS(UnitEvolutionDisplay, (Component),
                         (m_icon, m_levelRoot, m_level, m_levelOnMax, m_levelIcon, m_levelIconCompleted, m_levelColorCompleted, m_timeRoot,
                          m_time, m_lock, m_lockIcon, m_upgradableIcon, m_circleImage, m_circleGold, m_circleSpriteNormal,
                          m_circleSpriteLightGray, m_tutorialArrow, Buy),
                         (), ())
};
