#pragma once

/// Makes every class of the game known by name: once, before any content is loaded. Further calls do nothing.
void RegisterAllTypes();
