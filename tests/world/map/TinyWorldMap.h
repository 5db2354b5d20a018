#pragma once
#include "engine/object/World.h"
#include "world/map/OpenWorldmap.h"

/// Adds an OpenWorldmap to the scene. The map that it opens is empty.
inline void AddTinyWorldMap()
{
    auto& screen = SceneObject::Create("Screen").AddComponent<OpenWorldmap>();
    screen.m_popupWorldmap = std::make_shared<SceneObject>();
    screen.m_popupWorldmap->SetName("Worldmap");
    screen.Start();
}
