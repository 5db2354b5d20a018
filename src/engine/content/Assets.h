#pragma once
// Everything the game loads by name, from the text files under assets/.
//
// The first folder says the kind: assets/templates/ui/Panel.json is a template. An asset is found by its path inside its kind's folder
// without the ending ("ui/Panel"), or by the end of that path when only one asset has it ("Panel"). All but scenes are loaded once, shared,
// and kept until Clear. When an asset can't be loaded, the caller gets null or the stand-in of its kind.
#include "engine/object/Asset.h"
#include "engine/object/Type.h"
#include "engine/object/Value.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

class SceneObject;

class Assets
{
public:
    /// Reads one file; null when it can't be used. Assets doesn't log why.
    using Loader = std::function<std::shared_ptr<Asset>(const std::filesystem::path& p_file)>;

    /// For tests: uses another folder as assets/ and forgets what was loaded.
    static void SetFolder(const std::filesystem::path& p_folder);
    static const std::filesystem::path& Folder();

    /// Registers a kind of asset: its class, its folder below assets/, the endings of its files ({".svg"}), its loader, and what replaces a
    /// missing or broken asset (null without p_default).
    template <class T>
    static void AddKind(std::string_view p_folder, std::vector<std::string> p_endings, Loader p_load,
                        std::function<std::shared_ptr<Asset>()> p_default = {})
    {
        AddKind(typeid(T), p_folder, std::move(p_endings), std::move(p_load), std::move(p_default));
    }

    /// The asset, the stand-in of its kind, or null. T may also be a DataAsset's class (files in assets/data/).
    template <class T>
    static std::shared_ptr<T> Load(std::string_view p_name)
    {
        return std::dynamic_pointer_cast<T>(Load(typeid(T), p_name));
    }
    /// Every asset of the class, sorted by name. p_folder ("Sequences") limits this to a folder inside the kind's own.
    template <class T>
    static std::vector<std::shared_ptr<T>> LoadAll(std::string_view p_folder = {})
    {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& name : Names(typeid(T), p_folder))
            if (auto asset = Load<T>(name))
                all.push_back(std::move(asset));
        return all;
    }
    /// Whether the name leads to a file; logs nothing.
    template <class T>
    static bool Has(std::string_view p_name)
    {
        return Has(typeid(T), p_name);
    }
    static std::vector<std::string> Names(std::type_index p_class, std::string_view p_folder = {});

    /// A template's object tree, which never wakes: read, change or Instantiate it. Never null: a missing or broken one is logged and
    /// replaced by "Missing" or an empty object.
    static std::shared_ptr<SceneObject> LoadTemplate(std::string_view p_name);
    /// Whether a loaded template has all its parts. False for a stand-in, and when a component or another template in it is missing or
    /// broken.
    static bool IsWhole(const SceneObject& p_template);

    static bool HasTemplate(std::string_view p_name);
    /// The objects of a scene file, asleep; null when it is missing (not logged) or can't be read.
    static std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> LoadScene(std::string_view p_name);
    /// Whether the template is still being read: nothing may extend it yet.
    static bool IsBeingBuilt(std::string_view p_template);
    static std::vector<std::string> SceneNames();
    static std::vector<std::string> TemplateNames();

    /// A whole text file; none when it is empty or can't be read.
    static std::optional<std::string> ReadText(const std::filesystem::path& p_file);

    /// Forgets everything that was loaded; pointers to it stay valid.
    static void Clear();

    /// A file's path below assets/, or the name alone of any other file, for log lines.
    static std::string ShortPath(const std::filesystem::path& p_file);

    static std::shared_ptr<Object> Load(std::type_index p_class, std::string_view p_name);
    static bool Has(std::type_index p_class, std::string_view p_name);

private:
    static void AddKind(std::type_index p_class, std::string_view p_folder, std::vector<std::string> p_endings, Loader p_load,
                        std::function<std::shared_ptr<Asset>()> p_default);
};
