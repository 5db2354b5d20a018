/*
 * Flips each listed object by its own state when space is pressed, so a list of shown and hidden
 * objects swaps them. Empty references are skipped.
 */
#include "session/debug/DisableUI.h"

#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/widget/InputField.h"

void DisableUI::Update()
{
    const SceneObject* const selected = EventSystem::Selected();
    if (!Input::KeyDown(Key::Space) || (selected && selected->GetComponent<InputField>()))
        return; // a space typed into a field hides nothing
    for (const Ref<SceneObject>& object : Objects)
        if (object)
            object->SetActive(!object->IsActiveSelf());
}
