#pragma once
// Values that several sequences share by a name.

class SharedContext
{
public:
    static void ClearAllContexts() {}
};
