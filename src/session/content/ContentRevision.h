#pragma once
// Base of the six tables that the server revises. Each holds its revision and the JSON from which it was built, for the local cache.
// ContentRevisionSystem owns them.
#include "engine/object/Value.h"

#include <string>

class ContentRevision
{
public:
    virtual ~ContentRevision() = default;

    int Timestamp() const { return _timestamp; }      ///< the server's revision; 0 until one is known
    const std::string& JSON() const { return _json; } ///< for the local cache; may be empty

    /// Updates the table. Overrides call this function first, unless the data lacks the table's own keys. `p_saveJson`: the data is a new
    /// revision, not a cached one.
    virtual void ParseData(const Value& p_data, bool p_saveJson);
    /// Reads the JSON text of an earlier run. Does nothing when the text is no object.
    void LoadData(const std::string& p_dic);

protected:
    ContentRevision() = default;
    ContentRevision(const ContentRevision&) = default;
    ContentRevision& operator=(const ContentRevision&) = default;

private:
    int _timestamp = 0;
    std::string _json;
};
