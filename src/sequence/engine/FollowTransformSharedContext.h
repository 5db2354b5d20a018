#pragma once
// Stands where an object stands that some sequence has put into a shared context; waits for it as long as there is none.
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
    std::vector<std::string> m_transformKey; ///< the first of them that names a living object counts
    TeamPlayer m_team{};                     ///< the "team" of
    Ref<SequencePlayer> m_sequencePlayer;    ///< a player to trigger at the start; may be none

    void Start() override;
    void Update() override;
    void HandleEvent(const SharedContextUpdateEvent& p_event);

private:
    void FindTarget();

    Ref<SceneObject> _target;

    BOOST_DESCRIBE_CLASS(FollowTransformSharedContext, (Component), (m_sharedContext, m_transformKey, m_team, m_sequencePlayer), (), ())
};
