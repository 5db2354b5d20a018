#pragma once

/// Registers the painted ground of maps and what stands on it.
void RegisterGroundTypes();
