#pragma once

/// Support desk, push messages, update check, achievements.
void RegisterServicesTypes();
