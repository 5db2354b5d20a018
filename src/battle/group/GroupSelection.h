#pragma once
// Marks a squad group while the player gives orders: shows how far it sees, and whether the selected hero's charge can aim at it. Sequences
// can add marks, and a hero's charge sequence plays here.
#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/ActiveOrderEvents.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

class FadeMaterialValue;
class Renderer;
class SequenceData;

class GroupSelection : public Component,
                       public Hears<GroupSelection, UpdateActiveOrderTypeEvent, ImprovedChargeUpdateEvent, SquadSelectionEvent,
                                    ChargeGroupTargetedEvent, ChargeCompleteEvent, ChargeUpdateEvent>
{
public:
    Ref<SceneObject> m_root;       ///< follows the group's centre
    Ref<SceneObject> m_aiSprite;   ///< ring with a radius of 1 metre, scaled to how far the AI sees
    Ref<SceneObject> m_targetRoot; ///< ring with a radius of 1 metre, scaled to the range of a charge
    Ref<Renderer> m_targetRenderer;
    Ref<Renderer> m_outerRenderer;
    Ref<FadeMaterialValue> m_targetFadeMaterialValue;       ///< fades in while the player holds a charge on this group
    Ref<SceneObject> m_interactionDisabled;                 ///< shown when the group can't follow an order; hides itself again
    std::shared_ptr<SceneObject> m_interactionDisabledText; ///< text that appears with m_interactionDisabled and removes itself
    Ref<SceneObject> m_rootAdditions;                       ///< parent of the objects that sequences add; none can be added without it
    Ref<SquadGroup> m_group;

    void Start() override;
    void Update() override;
    void HandleEvent(const UpdateActiveOrderTypeEvent& p_event);
    void HandleEvent(const ImprovedChargeUpdateEvent& p_event);
    void HandleEvent(const SquadSelectionEvent& p_event);
    void HandleEvent(const ChargeGroupTargetedEvent& p_event);
    void HandleEvent(const ChargeCompleteEvent& p_event);
    void HandleEvent(const ChargeUpdateEvent& p_event);

    void EnableTarget(bool p_enable, float p_range, const Color& p_color);
    /// Fades the mark of a charge's range.
    void TriggerTargetRangeCharge(float p_value, float p_duration);
    /// Shows that the group fights and can't follow an order.
    void DisplayMeleeLock();
    /// Shows how far the AI sees from p_position, or from the group: only for defenders in the plan editor, after the tutorial.
    void DisplayAIRange(bool p_enable, const std::optional<glm::vec3>& p_position = {});
    /// Points an arrow at the hero, or at the squad's order banner; without p_enable hides it. Only for a squad that stands still.
    void DisplayTutoArrow(bool p_enable, bool p_focusOnBanner);

    // --- Additions, each under a key of its own ---
    /// Does nothing when the key is taken.
    void AddSelection(const std::shared_ptr<SceneObject>& p_template, const std::string& p_key);
    void RemoveSelection(const std::string& p_key);
    void RemoveAllSelections();

    /// Marks this group if it is farther than p_distance from the selected one. Else, or with 0, removes the mark.
    void UpdateImprovedChargeDisplay(float p_distance, const Color& p_color, const std::shared_ptr<SceneObject>& p_template);
    void RemoveImprovedChargeDisplay() { UpdateImprovedChargeDisplay(0, {}, nullptr); }

private:
    using Addition = std::pair<std::string, Ref<SceneObject>>;

    bool IsChargeTarget() const;
    bool IsFartherThan(float p_distance) const;
    /// The charge sequence of this group's hero, with _context updated; null without one, or when the group isn't selected.
    std::shared_ptr<SequenceData> PrepareCharge(const std::shared_ptr<SquadGroup>& p_target);

    std::vector<Addition> _selectionAdditions; ///< in the order in which they were added
    Ref<SceneObject> _improvedChargeObject;
    Ref<SceneObject> _tutoArrow;
    std::shared_ptr<Dictionary> _context = std::make_shared<Dictionary>(); ///< for the charge sequence; entries stay until overwritten

    BOOST_DESCRIBE_CLASS(GroupSelection, (Component),
                         (m_root, m_aiSprite, m_targetRoot, m_targetRenderer, m_outerRenderer, m_targetFadeMaterialValue,
                          m_interactionDisabled, m_interactionDisabledText, m_rootAdditions),
                         (), ())
};
