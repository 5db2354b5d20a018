#pragma once
// What the world map announces.

/// The targets of the world map were filled anew.
struct WorldmapUpdateEvent
{
};

/// Published each time the world map was asked to open or close.
struct WorldmapDisplayEvent
{
    bool m_isDisplayed = false;
};

/// A popup has opened beside a marker.
struct WorldMapPopupEvent
{
};

/// Closes the popup beside a marker.
struct WorldMapDismissPopupEvent
{
};
