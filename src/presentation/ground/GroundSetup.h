#pragma once

/// Makes the classes of this folder known by name.
void RegisterGroundTypes();
