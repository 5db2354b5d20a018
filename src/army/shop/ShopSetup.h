#pragma once

/// The shop in which heroes are recruited.
void RegisterShopTypes();
