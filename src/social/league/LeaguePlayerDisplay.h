#pragma once
// The other players of the league, each in a slot. The campaign unlocks their details.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

class LeaguePlayerDisplay : public Component,
                            public Hears<LeaguePlayerDisplay, LeagueUpdateEvent>
{
public:
    Ref<SceneObject> m_slots;            ///< parent of the slots; at most 19 are used
    std::shared_ptr<SceneObject> m_cell; ///< template with a LeagueEntryDisplay
    bool m_displayUser = false;          ///< also shows the player

    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&) { UpdateDisplay(); }

    void UpdateDisplay();
    void CleanSlots();
    void CleanSlot(SceneObject& p_slot);

private:
    BOOST_DESCRIBE_CLASS(LeaguePlayerDisplay, (Component), (m_slots, m_cell, m_displayUser), (), ())
};
