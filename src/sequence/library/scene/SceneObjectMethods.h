#pragma once
// Functions that make, place and destroy scene objects. The context only refers to them: a destroyed one reads as None. Rotations are kept
// as the four numbers of a quaternion, x first. Delays are scaled seconds.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class SceneObject;
class Sequence;
class SequenceData;

class SceneObjectMethods
{
public:
    // --- Making ---
    /// Places a copy of the template, in local coordinates if it gets a parent. All keys may be empty. Without p_positionKey, the position
    /// is (0, 0, 0). Without p_rotationKey, the template's rotation stays, but is reset below a parent.
    static void InstantiateTemplate(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_positionKey,
                                    const std::string& p_rotationKey, const std::string& p_childOf, const std::string& p_saveKey);
    /// The same with a scene object of the context as template.
    static void InstantiateTemplateVariable(Sequence& p_sequence, const std::string& p_templateVariable, const std::string& p_positionKey,
                                            const std::string& p_rotationKey, const std::string& p_childOf, const std::string& p_saveKey);
    /// Places a copy of the template at the anchored position under p_pos, and plays the sequence on it with the same context.
    static void InstantiateUI(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_pos,
                              const std::shared_ptr<SequenceData>& p_sequenceData);
    /// Makes a NavMeshPathFollower. Its path is one position or a list. p_sequenceFollower runs on it, and gets the context's entry
    /// p_copyContextValue.
    static void CreateNavMeshPathFollower(Sequence& p_sequence, const std::string& p_pathKey, float p_speed, bool p_agentUpdateRotation,
                                          const std::string& p_saveObjectKey, float p_notifyDistanceProgress,
                                          const std::string& p_notifyProgress, const std::string& p_notifyAtEnd,
                                          const std::string& p_notifyObject, const std::shared_ptr<SequenceData>& p_sequenceFollower,
                                          const std::string& p_copyContextValue);

    /// Saves the position, rotation and scale that a scene object or component has in the world. Empty keys are skipped.
    static void GetObjectTransformInfo(Sequence& p_sequence, const std::string& p_objectKey, const std::string& p_savePositionKey,
                                       const std::string& p_saveRotationKey, const std::string& p_saveScaleKey);

    // --- Destroying ---
    /// Destroys the owner's scene object.
    static void DestroyAgent(Sequence& p_sequence, float p_delay);
    /// Destroys the first active object of this name.
    static void DestroySceneObject(const std::string& p_sceneObjectName, float p_delay);
    /// Destroys the scene objects and components of a list in the context. The objects of these components stay.
    static void DestroyGroupSceneObject(Sequence& p_sequence, const std::string& p_groupName, float p_delay);
    /// The same for a list in the agent's context.
    static void DestroyGroupSceneObjectFromAgentContext(Sequence& p_sequence, const std::string& p_groupName, float p_delay);
    /// Destroys a scene object of the context, or all those of a list.
    static void DestroyContextSceneObject(Sequence& p_sequence, const std::string& p_sceneObjectKey, float p_delay);

private:
    BOOST_DESCRIBE_CLASS(SceneObjectMethods, (),
                         (InstantiateTemplate, InstantiateTemplateVariable, InstantiateUI, CreateNavMeshPathFollower,
                          GetObjectTransformInfo, DestroyAgent, DestroySceneObject, DestroyGroupSceneObject,
                          DestroyGroupSceneObjectFromAgentContext, DestroyContextSceneObject),
                         (), ())
};
