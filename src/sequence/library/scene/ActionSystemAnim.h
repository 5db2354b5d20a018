#pragma once
// What sequences do with animation: their owner's state machine gets its parameters and states. Nothing happens when the
// owner has none, or when it is asleep.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class ActionSystemAnim
{
public:
    static void TriggerAnim(Sequence& p_sequence, const std::string& p_triggerName);
    /// The trigger's name stands in the context.
    static void TriggerAnimVariable(Sequence& p_sequence, const std::string& p_triggerVariable);
    /// On the first object of the scene with this tag.
    static void TriggerAnimGeneric(const std::string& p_tag, const std::string& p_triggerName);
    static void SetBoolAnim(Sequence& p_sequence, const std::string& p_boolName, bool p_boolValue);
    static void SetIntAnim(Sequence& p_sequence, const std::string& p_intName, int p_intValue);
    /// Little by little, in so many seconds.
    static void SetFloatAnim(Sequence& p_sequence, const std::string& p_floatName, float p_floatValue, float p_time);
    static void SetLayerWeight(Sequence& p_sequence, int p_layer, float p_weight);
    static void CrossFade(Sequence& p_sequence, const std::string& p_state, float p_time);
    static void EnableAnimator(Sequence& p_sequence, bool p_enable);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemAnim, (),
                         (TriggerAnim, TriggerAnimVariable, TriggerAnimGeneric, SetBoolAnim, SetIntAnim, SetFloatAnim, SetLayerWeight,
                          CrossFade, EnableAnimator),
                         (), ())
};
