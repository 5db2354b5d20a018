/*
 * Steps that post sound events through AudioGlobalEmitter. General sounds and music go there
 * directly, while the voices take their event name from the unit's data and are posted on the
 * unit's transform. The voice steps share one path: PlayVoice finds the unit and its data, and
 * PlayUnitEvent does the last checks.
 */
#include "sequence/library/scene/ActionSystemSound.h"

#include "army/UnitData.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"

namespace
{
// p_event is a pointer to a member of UnitData, so each voice step only names the field to play.
// An owner that is no unit, or has no data, stays silent.
void PlayVoice(const Sequence& p_sequence, std::string UnitData::*p_event)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    if (unit && unit->m_unitData)
        ActionSystemSound::PlayUnitEvent(unit.get(), (*unit->m_unitData).*p_event);
}
} // namespace

void ActionSystemSound::PlayEvent(const std::string& p_event)
{
    AudioGlobalEmitter::PostEvent(p_event);
}

void ActionSystemSound::PlayMusic(const std::string& p_music, bool p_force)
{
    AudioGlobalEmitter::SetMusic(p_music, p_force);
}

void ActionSystemSound::PlayEventOnSceneObject(Sequence& p_sequence, const std::string& p_event, const std::string& p_eventOnDestroy)
{
    if (const auto agent = p_sequence.Agent())
        AudioGlobalEmitter::PostEvent(p_event, agent->m_transform.Get(), p_eventOnDestroy);
}

void ActionSystemSound::PlayEventUnitDeath(Sequence& p_sequence)
{
    PlayVoice(p_sequence, &UnitData::m_soundDeath);
}

void ActionSystemSound::PlayEventUnitAttackClose(Sequence& p_sequence)
{
    PlayVoice(p_sequence, &UnitData::m_soundAttackClose);
}

void ActionSystemSound::PlayEventUnitSelection(Sequence& p_sequence)
{
    PlayVoice(p_sequence, &UnitData::m_soundSelection);
}

void ActionSystemSound::PlayUnitEvent(const Unit* p_unit, const std::string& p_event)
{
    // An empty name means that the unit has no such voice.
    if (p_unit && !p_event.empty())
        AudioGlobalEmitter::PostEvent(p_event, p_unit->m_transform.Get());
}
