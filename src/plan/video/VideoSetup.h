#pragma once

/// The classes of this folder that content may name.
void RegisterVideoTypes();
