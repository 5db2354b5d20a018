#pragma once
// Messages of the world map.

/// A reply may have changed the targets on the world map: raids, the campaign's stage or outposts.
struct WorldmapUpdateEvent
{
};

/// The world map was told to open or close. It may have been open or closed already.
struct WorldmapDisplayEvent
{
    bool m_isDisplayed = false;
};

/// A popup has opened beside a marker.
struct WorldMapPopupEvent
{
};

/// Closes the popup beside a marker and that of the daily mission.
struct WorldMapDismissPopupEvent
{
};
