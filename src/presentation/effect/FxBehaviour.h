#pragma once
// Moves one effect as its FxStep says: along an arc to its destination, or straight on without arriving. Bolts and tubes grow to their
// destination. Each arrival finishes the step with the target that was reached. An effect with FXAutoDestroy returns to its pool
// when no arrival is left to wait for.
//
// FxSystem adds it to every effect, and calls Init for each use of the pooled object.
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
    static constexpr float MINMOVE = 0.01f; ///< metres; at a smaller distance the effect has arrived

    void FixedUpdate() override;
    void OnDestroy() override;

    /// Source and destinations are objects or places.
    void Init(const std::shared_ptr<const FxStep>& p_fxData, const std::shared_ptr<Sequence>& p_sequence, const Value& p_source,
              const Value::List& p_destinations, FxParentMode p_parentMode);
    /// Whether a destination is left; always true with m_moveThrough.
    bool HasDestination() const;

    /// The parameters of the event when an effect has reached p_element.
    static ParameterPtr Hit(const Value& p_element);

private:
    void FindStart();
    void FindDestinations();
    void FindMesh();
    /// The body of the next destination; null when it has none.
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
    std::vector<Ref<SceneObject>> _destinationsSlot; ///< bodies or slots of the destinations that have one
    std::vector<glm::vec3> _destinationsPos;         ///< positions at the start
    Ref<FxArcMesh> _mesh;                            ///< the lightning or the tube
    glm::vec3 _lastPos{0}, _moveVector{0};
    float _distance = 0, _bendHeight = 0;
    float _curveCurrentProgress = 0; ///< 0 to 1 on the path to a destination
    bool _cleaned = false;
    unsigned _uses = 0; ///< how often the pooled object was started

    BOOST_DESCRIBE_CLASS(FxBehaviour, (Component), (), (), ())
};
} // namespace Quorvel
