#pragma once

/// The places and lists of the player's squads.
void RegisterSlotTypes();
