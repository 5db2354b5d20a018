/*
 * Declares the single call that registers the component types of the item shop.
 */
#pragma once

void RegisterItemShopTypes();
