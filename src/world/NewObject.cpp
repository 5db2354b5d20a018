/*
 * Checks and reads a news item in two separate steps: the constructor doesn't report missing
 * fields, so a caller that needs a complete item asks DictionaryIsValid first.
 */
#include "world/NewObject.h"

#include "core/util/Reading.h"
#include "engine/platform/Log.h"

NewObject::NewObject(const Value& p_dictionary)
    : m_title(p_dictionary["title"].ToText()), m_description(p_dictionary["text"].ToText()), m_iconName(p_dictionary["icon"].ToText()),
      m_buttonName(p_dictionary["button"].ToText()), m_buttonLink(p_dictionary["button_link"].ToText()),
      m_publishedTime(Reading::Long(p_dictionary, "published_at", 0))
{
}

bool NewObject::DictionaryIsValid(const Value& p_dictionary)
{
    // The loop goes on after a missing key, so one call reports them all. Only presence is tested,
    // not content.
    bool valid = true;
    for (const char* key : {"title", "text", "icon", "button", "button_link", "published_at"})
        if (!p_dictionary.Has(key))
        {
            Log::Error("Missing : {}", key);
            valid = false;
        }
    return valid;
}
