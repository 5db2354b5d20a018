#pragma once
// The row of capture points in the interface: one icon for each, the attacker's holdings first.
//
// During a battle icons turn when points change hands. On the result screen, which has a row of its own, they turn one after the other, and
// the rewards count up with the events that this class publishes. An icon turns only if its sprite changes.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <vector>

class Animator;
class Image;
class Sprite;

class ObjectivesDisplay : public Component,
                          public Hears<ObjectivesDisplay, ObjectiveUpdateEvent>
{
public:
    Ref<SceneObject> m_root;                 ///< holds the icons
    std::shared_ptr<SceneObject> m_template; ///< of an icon: an image, perhaps with an animator
    std::shared_ptr<Sprite> m_objectivePlayer;
    std::shared_ptr<Sprite> m_objectivePVE;
    std::shared_ptr<Sprite> m_objectivePVP;

    // Each may be absent.
    Ref<Image> m_activeHalo;
    Ref<Image> m_passiveHalo;
    Ref<Image> m_majorityActive; ///< covers m_majorityPassive from the left by the share of the points that the attacker holds
    Ref<Image> m_majorityPassive;

    void Start() override;
    void HandleEvent(const ObjectiveUpdateEvent& p_event);

    // --- On the result screen ---
    /// Updates the next icon, and later the others. Publishes BattleResultObjectiveEndEvent after the last one.
    void TurnNext();
    /// Updates the remaining icons at once. BattleResultObjectiveEndEvent doesn't follow.
    void TurnAll();

private:
    struct Icon
    {
        Ref<Image> m_image;
        Ref<Animator> m_animator;
    };

    void CreateIcons();
    void PaintSides() const;
    void UpdateDisplay();
    /// Shows whose point the icon stands for. Returns whether it has turned.
    bool UpdateIcon(std::size_t p_index);
    void UpdateMajority() const;
    const std::shared_ptr<Sprite>& Look(bool p_active) const;
    /// Updates the first p_count icons of the result. Publishes BattleResultObjectiveEvent for each that turns.
    void TurnUpTo(std::size_t p_count);

    std::vector<Icon> _icons;
    std::size_t _turned = 0;   ///< icons of the result that are done
    bool _activeLeads = false; ///< the attacker holds more points than the defender

    BOOST_DESCRIBE_CLASS(ObjectivesDisplay, (Component),
                         (m_root, m_template, m_objectivePlayer, m_objectivePVE, m_objectivePVP, m_activeHalo, m_passiveHalo,
                          m_majorityActive, m_majorityPassive, TurnNext),
                         (), ())
};
