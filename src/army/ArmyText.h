#pragma once
// A ready-made army in a settings asset, as the server's JSON text. Content files write it, and the "data" of each squad, as plain members
// (ArmyTextCodec.h).
#include <string>

struct ArmyText : std::string
{
    using std::string::string;
    using std::string::operator=;
};
