/*
 * Finds content files by name and shares what it loads. The Store holds a Kind for each registered
 * class and three built-in ones, each with its own cache and name index. A request is first turned
 * into the whole name, which is the cache key, so short and whole names reach the same object.
 * Registered kinds use their loader and data classes LoadData, while templates and scenes go
 * through TemplateBuilder. Data objects and templates enter the cache before their fields are set,
 * so that files may refer to each other.
 */
#include "engine/content/Assets.h"

#include "engine/content/ContentFile.h"
#include "engine/content/FieldReader.h"
#include "engine/content/NameIndex.h"
#include "engine/content/TemplateBuilder.h"
#include "engine/platform/Log.h"

#include <fstream>
#include <map>
#include <set>
#include <sstream>

namespace
{
struct Kind
{
    std::string m_folder;
    std::vector<std::string> m_endings;
    Assets::Loader m_load;
    std::function<std::shared_ptr<Asset>()> m_default;
    std::unique_ptr<NameIndex> m_index; ///< made at the first search
    // By whole name. A null left by a failed load stops further tries until Clear; the entry with
    // the empty name serves all names that lead to no file.
    std::map<std::string, std::shared_ptr<Object>, std::less<>> m_loaded;
    std::set<std::string, std::less<>> m_missing; ///< names logged as missing
};

/// Sets p_loaded before it reads the fields, since data files may name each other in a circle.
std::shared_ptr<Asset> LoadData(const std::filesystem::path& p_file, std::shared_ptr<Object>& p_loaded, const std::string& p_name)
{
    const ContentFile file(p_file);
    if (!file.IsGood())
        return nullptr;
    const std::string& name = file.Content()["type"].AsText();
    const Type* const type = Type::Find(name);
    const auto data = type && type->m_create ? std::dynamic_pointer_cast<DataAsset>(type->m_create()) : nullptr;
    if (!data)
    {
        file.Complain(file.Content(), "type", fmt::format("there is no data class \"{}\"", name));
        return nullptr;
    }
    data->m_assetName = p_name;
    p_loaded = data;
    AssetResolver resolver;
    ReadFields(file, file.Content(), *type, *data, resolver, {"type"});
    return data;
}

/// Never destroyed: textures and templates may need static variables that are gone by then, and some refer to each other in a circle.
struct Store
{
    std::filesystem::path m_folder = ASSETS_FOLDER;
    std::map<std::type_index, Kind> m_kinds;
    Kind m_data{"data", {".json"}, {}, {}, {}, {}, {}};
    Kind m_templates{"templates", {".json"}, {}, {}, {}, {}, {}};
    Kind m_scenes{"scenes", {".json"}, {}, {}, {}, {}, {}};
    std::set<std::string, std::less<>> m_building;             ///< templates that are still being read
    std::set<std::shared_ptr<const SceneObject>> m_incomplete; ///< templates without all their parts, stand-ins too
    std::vector<std::shared_ptr<Object>> m_retired;
};
Store& TheStore()
{
    static auto& store = *new Store;
    return store;
}

// The files are listed at the first search, so files added later are found only after Clear has
// dropped the index.
const NameIndex& IndexOf(Kind& p_kind)
{
    if (!p_kind.m_index)
        p_kind.m_index = std::make_unique<NameIndex>(TheStore().m_folder / p_kind.m_folder, p_kind.m_endings);
    return *p_kind.m_index;
}

bool Is(const Object& p_object, const Type& p_type)
{
    const Type* const type = Type::Find(typeid(p_object));
    return type && type->Is(p_type);
}

/// Classes without a kind of their own are data classes.
Kind& KindOf(std::type_index p_class)
{
    const auto found = TheStore().m_kinds.find(p_class);
    return found == TheStore().m_kinds.end() ? TheStore().m_data : found->second;
}

/// The whole name of the file; empty, and logged once, when none or more than one matches.
std::string FindName(Kind& p_kind, std::string_view p_name)
{
    std::string name = IndexOf(p_kind).Find(p_name);
    // emplace tells whether the name is new, so later searches for it stay quiet until Clear
    // empties the set.
    if (name.empty() && p_kind.m_missing.emplace(p_name).second)
        Log::Error("{}/: there is no \"{}\", or more than one", p_kind.m_folder, p_name);
    return name;
}
} // namespace

// Clear also drops the indexes, which still hold paths in the old folder. Registered kinds stay.
void Assets::SetFolder(const std::filesystem::path& p_folder)
{
    TheStore().m_folder = p_folder;
    Clear();
}

const std::filesystem::path& Assets::Folder()
{
    return TheStore().m_folder;
}

// A second registration of a class changes nothing. Register a class before it is first loaded, or
// KindOf sends its names to data/.
void Assets::AddKind(std::type_index p_class, std::string_view p_folder, std::vector<std::string> p_endings, Loader p_load,
                     std::function<std::shared_ptr<Asset>()> p_default)
{
    TheStore().m_kinds.try_emplace(p_class,
                                   Kind{std::string(p_folder), std::move(p_endings), std::move(p_load), std::move(p_default), {}, {}, {}});
}

std::shared_ptr<Object> Assets::Load(std::type_index p_class, std::string_view p_name)
{
    Kind& kind = KindOf(p_class);
    const std::string name = FindName(kind, p_name);
    std::shared_ptr<Object> object;
    if (const auto loaded = kind.m_loaded.find(name); loaded != kind.m_loaded.end())
        object = loaded->second;
    else
    {
        // The reference stays valid while nested loads add entries, since std::map doesn't move
        // its elements; Clear must not run meanwhile.
        std::shared_ptr<Object>& entry = kind.m_loaded[name];
        std::shared_ptr<Asset> asset;
        if (!name.empty())
            asset = kind.m_load ? kind.m_load(IndexOf(kind).File(name)) : LoadData(IndexOf(kind).File(name), entry, name);
        if (!asset && kind.m_default)
            asset = kind.m_default();
        if (asset && !name.empty())
            asset->m_assetName = name;
        object = entry = asset;
    }
    // Data classes share one folder and cache, so the file may hold another class than the one
    // asked for. The object stays cached for callers that want its own class.
    const Type* const type = &kind == &TheStore().m_data && object ? Type::Find(p_class) : nullptr;
    if (type && !Is(*object, *type))
    {
        Log::Error("data/{}: is no {}", name, type->m_name);
        return nullptr;
    }
    return object;
}

bool Assets::Has(std::type_index p_class, std::string_view p_name)
{
    return !IndexOf(KindOf(p_class)).Find(p_name).empty();
}

std::vector<std::string> Assets::Names(std::type_index p_class, std::string_view p_folder)
{
    Kind& kind = KindOf(p_class);
    std::vector<std::string> names = IndexOf(kind).Names(p_folder);
    // Data files of all classes share a folder: those of other classes are passed over.
    if (const Type* const type = &kind == &TheStore().m_data ? Type::Find(p_class) : nullptr)
        std::erase_if(names,
                      [&](const std::string& p_name)
                      {
                          // Asking for p_class here would log an error for each file of another
                          // class.
                          const auto object = Load(typeid(DataAsset), p_name);
                          return !object || !Is(*object, *type);
                      });
    return names;
}

std::shared_ptr<SceneObject> Assets::LoadTemplate(std::string_view p_name)
{
    Store& store = TheStore();
    const std::string name = FindName(store.m_templates, p_name);
    if (const auto loaded = store.m_templates.m_loaded.find(name); loaded != store.m_templates.m_loaded.end())
        return std::static_pointer_cast<SceneObject>(loaded->second);

    const auto file = name.empty() ? nullptr : std::make_unique<ContentFile>(IndexOf(store.m_templates).File(name));
    if (!file || !file->IsGood())
    {
        // The test for "Missing" keeps a broken Missing.json from asking for itself without end;
        // it gets an empty object. Searching the index first avoids a log line when there is no
        // such template.
        const bool hasStandIn = name != "Missing" && !IndexOf(store.m_templates).Find("Missing").empty();
        auto standIn = hasStandIn ? LoadTemplate("Missing") : std::make_shared<SceneObject>();
        store.m_templates.m_loaded[name] = standIn;
        store.m_incomplete.insert(standIn);
        return standIn;
    }
    TemplateBuilder builder(*file);
    // Marks the name until its fields are set, since a copy made earlier would lack them. If a
    // field of A names B and B extends A, B finds A here and complains instead of copying it half
    // done.
    store.m_building.insert(name);
    const auto root = builder.Build(std::filesystem::path(name).filename().string());
    // Cached before SetFields, so that a field that leads back to this template gets this root
    // instead of reading the file again.
    store.m_templates.m_loaded[name] = root;
    if (!builder.IsWhole())
        store.m_incomplete.insert(root);
    builder.SetFields();
    store.m_building.erase(name);
    return root;
}

// Only objects that LoadTemplate put into m_incomplete answer false.
bool Assets::IsWhole(const SceneObject& p_template)
{
    return !TheStore().m_incomplete.contains(Share(p_template));
}

bool Assets::HasTemplate(std::string_view p_name)
{
    return !IndexOf(TheStore().m_templates).Find(p_name).empty();
}

bool Assets::IsBeingBuilt(std::string_view p_template)
{
    return TheStore().m_building.contains(IndexOf(TheStore().m_templates).Find(p_template));
}

// Reads the file anew at each call, so each caller gets objects of its own. Find is used instead
// of FindName to keep a missing scene out of the log.
std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> Assets::LoadScene(std::string_view p_name)
{
    Kind& scenes = TheStore().m_scenes;
    const std::string name = IndexOf(scenes).Find(p_name);
    if (name.empty())
        return nullptr;
    const ContentFile file(IndexOf(scenes).File(name));
    if (!file.IsGood())
        return nullptr;
    TemplateBuilder builder(file);
    const auto scene = builder.BuildScene(name);
    builder.SetFields();
    return TemplateBuilder::Release(*scene);
}

std::vector<std::string> Assets::SceneNames()
{
    return IndexOf(TheStore().m_scenes).Names();
}

std::vector<std::string> Assets::TemplateNames()
{
    return IndexOf(TheStore().m_templates).Names();
}

std::optional<std::string> Assets::ReadText(const std::filesystem::path& p_file)
{
    std::ifstream stream(p_file, std::ios::binary);
    std::ostringstream text;
    // Inserting a buffer without any characters sets the stream's fail bit, so an empty file ends
    // here too.
    if (!stream || !(text << stream.rdbuf()))
        return std::nullopt;
    return std::move(text).str();
}

std::string Assets::ShortPath(const std::filesystem::path& p_file)
{
    const auto relative = p_file.lexically_relative(Folder());
    // Below the folder, "templates/ui/Panel.json" comes out; a file beside it gives
    // "../other/a.json", which is cut to "a.json". The result is empty when one path is absolute
    // and the other isn't.
    return relative.empty() || relative.native().starts_with("..") ? p_file.filename().string() : relative.generic_string();
}

// Moves the objects to m_retired, which keeps plain pointers to them valid. m_incomplete isn't
// emptied, so IsWhole still answers for retired templates.
void Assets::Clear()
{
    Store& store = TheStore();
    const auto clear = [&](Kind& p_kind)
    {
        for (auto& [name, object] : p_kind.m_loaded)
            store.m_retired.push_back(std::move(object));
        p_kind.m_loaded.clear();
        p_kind.m_missing.clear();
        p_kind.m_index.reset();
    };
    for (auto& [type, kind] : store.m_kinds)
        clear(kind);
    clear(store.m_data);
    clear(store.m_templates);
    clear(store.m_scenes);
}
