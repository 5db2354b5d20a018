#pragma once

/// Registers small scripts of scenes and templates.
void RegisterSceneryTypes();
