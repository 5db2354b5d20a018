#pragma once
// A news item of the game's makers. The session lists them, newest first.
#include <cstdint>
#include <string>

class Value;

class NewObject
{
public:
    std::string m_title;
    std::string m_description;
    std::string m_iconName;   ///< name key of the unit whose icon illustrates it
    std::string m_buttonName; ///< text of the button that opens m_buttonLink; no button when either is empty
    std::string m_buttonLink;
    std::int64_t m_publishedTime = 0; ///< Unix seconds

    NewObject() = default;
    explicit NewObject(const Value& p_dictionary);
    /// Whether all fields are there. Logs every missing one.
    static bool DictionaryIsValid(const Value& p_dictionary);

    std::int64_t PublishedTime() const { return m_publishedTime; }
};
