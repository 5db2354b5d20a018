#pragma once
// Moves one effect as its step says: along an arc to each of its destinations, or straight on; bolts and tubes grow there.
// Each arrival finishes the step, with the one it has reached; after the last one the effect returns to its pool.
//
// FxSystem gives it to every effect and starts it anew each time the pooled object is used.
#include "engine/object/Component.h"
#include "engine/object/Value.h"
#include "presentation/effect/FxStep.h"

#include <vector>

class FxArcMesh;
class Sequence;

namespace Quorvel
{
class FxBehaviour : public Component
{
public:
    static constexpr float MINMOVE = 0.01f; ///< metres; nearer than this it has arrived

    void FixedUpdate() override;
    void OnDestroy() override;

    /// Source and destinations are objects or places.
    void Init(const std::shared_ptr<const FxStep>& p_fxData, const std::shared_ptr<Sequence>& p_sequence, const Value& p_source,
              const Value::List& p_destinations, FxParentMode p_parentMode);
    /// Whether it has still somewhere to go.
    bool HasDestination() const;

    /// What comes with the event of an effect that has reached somebody.
    static ParameterPtr Hit(const Value& p_element);

private:
    void FindStart();
    void FindDestinations();
    void FindMesh();
    /// The body it goes to next; null when that is a place, or gone.
    SceneObject* DestinationBody() const;
    Routine Move();
    void Fly(const glm::vec3& p_target);
    void Grow(const glm::vec3& p_target);
    void DestinationReached();
    void Clean();
    void ScheduleDestroy();

    std::shared_ptr<const FxStep> m_fxData;
    std::shared_ptr<Sequence> m_sequence;
    FxParentMode _parentMode = FxParentMode::World;
    Value _source;
    glm::vec3 _sourcePos{0};
    Value::List _destinations;
    std::vector<Ref<SceneObject>> _destinationsSlot; ///< of those that are bodies
    std::vector<glm::vec3> _destinationsPos;         ///< where they were at the start
    Ref<FxArcMesh> _mesh;                            ///< the lightning or the tube
    glm::vec3 _lastPos{0}, _moveVector{0};
    float _distance = 0, _bendHeight = 0;
    float _curveCurrentProgress = 0; ///< 0 to 1 on the way to a destination
    bool _cleaned = false;
    unsigned _uses = 0; ///< how often the pooled object was started

    BOOST_DESCRIBE_CLASS(FxBehaviour, (Component), (), (), ())
};
} // namespace Quorvel
