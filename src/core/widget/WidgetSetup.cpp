/*
 * Hands the widget classes of this folder to the engine's type registration, one RegisterType call
 * for each class. The function takes no input and keeps no state of its own.
 */
#include "core/widget/WidgetSetup.h"

#include "core/widget/AssignTag.h"
#include "core/widget/AutoIncrementText.h"
#include "core/widget/ButtonColorHelper.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "core/widget/CancelTrigger.h"
#include "core/widget/CustomInputField.h"
#include "core/widget/DeactivateObjects.h"
#include "core/widget/DestroyAfterDelay.h"
#include "core/widget/EditorMarks.h"
#include "core/widget/EventThreshold.h"
#include "core/widget/KeyboardLift.h"
#include "core/widget/MoveToTarget.h"
#include "core/widget/NumberAnimation.h"
#include "core/widget/TextLifeTime.h"
#include "core/widget/WaitingText.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"

void RegisterWidgetTypes()
{
    // The class is a template argument, so a new widget needs both its header above and a line
    // here. Without the line, this function leaves it unregistered.
    RegisterType<AssignTag>();
    RegisterType<AutoIncrementText>();
    RegisterType<ButtonColorHelper>();
    RegisterType<ButtonSpriteHelper>();
    RegisterType<CancelTrigger>();
    RegisterType<CustomInputField>();
    RegisterType<DeactivateObjects>();
    RegisterType<DestroyAfterDelay>();
    RegisterType<EventThreshold>();
    RegisterType<KeyboardLift>();
    RegisterType<MoveToTarget>();
    RegisterType<NumberAnimation>();
    // No include above is named after SphericGizmo or ToggleVisibility. Their declarations come in
    // through headers with other names.
    RegisterType<SphericGizmo>();
    RegisterType<TextLifeTime>();
    RegisterType<ToggleVisibility>();
    RegisterType<WaitingText>();
}
