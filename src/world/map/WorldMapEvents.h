#pragma once
// What is told about the world map's screen. WorldmapUpdateEvent tells that its targets changed.

/// Published each time the world map was asked to open or close.
struct WorldmapDisplayEvent
{
    bool m_isDisplayed = false;
};

/// Closes the popup beside a marker.
struct WorldMapDismissPopupEvent
{
};
