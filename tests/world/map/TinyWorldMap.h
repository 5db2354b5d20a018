#pragma once
#include "engine/object/World.h"
#include "world/map/OpenWorldmap.h"

/// Lets the scene show a world map on which there is nothing.
inline void AddTinyWorldMap()
{
    auto& screen = SceneObject::Create("Screen").AddComponent<OpenWorldmap>();
    screen.m_popupWorldmap = std::make_shared<SceneObject>();
    screen.m_popupWorldmap->SetName("Worldmap");
    screen.Start();
}
