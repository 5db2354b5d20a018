/*
 * Looks for a target at the start, on each update of its shared context, and in each frame without
 * one.
 */
#include "sequence/engine/FollowTransformSharedContext.h"

#include "sequence/engine/Script.h"
#include "sequence/engine/SequencePlayer.h"

void FollowTransformSharedContext::Start()
{
    NotificationSystem::Subscribe(this);
    FindTarget();
    if (!m_sequencePlayer)
        return;
    // Set before Trigger, so that the sequence's first steps can already read it.
    m_sequencePlayer->AddInContext("team", Script::Enumerator(m_team));
    m_sequencePlayer->Trigger();
}

void FollowTransformSharedContext::Update()
{
    if (_target)
        Owner().SetPosition(_target->Position());
    else
        FindTarget();
}

void FollowTransformSharedContext::HandleEvent(const SharedContextUpdateEvent& p_event)
{
    if (p_event.m_contextName == m_sharedContext)
        FindTarget();
}

void FollowTransformSharedContext::FindTarget()
{
    const auto context = SharedContext::GetContext(m_sharedContext);
    // When no key leads to a living object, the previous target stays.
    for (const std::string& key : m_transformKey)
        if (const Value* const value = context->Find(key))
            if (const auto object = value->As<SceneObject>())
            {
                _target = object;
                return;
            }
}
