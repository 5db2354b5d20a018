#include "presentation/look/ColorTeamSystem.h"

#include "battle/unit/Unit.h"
#include "engine/object/World.h"
#include "presentation/look/ColorTeam.h"

ColorTeamSystem& ColorTeamSystem::Instance()
{
    if (!_instance)
    {
        SceneObject& object = SceneObject::Create("ColorTeamSystem");
        World::Current().KeepAcrossScenes(object);
        _instance = object.AddComponent<ColorTeamSystem>();
    }
    return *_instance;
}

void ColorTeamSystem::HandleEvent(const Quorvel::InstantiateFxEvent& p_event)
{
    const auto unit = p_event.m_source.As<Unit>();
    auto* const color = p_event.m_fx.GetComponent<ColorTeam>();
    if (!color)
        return;
    if (unit)
        color->SetTeam(unit->m_team, true);
    else if (!color->m_colorOnStart) // an effect from the pool may still have the colour of the unit that used it last
        color->UpdateDisplay(true, true);
}
