#pragma once
// The common part of the tokens of all heroes' skills. In plan editing the player selects a token and drags it to where it shall act; in a
// battle it waits for its moment, and then plays the skill's sequence.
//
// A hero's sequence adds tokens when the hero joins a squad; their stored texts ("1_Meteor_(4.0, 0.0, 3.5)_25") restore what the player has
// set. A token whose Bind or Load throws stays in its squad as plain data, without a scene object.
#include "army/Squad.h"
#include "battle/deployment/DeployPosition.h"
#include "battle/skill/ISquadBonus.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/SceneObject.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"
#include "presentation/input/HeroObjectSelection.h"

#include <glm/vec3.hpp>
#include <optional>
#include <string_view>

/// The type, look and sounds of a kind of token.
struct SquadBonusKind
{
    BonusType m_type;
    const char* m_template;
    const char* m_icon = ""; ///< name in the sprite collection
    const char* m_soundSelect = "";
    const char* m_soundUnselect = "";
};

class SquadBonus : public ISquadBonus,
                   public Hears<SquadBonus, SquadSelectionEvent, OrderSelectionEvent, HeroObjectSelectionEvent, DeployPositionUpdateEvent>
{
public:
    Ref<Squad> m_squad;
    const int m_id; ///< within its squad
    Ref<SceneObject> m_sceneObject;
    const std::shared_ptr<DeployPosition> m_deployPosition = std::make_shared<DeployPosition>(); ///< its place while it isn't snapped

    /// The token that is selected in the plan editor; null when none is.
    static std::shared_ptr<SquadBonus> Selected() { return _selectedSquadBonus.Lock(); }
    static void SetSelected(const std::shared_ptr<SquadBonus>& p_bonus);

    int ID() const override { return m_id; }
    BonusType GetBonusType() const override { return _kind.m_type; }
    std::shared_ptr<Sprite> GetBonusIcon() const override;
    int GetTimeMin() const override { return 0; }
    int GetTimeMax() const override { return 0; }
    std::string GetSoundSelect() const override { return _kind.m_soundSelect; }
    std::string GetSoundUnselect() const override { return _kind.m_soundUnselect; }
    std::string JSON() const override;

    /// Ties the token to its squad and restores it from its stored text. Without one it stands in front of the squad, beside the squad's
    /// earlier tokens; if it is new in the plan editor, also before or beside those that another squad has left there. A malformed position
    /// becomes (0, 0, 0); other malformed fields throw std::invalid_argument.
    void Bind(const std::shared_ptr<Squad>& p_squad) override;
    /// Creates its scene object. Throws when there is no template.
    void Load() override;
    void Unload() override;

    void HandleEvent(const SquadSelectionEvent&) { OnSquadSelection(); }
    void HandleEvent(const OrderSelectionEvent&) { OnSquadSelection(); }
    void HandleEvent(const HeroObjectSelectionEvent& p_event) { OnObjectSelection(p_event.m_sceneObject); }
    void HandleEvent(const DeployPositionUpdateEvent& p_event);

protected:
    SquadBonus(const SquadBonusKind& p_kind, int p_id) : m_id(p_id), _kind(p_kind) {}

    // --- The fourth field of its text, for kinds that have one ---
    virtual bool SuitsFields(std::size_t p_count) const { return p_count == 3; }
    virtual std::optional<int> Detail() const { return {}; }
    virtual void SetDetail(int) {}

    /// Highlights the token and shows its time while its squad or the squad's order is selected.
    virtual void OnSquadSelection();
    virtual void OnObjectSelection(const Ref<SceneObject>& p_object);
    void DisplayTimer(bool p_enable) const;
    /// Plays a sound at the token; does nothing without an event or an object.
    void PostSound(const std::string& p_event) const;

    /// The component of its object; null when there is none.
    template <class T>
    T* Part() const
    {
        return m_sceneObject ? m_sceneObject->GetComponent<T>() : nullptr;
    }

private:
    void Unselect();
    /// Whether it is new in the plan editor, and would hide another token.
    bool CoversAnother() const;
    void ReadStoredText(const Squad& p_squad);

    static inline Ref<SquadBonus> _selectedSquadBonus;

    const SquadBonusKind& _kind;
};
