#pragma once
// Opens and closes the world map over the current scene.

/// Published each time the world map was asked to open or close.
struct WorldmapDisplayEvent
{
    bool m_isDisplayed = false;
};

class OpenWorldmap
{
public:
    static void DisplayWorldMap(bool p_display);
    static bool WorldmapDisplayed();
};
