#pragma once
// Scene objects that sequences make, place and destroy. The context only links to them: one that has gone reads as none.
// Rotations are kept as the four numbers of a quaternion, x first. Delays are scaled seconds.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class SceneObject;
class Sequence;
class SequenceData;

class SceneObjectMethods
{
public:
    // --- Making. The keys of the context may be empty. ---
    /// Below a parent the position is a local one. Without a rotation the template's own stays, below a parent none.
    static void InstantiateTemplate(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_positionKey,
                                    const std::string& p_rotationKey, const std::string& p_childOf, const std::string& p_saveKey);
    /// Copies the scene object in the context.
    static void InstantiateTemplateVariable(Sequence& p_sequence, const std::string& p_templateVariable, const std::string& p_positionKey,
                                            const std::string& p_rotationKey, const std::string& p_childOf, const std::string& p_saveKey);
    /// At a point of the screen. The sequence runs on it, with this one's own context.
    static void InstantiateUI(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_pos,
                              const std::shared_ptr<SequenceData>& p_sequenceData);
    /// See NavMeshPathFollower. The path is one position or a list; the follower's own sequence gets one value of this context.
    static void CreateNavMeshPathFollower(Sequence& p_sequence, const std::string& p_pathKey, float p_speed, bool p_agentUpdateRotation,
                                          const std::string& p_saveObjectKey, float p_notifyDistanceProgress,
                                          const std::string& p_notifyProgress, const std::string& p_notifyAtEnd,
                                          const std::string& p_notifyObject, const std::shared_ptr<SequenceData>& p_sequenceFollower,
                                          const std::string& p_copyContextValue);

    /// Where a scene object or component stands in the world, under those keys that are not empty.
    static void GetObjectTransformInfo(Sequence& p_sequence, const std::string& p_objectKey, const std::string& p_savePositionKey,
                                       const std::string& p_saveRotationKey, const std::string& p_saveScaleKey);

    // --- Destroying ---
    /// The owner's object.
    static void DestroyAgent(Sequence& p_sequence, float p_delay);
    /// The first active one of this name.
    static void DestroySceneObject(const std::string& p_sceneObjectName, float p_delay);
    /// A list of the context, or
    static void DestroyGroupSceneObject(Sequence& p_sequence, const std::string& p_groupName, float p_delay);
    /// one of the agent's. Of components in it only they go, not their objects.
    static void DestroyGroupSceneObjectFromAgentContext(Sequence& p_sequence, const std::string& p_groupName, float p_delay);
    /// One, or a list in which anything else is left alone.
    static void DestroyContextSceneObject(Sequence& p_sequence, const std::string& p_sceneObjectKey, float p_delay);

private:
    BOOST_DESCRIBE_CLASS(SceneObjectMethods, (),
                         (InstantiateTemplate, InstantiateTemplateVariable, InstantiateUI, CreateNavMeshPathFollower,
                          GetObjectTransformInfo, DestroyAgent, DestroySceneObject, DestroyGroupSceneObject,
                          DestroyGroupSceneObjectFromAgentContext, DestroyContextSceneObject),
                         (), ())
};
