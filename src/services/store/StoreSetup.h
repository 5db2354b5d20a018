#pragma once

/// The store of crystals.
void RegisterStoreTypes();
