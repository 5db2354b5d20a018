/*
 * Declares the single call that registers the shop's component types.
 */
#pragma once

void RegisterShopTypes();
