#pragma once

/// Registers the colliders, so that content can name them.
void RegisterPhysicsTypes();
