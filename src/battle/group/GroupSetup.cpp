/*
 * Registers three of the component types that SquadGroup::Create looks for on a group's scene
 * object; SquadGroup itself is a plain object and gets no entry.
 */
#include "battle/group/GroupSetup.h"

#include "battle/group/GroupAI.h"
#include "battle/group/GroupMove.h"
#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "engine/object/Describe.h"
#include "engine/render/renderer/Renderer.h"
#include "presentation/look/FadeMaterialValue.h"

void RegisterGroupTypes()
{
    RegisterType<GroupAI>();
    RegisterType<GroupMove>();
    RegisterType<GroupSelection>();
}
