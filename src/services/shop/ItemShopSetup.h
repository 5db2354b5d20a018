#pragma once

/// The shop of lasting features.
void RegisterItemShopTypes();
