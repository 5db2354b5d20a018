#pragma once
// A news item of the game's makers.
#include <cstdint>

class NewObject
{
public:
    std::int64_t m_publishedTime = 0; ///< Unix seconds

    std::int64_t PublishedTime() const { return m_publishedTime; }
};
