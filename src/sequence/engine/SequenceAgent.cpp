/*
 * Keeps the sequences of one owner, at most one for each asset, and passes events and frame
 * updates on to them. A sequence that wants updates waits in _sequencesToUpdateAdd until
 * TriggerUpdate moves it to _sequencesToUpdate. Steps can start and stop sequences while an event
 * runs, so the loops walk copies of the lists.
 */
#include "sequence/engine/SequenceAgent.h"

#include "engine/object/Clock.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>

void SequenceAgent::AddSequence(const std::shared_ptr<SequenceData>& p_sequence, const std::shared_ptr<Dictionary>& p_context)
{
    const auto running =
        std::ranges::find(_sequencesCurrent, &p_sequence->m_actions, [](const auto& p_each) { return p_each->m_template.get(); });
    if (running != _sequencesCurrent.end())
    {
        // Start may change the list and invalidate the iterator, so the pointer is copied first.
        const auto sequence = *running;
        // Only this context is replaced: the permanent one, the update timer and the places in the
        // lists stay.
        sequence->m_context = p_context;
        sequence->Start();
        return;
    }
    // The template pointer points at m_actions but shares ownership of the whole asset, which so
    // lives at least as long as the sequence.
    const auto sequence = std::make_shared<Sequence>(Share(*this), std::shared_ptr<const ActionData>(p_sequence, &p_sequence->m_actions),
                                                     p_context, p_sequence->Name());
    _sequencesCurrent.push_back(sequence);
    sequence->Start();
    // A step of "OnStart" may have stopped the sequence already. Queued now, it would stay in the
    // update lists after its removal.
    if (!p_sequence->m_actions.m_onUpdateEnabled || sequence->m_finished)
        return;
    sequence->OnUpdateTimer = p_sequence->m_onUpdateDelay;
    _sequencesToUpdateAdd.push_back(sequence);
}

void SequenceAgent::RemoveSequence(const SequenceData& p_sequence)
{
    const auto stops = [&](const std::shared_ptr<Sequence>& p_each)
    {
        const bool isIt = p_each->m_template.get() == &p_sequence.m_actions;
        // Erasing alone isn't enough, as a running event or a copied list may still hold the
        // sequence: the flag makes it ignore what follows.
        p_each->m_finished = p_each->m_finished || isIt;
        return isIt;
    };
    std::erase_if(_sequencesToUpdate, stops);
    std::erase_if(_sequencesToUpdateAdd, stops);
    std::erase_if(_sequencesCurrent, stops);
}

void SequenceAgent::TriggerEvent(std::string_view p_event)
{
    const auto kept = Share(*this);
    for (const auto& sequence : std::vector(_sequencesCurrent))
        sequence->HandleEvent(p_event);
}

void SequenceAgent::TriggerUpdate()
{
    // Summed frame times have rounding errors: a sum that equals the period must not count as longer.
    constexpr float kTolerance = 5e-6f;
    if (!_sequencesToUpdate.empty())
        for (const auto& sequence : std::vector(_sequencesToUpdate))
        {
            sequence->_updateTime += Clock::Current().DeltaTime();
            if (sequence->_updateTime <= sequence->OnUpdateTimer + (sequence->OnUpdateTimer > 0 ? kTolerance : 0))
                continue;
            // The excess counts towards the next period: with a period of 0.5 and a sum of 0.52,
            // 0.02 remains. A long frame still raises one event only.
            sequence->_updateTime -= sequence->OnUpdateTimer;
            sequence->HandleEvent(SequenceSystem::EventOnUpdate);
        }
    // Joining after the loop means that a new sequence first counts time in the next call.
    _sequencesToUpdate.insert(_sequencesToUpdate.end(), _sequencesToUpdateAdd.begin(), _sequencesToUpdateAdd.end());
    _sequencesToUpdateAdd.clear();
}
