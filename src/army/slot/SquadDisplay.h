#pragma once
// One squad in a list: its hero's card, its troops and their number. Can also follow the squad in the editor.
#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class Text;
class UnitDataDisplay;

class SquadDisplay : public Component,
                     public Hears<SquadDisplay, SquadEditionEvent>
{
public:
    // Both may be absent.
    Ref<UnitDataDisplay> m_heroDisplay;
    Ref<Text> m_troopInLine;         ///< a text with icons
    bool m_useSquadSelected = false; ///< always the squad in the editor
    std::shared_ptr<Squad> m_squad;  ///< shown now

    void OnEnable() override;
    void HandleEvent(const SquadEditionEvent&) { UpdateDisplay(); }

    void SetSquad(const std::shared_ptr<Squad>& p_squad);
    /// From now on it is always up to date.
    void SubscribeEditionEvent();
    void UpdateDisplay();

private:
    bool _subscribe = false; ///< done

    BOOST_DESCRIBE_CLASS(SquadDisplay, (Component), (m_heroDisplay, m_troopInLine, m_useSquadSelected), (), ())
};
