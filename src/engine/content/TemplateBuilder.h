#pragma once
// Builds the sleeping object trees of a template or scene file.
//
//     { "name": "Timer", "extends": "ui/Panel",
//       "components": { "TimerDisplay": { "m_timerText": "Label" } },
//       "children": [{ "name": "Label", "extends": "ui/Text" }] }
//
// An object can also have "tag", "layer", "active", "position", "rotation" (degrees) and "scale". A component can also have "enabled", and
// an "order": components with a lower one run first. A link to an object or component is a path for SceneObject::Find. A scene file holds a
// list of such objects: { "objects": [...] }.
//
// Builds the whole tree before it sets fields, so that references find objects further down, and fields of two templates may name each
// other. A child with the name of an inherited child changes that one, unless it extends a template; any other is added.
#include "engine/content/ContentFile.h"
#include "engine/content/FieldReader.h"
#include "engine/object/SceneObject.h"

#include <memory>
#include <vector>

class TemplateBuilder : private AssetResolver
{
public:
    explicit TemplateBuilder(const ContentFile& p_file) : _file(p_file) {}

    /// The tree of a template file; SetFields completes it.
    std::shared_ptr<SceneObject> Build(const std::string& p_defaultName);
    /// The same for a scene: an object that holds the scene's objects ("objects": [...]).
    std::shared_ptr<SceneObject> BuildScene(const std::string& p_name);
    void SetFields();
    /// False when the file has an unknown component, or extends a template that is missing or not whole itself.
    bool IsWhole() const { return _isWhole; }

    /// Takes the scene's objects out of their holder.
    static std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> Release(SceneObject& p_scene);

private:
    struct Pending
    {
        std::shared_ptr<Component> m_component;
        Value m_members;
    };

    SceneObject* FindObject(std::string_view p_path) override;

    std::shared_ptr<SceneObject> Make(const Value& p_object);
    void Fill(SceneObject& p_object, const Value& p_members);
    void AddComponents(SceneObject& p_object, const Value& p_components);
    void AddChildren(SceneObject& p_object, const Value& p_children);
    glm::vec3 Vector(const Value& p_members, std::string_view p_name, const glm::vec3& p_default) const;

    const ContentFile& _file;
    std::vector<Pending> _pending;
    SceneObject* _holder = nullptr; ///< owner of the component whose fields are being set
    bool _isWhole = true;
};
