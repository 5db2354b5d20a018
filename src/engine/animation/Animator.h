#pragma once
// Runs a controller's state machine on an object. The clips move the parts of the first model at or below the object, the object itself and
// those below it, change their components' fields, and call operations of the object's own components.
//
// Animators step in the Animation phase, even if they aren't drawn: first all poses, then all events. An Animator controls everything that
// any clip of its controller moves; what the present state doesn't move keeps its first value. A disabled Animator keeps its state. An
// enabled one restarts when its object is switched off. Unknown names have no effect: models differ.
#include "engine/animation/AnimatorController.h"
#include "engine/object/Component.h"

#include <functional>
#include <span>

class Model;
class ModelRenderer;
struct Field;

class Animator : public Component
{
public:
    std::shared_ptr<AnimatorController> m_controller; ///< after Awake, change it with SetController
    float m_speed = 1;
    /// Called for every event, after the components' operations.
    std::function<void(const AnimationEvent& p_event)> m_onEvent;

    /// Starts another state machine. Parameters that the old one has, too, keep their values. Does nothing for the present controller.
    void SetController(std::shared_ptr<AnimatorController> p_controller);
    /// Whether it has a controller and its object is active.
    bool IsInitialized() const { return _bound && Owner().IsActive(); }

    bool HasParameter(AnimationId p_name) const { return _bound && _bound->FindParameter(p_name) >= 0; }
    void SetTrigger(AnimationId p_name) { Set(p_name, 1); }
    void ResetTrigger(AnimationId p_name) { Set(p_name, 0); }
    void SetBool(AnimationId p_name, bool p_value) { Set(p_name, p_value); }
    void SetInteger(AnimationId p_name, int p_value) { Set(p_name, p_value); }
    void SetFloat(AnimationId p_name, float p_value) { Set(p_name, p_value); }
    bool GetBool(AnimationId p_name) const { return Get(p_name) != 0; }
    int GetInteger(AnimationId p_name) const { return static_cast<int>(Get(p_name)); }
    float GetFloat(AnimationId p_name) const { return static_cast<float>(Get(p_name)); }

    /// Goes to the beginning of a state in the given layer (-1: the first that has it).
    void Play(AnimationId p_state, int p_layer = -1) { CrossFade(p_state, 0, p_layer); }
    void CrossFade(AnimationId p_state, float p_duration, int p_layer = -1);
    /// Goes back to the first states and the parameters' first values.
    void Restart();

    int LayerCount() const { return static_cast<int>(_layers.size()); }
    void SetLayerWeight(int p_layer, float p_weight); ///< no effect on the first layer, whose weight is 1
    /// The state that the layer is in, or fading to; empty when there is no such layer.
    const std::string& CurrentState(int p_layer = 0) const;
    /// Progress in lengths of the present state's clip: 0.5 is its middle. It goes on after 1, even if the clip doesn't loop.
    float NormalizedTime(int p_layer = 0) const;

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    /// One frame of all running Animators. The Animation phase calls it.
    static void StepAll();

private:
    /// What a target of the controller refers to.
    struct Channel
    {
        AnimationTarget::Kind m_kind = AnimationTarget::Kind::Field;
        int m_part = -1; ///< index in the model; -1 when it has no such part
        Ref<SceneObject> m_object;
        Ref<Component> m_component;
        const Field* m_field = nullptr;
        Value::Kind m_valueKind = Value::Kind::None;
    };
    struct Layer
    {
        float m_weight = 1;
        std::size_t m_state = 0;
        double m_time = 0; ///< see NormalizedTime
        float m_fadeTime = 0, m_fadeLength = 0;
        std::vector<std::pair<std::size_t, glm::vec4>> m_fadeFrom; ///< channels and their values when the fade began
    };

    void Set(AnimationId p_name, double p_value);
    double Get(AnimationId p_name) const;
    const AnimatorState& StateOf(std::size_t p_layer) const { return _bound->m_layers[p_layer].m_states[_layers[p_layer].m_state]; }

    void Bind(std::shared_ptr<AnimatorController> p_controller);
    void Leave(std::size_t p_layer);
    void Enter(std::size_t p_layer, std::size_t p_state, float p_fade);
    bool TakeTransition(std::size_t p_layer, std::span<const AnimatorTransition> p_transitions, double p_before, bool p_fromAny);

    void Step(float p_seconds);
    void Advance(std::size_t p_layer, float p_seconds);
    void NoteEvents(const AnimatorState& p_state, double p_from, double p_to);
    void Send(const AnimationEvent& p_event);
    void RunDue();

    void FindChannels();
    void FindParts();
    Channel FindChannel(const AnimationTarget& p_target, glm::vec4& p_rest) const;
    void MakePose();
    void Show();
    static void Place(SceneObject& p_object, AnimationTarget::Kind p_kind, const glm::vec3& p_value);

    std::shared_ptr<AnimatorController> _bound; ///< the controller in use
    Ref<ModelRenderer> _renderer;
    std::shared_ptr<Model> _model; ///< the model in which the parts were looked up
    bool _movesParts = false;
    std::vector<Channel> _channels; ///< for each target of the controller; found in the first step
    std::vector<glm::vec4> _rest;   ///< the channels' values before any clip
    std::vector<glm::vec4> _values; ///< the channels' present values
    std::vector<double> _parameters;
    std::vector<std::size_t> _used; ///< triggers that made a transition in this step
    std::vector<Layer> _layers;
    std::vector<std::function<void()>> _due; ///< calls of events and state behaviours that haven't run yet
    bool _listed = false;                    ///< whether it is in theRunning

    BOOST_DESCRIBE_CLASS(Animator, (Component),
                         (m_controller, m_speed, SetTrigger, ResetTrigger, SetBool, SetInteger, SetFloat, Play, CrossFade, Restart), (), ())
};
