#pragma once
// Functions that play sounds: named events, music, and the voices of units.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;
class Unit;

class ActionSystemSound
{
public:
    /// Plays the sound equally loud everywhere.
    static void PlayEvent(const std::string& p_event);
    /// Starts the music, unless it was the last one started. p_force: posts its event even then.
    static void PlayMusic(const std::string& p_music, bool p_force);
    /// Plays the sound at the owner's position. p_eventOnDestroy is ignored.
    static void PlayEventOnSceneObject(Sequence& p_sequence, const std::string& p_event, const std::string& p_eventOnDestroy);
    // These play a voice of the owner, if it is a unit.
    static void PlayEventUnitDeath(Sequence& p_sequence);
    static void PlayEventUnitAttackClose(Sequence& p_sequence);
    static void PlayEventUnitSelection(Sequence& p_sequence);

    /// Does nothing without a unit, its scene object or an event.
    static void PlayUnitEvent(const Unit* p_unit, const std::string& p_event);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemSound, (),
                         (PlayEvent, PlayMusic, PlayEventOnSceneObject, PlayEventUnitDeath, PlayEventUnitAttackClose,
                          PlayEventUnitSelection),
                         (), ())
};
