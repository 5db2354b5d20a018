#pragma once

/// Makes the classes of recordings known to content.
void RegisterReplayTypes();
