/*
 * Shows one described field as an ImGui widget and hands back a new value only when it was
 * changed; storing that in the component is left to the caller. The kind of the present value, not
 * the field's description, selects the widget. Kinds without an editor become a line of text.
 */
#include "engine/debug/FieldEditor.h"

#include "engine/object/Asset.h"
#include "engine/object/Component.h"

#include <fmt/format.h>
#include <imgui.h>
#include <imgui_stdlib.h>

namespace
{
/// The value as text; objects by path and assets by name, since both are null in JSON.
std::string Describe(const Value& p_value)
{
    if (const auto object = p_value.As<SceneObject>())
        return object->Path();
    if (const auto component = p_value.As<Component>())
        return component->Owner().Path();
    if (const auto asset = p_value.As<Asset>())
        return asset->m_assetName.empty() ? "(made by code)" : asset->m_assetName;
    if (!p_value.IsList())
        return p_value.ToText();
    std::string list;
    // Items go through Describe again, so a list of two objects reads as their two paths with a
    // comma between. Inner lists join the same line without brackets.
    for (const Value& item : p_value.Items())
        list += (list.empty() ? "" : ", ") + Describe(item);
    return list;
}

bool DrawEnum(const char* p_name, const Field& p_field, Value& p_value)
{
    // A copy, because the loop replaces p_value while later names are still compared with the old
    // one.
    const std::string present(p_value.TryGet<EnumValue>()->m_name);
    bool changed = false;
    if (!ImGui::BeginCombo(p_name, present.c_str()))
        return false;
    for (const std::string& name : FieldEditor::EnumNames(p_field.KindText()))
        if (ImGui::Selectable(name.c_str(), name == present))
        {
            // The choice leaves as the plain name, not as an EnumValue, so setting the field must
            // accept the name.
            p_value = Value(name);
            changed = true;
        }
    ImGui::EndCombo();
    return changed;
}

/// Lets the widget edit a copy of the value, and stores the copy when it changed.
template <class T, class Widget>
bool Edit(Value& p_value, const Widget& p_widget)
{
    // T must match the kind of the value, since the result of TryGet is used unchecked; the cases
    // of DrawWidget see to that.
    T copy = *p_value.TryGet<T>();
    if (!p_widget(copy))
        return false;
    p_value = Value(copy);
    return true;
}

bool DrawWidget(const char* p_name, const Field& p_field, Value& p_value)
{
    switch (p_value.GetKind())
    {
    case Value::Kind::Bool:
        return Edit<bool>(p_value, [&](bool& p_copy) { return ImGui::Checkbox(p_name, &p_copy); });
    case Value::Kind::Int:
        return Edit<std::int32_t>(p_value, [&](std::int32_t& p_copy) { return ImGui::InputInt(p_name, &p_copy); });
    case Value::Kind::Long:
        return Edit<std::int64_t>(p_value, [&](std::int64_t& p_copy) { return ImGui::InputScalar(p_name, ImGuiDataType_S64, &p_copy); });
    case Value::Kind::Float:
        return Edit<float>(p_value, [&](float& p_copy) { return ImGui::DragFloat(p_name, &p_copy, 0.01f); });
    case Value::Kind::Double:
        return Edit<double>(p_value, [&](double& p_copy) { return ImGui::InputDouble(p_name, &p_copy); });
    case Value::Kind::Text:
        return Edit<std::string>(p_value, [&](std::string& p_copy) { return ImGui::InputText(p_name, &p_copy); });
    case Value::Kind::Enum:
        return DrawEnum(p_name, p_field, p_value);
    case Value::Kind::Vector2:
        return Edit<glm::vec2>(p_value, [&](glm::vec2& p_copy) { return ImGui::DragFloat2(p_name, &p_copy.x, 0.01f); });
    case Value::Kind::Vector3:
        return Edit<glm::vec3>(p_value, [&](glm::vec3& p_copy) { return ImGui::DragFloat3(p_name, &p_copy.x, 0.01f); });
    case Value::Kind::Vector4:
        return Edit<glm::vec4>(p_value, [&](glm::vec4& p_copy) { return ImGui::DragFloat4(p_name, &p_copy.x, 0.01f); });
    case Value::Kind::Color:
        return Edit<Color>(p_value, [&](Color& p_copy) { return ImGui::ColorEdit4(p_name, &p_copy.r); });
    default:
        ImGui::LabelText(p_name, "%s", Describe(p_value).c_str());
        return false;
    }
}
} // namespace

std::vector<std::string> FieldEditor::EnumNames(std::string_view p_kind)
{
    constexpr std::string_view start = "one of ";
    std::vector<std::string> names;
    // With "one of Left Right", rest starts as "Left Right". The blank at 4 gives "Left" and 5
    // characters go; then no blank is found, so min takes the size, 5, gives "Right" and empties
    // rest, which ends the loop.
    for (std::string_view rest = p_kind.starts_with(start) ? p_kind.substr(start.size()) : ""; !rest.empty();)
    {
        const auto blank = std::min(rest.find(' '), rest.size());
        names.emplace_back(rest.substr(0, blank));
        rest.remove_prefix(std::min(blank + 1, rest.size()));
    }
    return names;
}

std::optional<Value> FieldEditor::Draw(const Field& p_field, Value p_value)
{
    // ImGui needs a zero-terminated label and also derives the widget's ID from it, so callers
    // must push an ID of their own around fields that may share a name.
    const std::string name(p_field.m_name);
    return DrawWidget(name.c_str(), p_field, p_value) ? std::optional(std::move(p_value)) : std::nullopt;
}
