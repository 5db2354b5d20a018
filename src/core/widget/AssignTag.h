#pragma once
// Gives an object a tag, from a button or an animation event. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class AssignTag : public Component
{
public:
    Ref<SceneObject> m_gameObject;

    void SetTag(const std::string& p_tagName)
    {
        if (m_gameObject)
            m_gameObject->m_tag = p_tagName;
    }
    void RemoveTag() { SetTag("Untagged"); }

private:
    BOOST_DESCRIBE_CLASS(AssignTag, (Component), (m_gameObject, SetTag, RemoveTag), (), ())
};
