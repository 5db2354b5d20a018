#pragma once
// Windows and objects that lessons show and hide.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class SceneObject;
class Sequence;

class LessonObjectMethods
{
public:
    /// As a popup over those that are open.
    static void Instantiate(const std::shared_ptr<SceneObject>& p_template);
    /// Of the first object with the tag, which stays as it is itself.
    static void EnableSceneObjectChildren(const std::string& p_tag, bool p_enable);
    /// Of the sequence's own object. The last argument is not used.
    static void EnableChildren(Sequence& p_sequence, bool p_enable, bool p_onGroup);

private:
    BOOST_DESCRIBE_CLASS(LessonObjectMethods, (), (Instantiate, EnableSceneObjectChildren, EnableChildren), (), ())
};
