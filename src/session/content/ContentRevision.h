#pragma once
// Base of the six tables that the server revises: each knows the revision it holds and the JSON it was built from, which
// the local cache keeps. ContentRevisionSystem owns them.
#include "engine/object/Value.h"

#include <string>

class ContentRevision
{
public:
    virtual ~ContentRevision() = default;

    int Timestamp() const { return _timestamp; }      ///< the server's revision; 0 until one is known
    const std::string& JSON() const { return _json; } ///< empty until a reply or the cache filled the table

    /// Rebuilds the table. Overrides change nothing when the data lacks the table's own keys, and call this one else.
    /// p_saveJson: the data is a new revision, no cached one.
    virtual void ParseData(const Value& p_data, bool p_saveJson);
    /// From the JSON text of an earlier run. A text that is no object changes nothing.
    void LoadData(const std::string& p_dic);

protected:
    ContentRevision() = default;
    ContentRevision(const ContentRevision&) = default;
    ContentRevision& operator=(const ContentRevision&) = default;

private:
    int _timestamp = 0;
    std::string _json;
};
