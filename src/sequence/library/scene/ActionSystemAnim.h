#pragma once
// Functions that set the parameters and states of an animator: the owner's, except in TriggerAnimGeneric. They do nothing without an
// animator, and all but EnableAnimator also while its object is inactive.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class ActionSystemAnim
{
public:
    static void TriggerAnim(Sequence& p_sequence, const std::string& p_triggerName);
    /// Takes the trigger's name from the context.
    static void TriggerAnimVariable(Sequence& p_sequence, const std::string& p_triggerVariable);
    /// Sets the trigger of the first animator on or below the first active object with this tag.
    static void TriggerAnimGeneric(const std::string& p_tag, const std::string& p_triggerName);
    static void SetBoolAnim(Sequence& p_sequence, const std::string& p_boolName, bool p_boolValue);
    static void SetIntAnim(Sequence& p_sequence, const std::string& p_intName, int p_intValue);
    /// Blends the float to p_floatValue in p_time seconds.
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
