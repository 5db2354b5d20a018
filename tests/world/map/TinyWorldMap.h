#pragma once
#include "engine/object/World.h"
#include "world/map/OpenWorldmap.h"

/// Adds an empty world map to the scene.
inline void AddTinyWorldMap()
{
    auto& screen = SceneObject::Create("Screen").AddComponent<OpenWorldmap>();
    screen.m_popupWorldmap = std::make_shared<SceneObject>();
    screen.m_popupWorldmap->SetName("Worldmap");
    screen.Start();
}
