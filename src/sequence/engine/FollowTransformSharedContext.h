#pragma once
// Moves its object in each frame to an object that a sequence has saved in a shared context. Waits while there is none.
// Kept for content: no scene, template or code uses it yet.
#include "army/TeamPlayer.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "sequence/engine/SharedContext.h"

#include <string>
#include <vector>

class SequencePlayer;

class FollowTransformSharedContext : public Component,
                                     public Hears<FollowTransformSharedContext, SharedContextUpdateEvent>
{
public:
    std::string m_sharedContext;
    std::vector<std::string> m_transformKey; ///< keys of the shared context; the first with a living object counts
    TeamPlayer m_team{};                     ///< the "team" in the context of m_sequencePlayer
    Ref<SequencePlayer> m_sequencePlayer;    ///< triggered at the start; may be null

    void Start() override;
    void Update() override;
    void HandleEvent(const SharedContextUpdateEvent& p_event);

private:
    void FindTarget();

    Ref<SceneObject> _target;

    BOOST_DESCRIBE_CLASS(FollowTransformSharedContext, (Component), (m_sharedContext, m_transformKey, m_team, m_sequencePlayer), (), ())
};
