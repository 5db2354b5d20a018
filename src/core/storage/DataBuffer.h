#pragma once
// Caches a limited number of objects of a DataBaseWrapper. The object that was not used for the longest time is dropped first.
#include "core/storage/DataBaseWrapper.h"
#include "engine/platform/Log.h"

#include <algorithm>

namespace Quorvel
{
template <std::derived_from<IDataObject> T>
class DataBuffer
{
public:
    DataBuffer() = default; ///< keeps nothing
    DataBuffer(std::string p_xmlPath, std::size_t p_bufferSize) : _xmlPath(std::move(p_xmlPath)), _bufferSize(p_bufferSize) {}
    DataBuffer(std::shared_ptr<DataBaseWrapper> p_database, std::size_t p_bufferSize)
        : _bufferSize(p_bufferSize), _database(std::move(p_database))
    {
    }

    /// The object from the cache or the buffer's own database, which is opened on first use; null when there is none.
    std::shared_ptr<T> Get(const std::string& p_id, const std::string& p_listNodeName, const std::string& p_nodeName)
    {
        if (const auto cached = GetFromCache(p_id))
            return cached;
        if (!_database)
            _database = std::make_shared<DataBaseWrapper>(_xmlPath);
        return GetFromDatabase(*_database, p_id, p_listNodeName, p_nodeName);
    }
    std::shared_ptr<T> Get(const std::string& p_id, DataBaseWrapper& p_database, const std::string& p_listNodeName,
                           const std::string& p_nodeName)
    {
        const auto cached = GetFromCache(p_id);
        return cached ? cached : GetFromDatabase(p_database, p_id, p_listNodeName, p_nodeName);
    }

    std::shared_ptr<T> GetFromCache(const std::string& p_id)
    {
        const auto found = Find(p_id);
        if (found == _objectList.end())
            return nullptr;
        Log::Info("has object");
        std::rotate(_objectList.begin(), found, found + 1);
        return _objectList.front();
    }
    std::shared_ptr<T> GetFromDatabase(DataBaseWrapper& p_database, const std::string& p_id, const std::string& p_listNodeName,
                                       const std::string& p_nodeName)
    {
        Log::Info("fetch object in database");
        const auto object = p_database.Get<T>(p_id, p_listNodeName, p_nodeName);
        if (!object || _bufferSize == 0)
            return object;
        if (const auto old = Find(object->GetId()); old != _objectList.end())
            _objectList.erase(old);
        else if (_objectList.size() >= _bufferSize)
            _objectList.pop_back();
        _objectList.insert(_objectList.begin(), object);
        return object;
    }
    void ClearDataBuffer() { _objectList.clear(); }

private:
    auto Find(const std::string& p_id)
    {
        return std::ranges::find_if(_objectList, [&](const auto& p_object) { return p_object->GetId() == p_id; });
    }

    std::string _xmlPath;
    std::size_t _bufferSize = 0;
    std::shared_ptr<DataBaseWrapper> _database;
    std::vector<std::shared_ptr<T>> _objectList; ///< the one that was used last comes first
};
} // namespace Quorvel
