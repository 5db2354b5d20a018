#pragma once

/// The cards of units and the popups around them.
void RegisterCardTypes();
