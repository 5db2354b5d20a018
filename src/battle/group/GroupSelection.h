#pragma once
// What marks a squad group at its place while the player gives orders: how far it sees and whether the selected hero's charge
// can aim at it. Sequences add signs of their own, and a hero's charge plays here.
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
    Ref<SceneObject> m_aiSprite;   ///< how far the AI sees, one metre large
    Ref<SceneObject> m_targetRoot; ///< the range of a charge, one metre large
    Ref<Renderer> m_targetRenderer;
    Ref<Renderer> m_outerRenderer;
    Ref<FadeMaterialValue> m_targetFadeMaterialValue;       ///< how long the charge was held
    Ref<SceneObject> m_interactionDisabled;                 ///< shown when the group can't follow an order; hides itself again
    std::shared_ptr<SceneObject> m_interactionDisabledText; ///< appears with it, and ends itself
    Ref<SceneObject> m_rootAdditions;                       ///< the parent of what sequences add; without it they can add nothing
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
    /// The group fights and can't follow.
    void DisplayMeleeLock();
    /// Only for defenders in the plan editor, once the tutorial is done. Without a place it is the group's.
    void DisplayAIRange(bool p_enable, const std::optional<glm::vec3>& p_position = {});
    /// Points at the hero, or at the squad's order banner. It stays where it is while the squad moves.
    void DisplayTutoArrow(bool p_enable, bool p_focusOnBanner);

    // --- Additions, each under a key of its own ---
    /// Nothing happens when the key is taken.
    void AddSelection(const std::shared_ptr<SceneObject>& p_template, const std::string& p_key);
    void RemoveSelection(const std::string& p_key);
    void RemoveAllSelections();

    /// Shown on groups that are farther than this from the selected one.
    void UpdateImprovedChargeDisplay(float p_distance, const Color& p_color, const std::shared_ptr<SceneObject>& p_template);
    void RemoveImprovedChargeDisplay() { UpdateImprovedChargeDisplay(0, {}, nullptr); }

private:
    using Addition = std::pair<std::string, Ref<SceneObject>>;

    bool IsChargeTarget() const;
    bool IsFartherThan(float p_distance) const;
    /// Of the selected group's hero, with the context brought up to date; null for other groups and heroes without.
    std::shared_ptr<SequenceData> PrepareCharge(const std::shared_ptr<SquadGroup>& p_target);

    std::vector<Addition> _selectionAdditions; ///< in the order in which they were added
    Ref<SceneObject> _improvedChargeObject;
    Ref<SceneObject> _tutoArrow;
    std::shared_ptr<Dictionary> _context = std::make_shared<Dictionary>(); ///< of the charge; keeps what is not overwritten

    BOOST_DESCRIBE_CLASS(GroupSelection, (Component),
                         (m_root, m_aiSprite, m_targetRoot, m_targetRenderer, m_outerRenderer, m_targetFadeMaterialValue,
                          m_interactionDisabled, m_interactionDisabledText, m_rootAdditions),
                         (), ())
};
