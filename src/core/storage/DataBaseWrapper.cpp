/*
 * Holds one XML document in memory and writes it back to its file after each change. The
 * constructor starts the reading on another thread, and Document() collects the result, so every
 * method must call it before it touches mXmlRoot. Fields are stored as JSON text, driven by the
 * type descriptions, so classes need no code of their own for it.
 */
#include "core/storage/DataBaseWrapper.h"

#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"

#include <pugixml.hpp>
#include <sstream>

namespace Quorvel
{
namespace
{
using Document = std::unique_ptr<pugi::xml_document>;

Document LoadDocument(const std::filesystem::path& p_file)
{
    auto document = std::make_unique<pugi::xml_document>();
    return document->load_file(p_file.c_str()) ? std::move(document) : nullptr;
}

// typeid of a reference gives the class of the actual object, so the fields of the derived class
// are stored too.
const Type& TypeOf(const IDataObject& p_object)
{
    return Type::Get(typeid(p_object));
}

/// Compares ids as plain texts, because they may hold any character.
pugi::xml_node FindChild(const pugi::xml_node& p_parent, const std::string& p_name, const std::string& p_id)
{
    // pugixml returns an empty text for a missing attribute, so an empty id matches a node without
    // one.
    for (const pugi::xml_node child : p_parent.children(p_name.c_str()))
        if (p_id == child.attribute("id").value())
            return child;
    return {};
}

void WriteObject(pugi::xml_node p_parent, const std::string& p_name, const IDataObject& p_object)
{
    pugi::xml_node node = p_parent.append_child(p_name.c_str());
    node.append_attribute("id") = p_object.GetId().c_str();
    for (const Field& field : TypeOf(p_object).m_fields)
        node.append_child(std::string(field.m_name).c_str()).text() = WriteJson(field.Get(p_object)).c_str();
}

/// A value that doesn't fit its field leaves the field's default.
std::shared_ptr<Object> ReadObject(const pugi::xml_node& p_node, const Type& p_type)
{
    std::shared_ptr<Object> object = p_type.m_create();
    // A field without an element in the file is skipped and keeps its default, so older files stay
    // readable when a class gains fields.
    for (const Field& field : p_type.m_fields)
        if (const pugi::xml_node child = p_node.child(std::string(field.m_name).c_str()))
            field.Set(*object, ReadJson(child.text().get()).m_value);
    return object;
}
} // namespace

DataBaseWrapper::DataBaseWrapper(std::string p_xmlName)
    : mXmlName(std::move(p_xmlName)), mPrivXmlPath(DeviceStorage::DataFolder() / mXmlName)
{
    InitializeXML();
}

// Defined here because the header only declares xml_document, and unique_ptr needs the full type
// to delete it. Destroying the future waits for a read that is still running.
DataBaseWrapper::~DataBaseWrapper() = default;

// Returns the path even when there is no packaged file either, so callers must check that it
// exists.
std::filesystem::path DataBaseWrapper::GetReadXMLPath() const
{
    if (!std::filesystem::exists(mPrivXmlPath))
        if (const auto packaged = ReadFile(Assets::Folder() / "texts" / mXmlName))
            ReplaceFile(mPrivXmlPath, *packaged);
    return mPrivXmlPath;
}

void DataBaseWrapper::InitializeXML()
{
    const std::filesystem::path file = GetReadXMLPath();
    // Prevents a second read while a document is loaded or on its way. After EraseXML neither
    // holds, so a new call reads the file again, starting from the packaged copy.
    if (mXmlRoot || mXmlLoadingThread.valid())
        return;
    if (!std::filesystem::exists(file))
        return Log::Error("DataBaseWrapper : InitializeXML - XML File not found : {}", file.string());
    mXmlLoadingThread = std::async(std::launch::async, LoadDocument, file);
}

pugi::xml_document* DataBaseWrapper::Document()
{
    // get() leaves the future invalid, so the result is taken once and later calls return at once.
    // A failed read gives null here.
    if (mXmlLoadingThread.valid())
        mXmlRoot = mXmlLoadingThread.get();
    return mXmlRoot.get();
}

// Needs a non-null mXmlRoot, which its callers ensure. The text is complete in memory before the
// file is replaced.
void DataBaseWrapper::Write()
{
    std::ostringstream text;
    mXmlRoot->save(text, "  ");
    ReplaceFile(GetWriteXMLPath(), text.str());
}

void DataBaseWrapper::Insert(const IDataObject& p_object, const std::string& p_listNodeName, const std::string& p_nodeName)
{
    const std::string name = TypeOf(p_object).m_name, node = p_nodeName.empty() ? name : p_nodeName;
    const pugi::xml_document* const document = Document();
    if (!document)
        return Log::Error("DataBaseWrapper : Insert{} - No xml file found.", name);
    pugi::xml_node parent = document->document_element();
    pugi::xml_node old = parent.child(node.c_str());
    if (!p_listNodeName.empty())
    {
        parent = parent.child(p_listNodeName.c_str());
        if (!parent)
            return Log::Error("[DataBaseWrapper Insert] Could not find list node {}", p_listNodeName);
        old = FindChild(parent, node, p_object.GetId());
    }
    // When there was no old node, pugixml ignores the null node. The new one goes to the end, so
    // replacing id 1 in [1, 2, 3] gives [2, 3, 1].
    parent.remove_child(old);
    WriteObject(parent, node, p_object);
    Write();
}

void DataBaseWrapper::Save(const IDataObject& p_object)
{
    // Collects a pending read first. Otherwise the next Document() would put the old file's
    // content in place of the new document.
    Document();
    mXmlRoot = std::make_unique<pugi::xml_document>();
    WriteObject(*mXmlRoot, TypeOf(p_object).m_name, p_object);
    Write();
}

void DataBaseWrapper::Delete(const IDataObject& p_object, const std::string& p_listNodeName)
{
    const std::string name = TypeOf(p_object).m_name;
    const pugi::xml_document* const document = Document();
    if (!document)
        return Log::Error("DataBaseWrapper : Delete{} - No xml file found for UserData.", name);
    pugi::xml_node root = document->document_element();
    pugi::xml_node list = root.child((name + "s").c_str());
    // A missing list gives a null node, which is reported only if a list name was passed. A
    // missing child of the root passes silently, and the file is written in every case.
    if (p_listNodeName.empty())
        root.remove_child(name.c_str());
    else if (!list)
        Log::Error("DataBaseWrapper : Delete - {}s node not found", name);
    else if (!list.remove_child(FindChild(list, name, p_object.GetId())))
        Log::Error("DataBaseWrapper : Delete - No {} with ID{} found", name, p_object.GetId());
    Write();
}

void DataBaseWrapper::EraseXML()
{
    // Ends a pending read, which could otherwise bring the erased document back. Afterwards there
    // is no document, so Insert and Delete only log an error until Save or InitializeXML provides
    // one.
    Document();
    mXmlRoot = nullptr;
    std::error_code error;
    // With the error code, remove doesn't throw when the deletion fails.
    std::filesystem::remove(GetWriteXMLPath(), error);
}

std::vector<std::shared_ptr<Object>> DataBaseWrapper::ReadAll(const Type& p_type)
{
    std::vector<std::shared_ptr<Object>> all;
    // A missing list gives a null node without children, and so an empty result.
    if (const pugi::xml_document* const document = Document())
        for (const pugi::xml_node node : document->document_element().child((p_type.m_name + "s").c_str()).children())
            all.push_back(ReadObject(node, p_type));
    return all;
}

std::shared_ptr<Object> DataBaseWrapper::Read(const Type& p_type, const std::string& p_id, const std::string& p_list,
                                              const std::string& p_node)
{
    const pugi::xml_document* const document = Document();
    if (!document)
        return nullptr;
    // A missing list needs no check: its null node has no children, so FindChild returns a null
    // node as well.
    const pugi::xml_node node = FindChild(document->document_element().child(p_list.c_str()), p_node, p_id);
    return node ? ReadObject(node, p_type) : nullptr;
}
} // namespace Quorvel
