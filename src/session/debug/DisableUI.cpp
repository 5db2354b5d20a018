#include "session/debug/DisableUI.h"

#include "engine/input/Input.h"

void DisableUI::Update()
{
    if (!Input::KeyDown(Key::Space))
        return;
    for (const Ref<SceneObject>& object : Objects)
        if (object)
            object->SetActive(!object->IsActiveSelf());
}
