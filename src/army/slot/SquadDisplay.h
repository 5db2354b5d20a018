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
    Ref<UnitDataDisplay> m_heroDisplay; ///< optional
    Ref<Text> m_troopInLine;            ///< the troops' icon and number; optional
    bool m_useSquadSelected = false;    ///< m_squad follows the squad in the editor
    std::shared_ptr<Squad> m_squad;

    void OnEnable() override;
    void HandleEvent(const SquadEditionEvent&) { UpdateDisplay(); }

    void SetSquad(const std::shared_ptr<Squad>& p_squad);
    /// Redraws itself from now on whenever a squad changes.
    void SubscribeEditionEvent();
    void UpdateDisplay();

private:
    bool _subscribe = false; ///< has subscribed already

    BOOST_DESCRIBE_CLASS(SquadDisplay, (Component), (m_heroDisplay, m_troopInLine, m_useSquadSelected), (), ())
};
