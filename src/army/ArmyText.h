#pragma once
// A ready-made army in an asset, as the server's JSON text. Content files can write the army, and the "data" of each squad, as plain JSON
// (ArmyTextCodec.h).
#include <string>

struct ArmyText : std::string
{
    using std::string::string;
    using std::string::operator=;
};
