/*
 * Turns a content file into a tree of objects in two passes. Build or BuildScene first makes the
 * objects and components: Make creates or copies an object, Fill applies its members, and
 * AddChildren leads back to both. Component fields only collect in _pending meanwhile. SetFields
 * must follow to set them, once all objects exist that they may name by path. _isWhole turns false
 * when a component or a base template is missing or broken.
 */
#include "engine/content/TemplateBuilder.h"

#include "engine/content/Assets.h"
#include "engine/content/Tags.h"
#include "engine/object/Component.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/TreeCopier.h"
#include "engine/object/World.h"

#include <algorithm>
#include <fmt/format.h>

std::shared_ptr<SceneObject> TemplateBuilder::Build(const std::string& p_defaultName)
{
    auto root = Make(_file.Content());
    // The default also replaces a name that came with the extended template.
    if (!_file.Content().Has("name"))
        root->_name = p_defaultName;
    return root;
}

std::shared_ptr<SceneObject> TemplateBuilder::BuildScene(const std::string& p_name)
{
    auto scene = std::make_shared<SceneObject>();
    scene->_name = p_name;
    for (const auto& [name, value] : _file.Content().Members())
        if (name != "objects")
            _file.Complain(_file.Content(), name, fmt::format("a scene has \"objects\", not \"{}\"", name));
    // The scene object has no inherited children, so each entry becomes a new object.
    AddChildren(*scene, _file.Content()["objects"]);
    return scene;
}

std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> TemplateBuilder::Release(SceneObject& p_scene)
{
    auto roots = std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(std::move(p_scene._children));
    // A moved-from vector needn't be empty by the standard, so it is cleared.
    p_scene._children.clear();
    // The scene object may be destroyed after this, and the roots must not point to it.
    for (const auto& root : *roots)
        root->_parent = nullptr;
    return roots;
}

/// A new object, or a copy of the template that it extends, with its own members on top.
std::shared_ptr<SceneObject> TemplateBuilder::Make(const Value& p_object)
{
    std::shared_ptr<SceneObject> object;
    if (const Value& name = p_object["extends"]; !name.IsNone())
    {
        // Without this check, two templates that extend each other would load without end.
        // LoadTemplate never returns null, so a null base always means such a circle.
        const auto base = Assets::IsBeingBuilt(name.AsText()) ? nullptr : Assets::LoadTemplate(name.AsText());
        // Copied, because the loaded template is shared and the members below change the object.
        if (base)
            object = TreeCopier::Copy(*base);
        else
            _file.Complain(p_object, "extends", fmt::format("\"{}\" is still being read itself: the two need each other", name.AsText()));
        _isWhole = _isWhole && base && Assets::IsWhole(*base);
    }
    if (!object)
        object = std::make_shared<SceneObject>();
    Fill(*object, p_object);
    return object;
}

// Also runs on inherited children, so members that aren't listed keep their inherited values. A
// single number as scale counts for all three axes: 2 gives (2, 2, 2).
void TemplateBuilder::Fill(SceneObject& p_object, const Value& p_members)
{
    for (const auto& [name, value] : p_members.Members())
    {
        if (name == "name")
            p_object._name = value.AsText();
        else if (name == "tag")
        {
            p_object.m_tag = value.AsText();
            if (!Tags::IsKnown(p_object.m_tag))
                _file.Complain(p_members, name, fmt::format("there is no tag \"{}\"", p_object.m_tag));
        }
        else if (name == "active")
            p_object._activeSelf = value.AsBool(true);
        else if (name == "layer")
        {
            const int layer = Layers::Index(value.AsText());
            if (layer < 0)
                _file.Complain(p_members, name, fmt::format("there is no layer \"{}\"", value.AsText()));
            // An unknown layer, such as -1, becomes layer 0.
            p_object.m_layer = std::max(layer, 0);
        }
        else if (name == "position")
            p_object.SetLocalPosition(Vector(p_members, name, p_object.LocalPosition()));
        else if (name == "rotation")
            p_object.SetLocalEuler(Vector(p_members, name, p_object.LocalEuler()));
        else if (name == "scale")
            p_object.SetLocalScale(value.IsNumber() ? glm::vec3(value.AsFloat()) : Vector(p_members, name, p_object.LocalScale()));
        else if (name == "components")
            AddComponents(p_object, value);
        else if (name == "children")
            AddChildren(p_object, value);
        else if (name != "extends")
            _file.Complain(p_members, name, fmt::format("an object has no member \"{}\"", name));
    }
}

// A value that isn't three numbers is logged, and p_default, the object's present value, stays.
glm::vec3 TemplateBuilder::Vector(const Value& p_members, std::string_view p_name, const glm::vec3& p_default) const
{
    const Value& value = p_members[p_name];
    const bool good = value.Size() == 3 && value[0].IsNumber() && value[1].IsNumber() && value[2].IsNumber();
    if (!good)
        _file.Complain(p_members, p_name, fmt::format("{}: {}", p_name, FieldHelp::Expected("[x, y, z]", value)));
    return good ? glm::vec3(value[0].AsFloat(), value[1].AsFloat(), value[2].AsFloat()) : p_default;
}

/// "Text": {...} changes the object's first Text (or derived component), or adds a Text; "Text#2" means the second.
void TemplateBuilder::AddComponents(SceneObject& p_object, const Value& p_components)
{
    for (const auto& [key, members] : p_components.Members())
    {
        const auto hash = key.find('#');
        // Without a '#', hash is npos and substr takes the whole key.
        const std::string name = key.substr(0, hash);
        int number = hash == std::string::npos ? 1 : std::atoi(key.c_str() + hash + 1);
        const Type* const type = Type::Find(name);
        if (!type || !type->m_isComponent || !type->m_create)
        {
            _file.Complain(p_components, key, fmt::format("there is no component \"{}\"", name));
            _isWhole = false;
            continue;
        }
        Component* component = nullptr;
        // Counts down over the fitting components: with Image, Text, Text and "Text#2", number
        // goes from 2 to 1 at the first Text and to 0 at the second, which is taken. It is
        // negative after that, so nothing later matches.
        for (const auto& each : p_object._components)
            if (each->_type->Is(*type) && --number == 0)
                component = each.get();
        if (!component)
            component = &p_object.AddComponent(*type);
        // Order and enabled are set at once, with the present value as default, so an inherited
        // component keeps what the file leaves out.
        component->_order = members["order"].AsInt(component->_order);
        component->_enabled = members["enabled"].AsBool(component->_enabled);
        _pending.push_back({Share(*component), members});
    }
}

void TemplateBuilder::AddChildren(SceneObject& p_object, const Value& p_children)
{
    // Only inherited children are changed: a file may list several of one name.
    const auto inheritedCount = static_cast<std::ptrdiff_t>(p_object._children.size());
    for (const Value& each : p_children.Items())
    {
        // Taken anew in each round, since push_back below may move the vector's storage.
        const auto end = p_object._children.begin() + inheritedCount;
        const auto inherited =
            std::find_if(p_object._children.begin(), end,
                         [&](const auto& p_child) { return !p_child->_name.empty() && p_child->_name == each["name"].AsText(); });
        // An entry with "extends" becomes a new child even if an inherited one has its name. With
        // Title inherited, the entries Title, Row, Row change Title and add two Rows.
        if (inherited != end && !each.Has("extends"))
        {
            Fill(**inherited, each);
            continue;
        }
        const auto child = Make(each);
        child->_parent = &p_object;
        p_object._children.push_back(child);
    }
}

// Only members from this file are waiting here; copied components already got their template's
// values, because a template can't be extended before its own SetFields is done.
void TemplateBuilder::SetFields()
{
    for (const Pending& pending : _pending)
    {
        // FindObject starts its search here, so paths count from the object that owns the
        // component.
        _holder = &pending.m_component->Owner();
        ReadFields(_file, pending.m_members, pending.m_component->GetType(), *pending.m_component, *this, {"enabled", "order"});
    }
    _pending.clear();
}

SceneObject* TemplateBuilder::FindObject(std::string_view p_path)
{
    return _holder->Find(p_path);
}
