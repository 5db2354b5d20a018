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
    /// The next camp or plan scene opens with the world map on top.
    static bool ShouldDisplayWorldMap() { return _shouldDisplayWorldMap; }
    static void SetShouldDisplayWorldMap(bool p_display) { _shouldDisplayWorldMap = p_display; }

private:
    static inline bool _shouldDisplayWorldMap = false;
};
