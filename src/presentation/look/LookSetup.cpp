/*
 * Registers the types for the look of objects in one call: components such as ColorTeam and
 * ScaleUpdate, and data assets such as MaterialAnimation and MeshSwap.
 */
#include "presentation/look/LookSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/mesh/Model.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "presentation/look/ColorTeam.h"
#include "presentation/look/ColorTeamSystem.h"
#include "presentation/look/FadeMaterialValue.h"
#include "presentation/look/MaterialAnimation.h"
#include "presentation/look/MaterialCollection.h"
#include "presentation/look/MeshColour.h"
#include "presentation/look/MeshSwap.h"
#include "presentation/look/ScaleUpdate.h"
#include "presentation/look/SetVertexColor.h"

void RegisterLookTypes()
{
    RegisterType<ColorTeam>();
    RegisterType<ColorTeamSystem>();
    RegisterType<FadeMaterialValue>();
    // Only the asset itself is registered here, not the structs it is made of, such as
    // MaterialSwap.
    RegisterType<MaterialAnimation>();
    RegisterType<MaterialCollection>();
    RegisterType<MeshColour>();
    RegisterType<MeshSwap>();
    RegisterType<ScaleUpdate>();
    RegisterType<SetVertexColor>();
}
