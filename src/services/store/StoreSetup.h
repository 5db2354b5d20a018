/*
 * Declares the single call that registers the component types of the crystal store.
 */
#pragma once

void RegisterStoreTypes();
