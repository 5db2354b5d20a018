/*
 * Declares the one call that registers the upgrade classes by type.
 */
#pragma once

void RegisterUpgradeTypes();
