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
    /// Opens the template as a popup, over those that are open.
    static void Instantiate(const std::shared_ptr<SceneObject>& p_template);
    /// Shows or hides the children of the first object with this tag. The object itself stays as it is.
    static void EnableSceneObjectChildren(const std::string& p_tag, bool p_enable);
    /// The same for the children of the owner's object. p_onGroup is ignored.
    static void EnableChildren(Sequence& p_sequence, bool p_enable, bool p_onGroup);

private:
    BOOST_DESCRIBE_CLASS(LessonObjectMethods, (), (Instantiate, EnableSceneObjectChildren, EnableChildren), (), ())
};
