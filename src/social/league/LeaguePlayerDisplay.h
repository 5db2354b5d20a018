#pragma once
// The other players of the league, each in a slot of his own. The campaign opens their details one after the other.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

class LeaguePlayerDisplay : public Component,
                            public Hears<LeaguePlayerDisplay, LeagueUpdateEvent>
{
public:
    Ref<SceneObject> m_slots;            ///< whose children are the slots, up to 19
    std::shared_ptr<SceneObject> m_cell; ///< with a LeagueEntryDisplay
    bool m_displayUser = false;          ///< the player is one of them

    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&) { UpdateDisplay(); }

    void UpdateDisplay();
    void CleanSlots();
    void CleanSlot(SceneObject& p_slot);

private:
    BOOST_DESCRIBE_CLASS(LeaguePlayerDisplay, (Component), (m_slots, m_cell, m_displayUser), (), ())
};
