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

/// WorldMapPopup has opened a popup.
struct WorldMapPopupEvent
{
};

/// Closes the popup of WorldMapPopup and that of the daily mission.
struct WorldMapDismissPopupEvent
{
};
