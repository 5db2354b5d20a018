#pragma once
// Keeps objects in one XML file of the data folder, found by their ids. The first use copies the packaged file of that name; a background
// thread reads it, and every operation waits for that. Each change writes the whole file.
//
// Objects in a list stand below a child of the root, each with its id as an attribute; their described fields are the child elements. A
// file that can't be read counts as no document: Save replaces it, EraseXML deletes it, and nothing else changes it.
#include "engine/object/Type.h"

#include <filesystem>
#include <future>
#include <memory>
#include <string>
#include <vector>

namespace pugi
{
class xml_document;
class xml_node;
} // namespace pugi

namespace Quorvel
{
class IDataObject : public Object
{
public:
    virtual std::string GetId() const = 0; ///< unique in its list
};

class DataBaseWrapper
{
public:
    explicit DataBaseWrapper(std::string p_xmlName);
    virtual ~DataBaseWrapper();

    void InitializeXML();
    /// The file's path. Copies the packaged file there when there is none.
    std::filesystem::path GetReadXMLPath() const;
    virtual std::filesystem::path GetWriteXMLPath() const { return mPrivXmlPath; }

    /// All objects in the list that is named like the class with an "s".
    template <class T>
    std::vector<std::shared_ptr<T>> GetAll()
    {
        std::vector<std::shared_ptr<T>> all;
        for (const auto& object : ReadAll(Type::Get(typeid(T))))
            all.push_back(std::static_pointer_cast<T>(object));
        return all;
    }
    /// Null when the list has no such object.
    template <class T>
    std::shared_ptr<T> Get(const std::string& p_id, const std::string& p_listNodeName, const std::string& p_nodeName)
    {
        return std::static_pointer_cast<T>(Read(Type::Get(typeid(T)), p_id, p_listNodeName, p_nodeName));
    }
    /// Stores the object in the list, in place of one with the same id. Does nothing when the document has no such list. Without a list
    /// name, stores it below the root, in place of a child with this node name. The default node name is that of the class.
    void Insert(const IDataObject& p_object, const std::string& p_listNodeName = {}, const std::string& p_nodeName = {});
    /// Replaces the whole document by this object.
    void Save(const IDataObject& p_object);
    /// With any list name: deletes from the list named like the class with an "s". Without one: deletes the root's child named like the
    /// class.
    void Delete(const IDataObject& p_object, const std::string& p_listNodeName = {});
    void EraseXML();

private:
    /// Waits until the file is read. Null when it is missing or unreadable.
    pugi::xml_document* Document();
    void Write();
    std::vector<std::shared_ptr<Object>> ReadAll(const Type& p_type);
    std::shared_ptr<Object> Read(const Type& p_type, const std::string& p_id, const std::string& p_list, const std::string& p_node);

    std::string mXmlName;
    std::filesystem::path mPrivXmlPath;
    std::unique_ptr<pugi::xml_document> mXmlRoot;
    std::future<std::unique_ptr<pugi::xml_document>> mXmlLoadingThread;
};
} // namespace Quorvel
