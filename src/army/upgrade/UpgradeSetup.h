#pragma once

/// The screens in which units learn.
void RegisterUpgradeTypes();
