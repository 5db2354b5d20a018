#pragma once

/// The painted ground of maps and what stands on it.
void RegisterGroundTypes();
