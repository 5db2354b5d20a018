/*
 * Draws the live object tree and, for the object clicked there, widgets that write changes
 * straight back. DrawTree sets the selection and DrawSelected locks it anew at each drawing, so a
 * hint takes the place of the fields when the object is gone. Component fields come from the
 * type's description and go through FieldEditor.
 */
#include "engine/debug/ObjectInspector.h"

#include "engine/debug/FieldEditor.h"
#include "engine/object/World.h"

#include <fmt/format.h>
#include <imgui.h>
#include <imgui_stdlib.h>

namespace
{
void DrawObjectFields(SceneObject& p_object)
{
    std::string name = p_object.Name();
    if (ImGui::InputText("name", &name))
        p_object.SetName(name);
    bool active = p_object.IsActiveSelf();
    if (ImGui::Checkbox("active", &active))
        p_object.SetActive(active);
    ImGui::SameLine();
    ImGui::TextDisabled("layer %s", std::string(Layers::Name(p_object.m_layer)).c_str());
    glm::vec3 position = p_object.LocalPosition(), rotation = p_object.LocalEuler(), scale = p_object.LocalScale();
    if (ImGui::DragFloat3("position", &position.x, 0.05f))
        p_object.SetLocalPosition(position);
    if (ImGui::DragFloat3("rotation", &rotation.x, 0.5f))
        p_object.SetLocalEuler(rotation);
    if (ImGui::DragFloat3("scale", &scale.x, 0.01f))
        p_object.SetLocalScale(scale);
}

void DrawComponent(Component& p_component)
{
    const Type& type = p_component.GetType();
    if (!ImGui::CollapsingHeader(type.m_name.c_str(), ImGuiTreeNodeFlags_DefaultOpen))
        return;
    bool enabled = p_component.IsEnabled();
    if (ImGui::Checkbox("enabled", &enabled))
        p_component.SetEnabled(enabled);
    // Each value is read just before its widget, so it already shows what setting an earlier field
    // has changed.
    for (const Field& field : type.m_fields)
        if (const auto changed = FieldEditor::Draw(field, field.Get(p_component)))
            field.Set(p_component, *changed);
}
} // namespace

void ObjectInspector::DrawTree()
{
    for (const auto& root : World::Current().Roots())
        DrawNode(*root);
}

void ObjectInspector::DrawNode(SceneObject& p_object)
{
    // OpenOnArrow leaves a click on the name free for selecting.
    ImGuiTreeNodeFlags flags = ImGuiTreeNodeFlags_OpenOnArrow | ImGuiTreeNodeFlags_SpanAvailWidth;
    if (p_object.ChildCount() == 0)
        flags |= ImGuiTreeNodeFlags_Leaf;
    if (_selected == &p_object)
        flags |= ImGuiTreeNodeFlags_Selected;
    ImGui::PushStyleColor(ImGuiCol_Text, ImGui::GetStyleColorVec4(p_object.IsActive() ? ImGuiCol_Text : ImGuiCol_TextDisabled));
    // The address serves as ID, so objects of the same name open separately and a renamed one
    // stays open.
    const bool open = ImGui::TreeNodeEx(&p_object, flags, "%s", p_object.Name().empty() ? "(no name)" : p_object.Name().c_str());
    ImGui::PopStyleColor();
    // Refers to the item drawn last, so it must come before the children are drawn.
    if (ImGui::IsItemClicked())
        _selected = p_object;
    if (!open)
        return;
    for (const auto& child : p_object.Children())
        DrawNode(*child);
    ImGui::TreePop();
}

void ObjectInspector::DrawSelected()
{
    // Held for the whole drawing: a changed field may destroy the object.
    const auto object = _selected.Lock();
    if (!object)
        return ImGui::TextDisabled("Select an object in the tree.");
    ImGui::PushID(object.get());
    ImGui::PushItemWidth(ImGui::GetContentRegionAvail().x * 0.6f);
    DrawObjectFields(*object);
    // Loops over a copy, since a changed field may add or remove components; one destroyed
    // meanwhile is skipped.
    for (const auto& component : std::vector(object->Components()))
    {
        // Two components of one type have the same labels; the address keeps their widgets apart.
        ImGui::PushID(component.get());
        if (!component->IsDestroyed())
            DrawComponent(*component);
        ImGui::PopID();
    }
    ImGui::PopItemWidth();
    ImGui::PopID();
}
