#pragma once

/// What reports the player's way to the analytics services.
void RegisterAnalyticsTypes();
