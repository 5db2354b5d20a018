#include "presentation/look/LookSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/SpriteRenderer.h"
#include "presentation/look/ColorTeam.h"
#include "presentation/look/ColorTeamSystem.h"
#include "presentation/look/SetVertexColor.h"

void RegisterLookTypes()
{
    RegisterType<ColorTeam>();
    RegisterType<ColorTeamSystem>();
    RegisterType<SetVertexColor>();
}
