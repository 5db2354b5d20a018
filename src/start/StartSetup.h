#pragma once
/// Registers the classes of this folder by name.
void RegisterStartTypes();
