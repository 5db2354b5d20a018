#pragma once
// Turns the short tokens of localised texts, [TR] for instance, into the tags that texts draw as icons.
#include <string>

class IconQuads
{
public:
    static std::string WriteQuadsClass(std::string p_text);
};
