/*
 * Keeps a table's revision and JSON together. New data stores both here, while cached text is
 * taken over unchanged and then parsed with p_saveJson false, so it isn't serialised again.
 */
#include "session/content/ContentRevision.h"

#include "core/util/Reading.h"
#include "engine/object/Json.h"

void ContentRevision::ParseData(const Value& p_data, bool p_saveJson)
{
    if (!p_saveJson)
        return;
    _timestamp = Reading::TryInteger(p_data, "last_update_at").value_or(_timestamp);
    _json = WriteJson(p_data);
}

void ContentRevision::LoadData(const std::string& p_dic)
{
    const JsonResult data = ReadJson(p_dic);
    if (!data || !data.m_value.IsDictionary())
        return;
    _json = p_dic;
    _timestamp = Reading::TryInteger(data.m_value, "last_update_at").value_or(_timestamp);
    ParseData(data.m_value, false);
}
