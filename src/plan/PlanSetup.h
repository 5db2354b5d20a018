#pragma once
/// The classes of this room, by name.
void RegisterPlanTypes();
