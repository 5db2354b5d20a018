#pragma once
// Messages of the world map.

/// A reply has changed the targets on the world map: raids, the campaign's stage or outposts.
struct WorldmapUpdateEvent
{
};

/// Published whenever the world map is to open or close.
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
