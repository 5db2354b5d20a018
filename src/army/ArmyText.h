#pragma once
// A ready-made army of a settings asset: the JSON that armies have on the wire. Content files write it as plain members,
// each squad's "data" too (ArmyTextCodec.h).
#include <string>

struct ArmyText : std::string
{
    using std::string::string;
    using std::string::operator=;
};
