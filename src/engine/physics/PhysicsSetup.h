#pragma once

/// Makes the colliders known by name to content.
void RegisterPhysicsTypes();
