/*
 * Reads a request to join from a reply; the try around the whole function turns a ReadError into
 * null.
 */
#include "social/GuildApply.h"

#include "core/util/Reading.h"

std::shared_ptr<GuildApply> GuildApply::ParseApply(const Value& p_dictionary)
try
{
    auto apply = std::make_shared<GuildApply>();
    apply->_id = Reading::Text(p_dictionary, "id");
    apply->_nick = Reading::Text(p_dictionary, "nick");
    return apply;
}
catch (const ReadError&)
{
    return nullptr;
}
