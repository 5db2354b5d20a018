/*
 * Opens popups, and switches the direct children of an object on or off through one shared helper
 * that accepts a null parent.
 */
#include "sequence/library/tutorial/LessonObjectMethods.h"

#include "engine/object/World.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/Script.h"

namespace
{
void ShowChildren(const SceneObject* p_parent, bool p_enable)
{
    // Loops over a copy of the list, so that the iteration stays valid if SetActive leads to
    // children being added or removed.
    if (p_parent)
        for (const std::shared_ptr<SceneObject>& child : std::vector(p_parent->Children()))
            child->SetActive(p_enable);
}
} // namespace

void LessonObjectMethods::Instantiate(const std::shared_ptr<SceneObject>& p_template)
{
    PopupSystem::CreateAndShowPopup(p_template, BlurMode::Normal, false, false);
}

void LessonObjectMethods::EnableSceneObjectChildren(const std::string& p_tag, bool p_enable)
{
    ShowChildren(World::Current().FindWithTag(p_tag), p_enable);
}

void LessonObjectMethods::EnableChildren(Sequence& p_sequence, bool p_enable, bool)
{
    ShowChildren(Script::OwnerPlace(p_sequence), p_enable);
}
