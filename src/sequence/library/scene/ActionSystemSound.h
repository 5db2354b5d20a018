#pragma once
// What sequences let be heard: named sound events, music, and the voices of units.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;
class Unit;

class ActionSystemSound
{
public:
    /// Everywhere.
    static void PlayEvent(const std::string& p_event);
    /// What plays already goes on, unless it is forced to begin anew.
    static void PlayMusic(const std::string& p_music, bool p_force);
    /// From where the owner stands.
    static void PlayEventOnSceneObject(Sequence& p_sequence, const std::string& p_event, const std::string& p_eventOnDestroy);
    // The owner's voice, when it is a unit.
    static void PlayEventUnitDeath(Sequence& p_sequence);
    static void PlayEventUnitAttackClose(Sequence& p_sequence);
    static void PlayEventUnitSelection(Sequence& p_sequence);

    /// Nothing without a unit, a place where it stands, or an event.
    static void PlayUnitEvent(const Unit* p_unit, const std::string& p_event);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemSound, (),
                         (PlayEvent, PlayMusic, PlayEventOnSceneObject, PlayEventUnitDeath, PlayEventUnitAttackClose,
                          PlayEventUnitSelection),
                         (), ())
};
