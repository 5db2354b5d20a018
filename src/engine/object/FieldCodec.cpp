/*
 * Translates a callback between its text in content and a target component, an operation name and
 * constants. Reading splits the text, finds the object through the resolver, then the component by
 * class, and last checks that the component's type has the operation. A failing step returns its
 * own message; an empty string means success. The callback is filled along the way, so a caller
 * must drop it when a message comes back.
 */
#include "engine/object/FieldCodec.h"

#include "engine/object/Component.h"

namespace
{
Component* FindByName(const SceneObject& p_object, std::string_view p_class)
{
    const Type* const type = Type::Find(p_class);
    for (const auto& component : p_object.Components())
        if (type && !component->IsDestroyed() && component->GetType().Is(*type))
            return component.get();
    return nullptr;
}
} // namespace

std::string FieldHelp::ReadCallback(const Value& p_value, Resolver* p_resolver, Callback& p_callback)
{
    const bool withConstant = p_value.IsList() && p_value.Size() > 0;
    const std::string& text = withConstant ? p_value[0].AsText() : p_value.AsText();
    const auto slash = text.rfind('/');
    // For "Panel/Popup.Close" the path is "Panel" and the call "Popup.Close", which the dot splits
    // into class and operation. A slash at the very start is kept, so "/Popup.Close" looks up "/".
    const std::string path = slash == std::string::npos ? "" : text.substr(0, slash == 0 ? 1 : slash);
    const std::string call = text.substr(slash == std::string::npos ? 0 : slash + 1);
    const auto dot = call.rfind('.');
    if (dot == std::string::npos || !p_resolver)
        return Expected("a call like \"Panel/Popup.Close\"", p_value);

    SceneObject* const object = p_resolver->FindObject(path);
    if (!object)
        return fmt::format("there is no object \"{}\"", path);
    p_callback.m_target = FindByName(*object, call.substr(0, dot));
    if (!p_callback.m_target)
        return fmt::format("\"{}\" has no component {}", object->Path(), call.substr(0, dot));
    p_callback.m_operation = call.substr(dot + 1);
    // The first item is the call itself, so the constants start at the second.
    if (withConstant)
        p_callback.m_constants.assign(p_value.Items().begin() + 1, p_value.Items().end());
    const Type& type = p_callback.m_target->GetType();
    const int constants = static_cast<int>(p_callback.m_constants.size());
    if (!type.FindOperation(p_callback.m_operation, constants == 0 ? -1 : constants))
        return fmt::format("{} has no operation \"{}\" with {} constants", type.m_name, p_callback.m_operation, constants);
    return {};
}

Value FieldHelp::WriteCallback(const Callback& p_callback)
{
    const std::string text = p_callback.m_target ? fmt::format("{}/{}.{}", p_callback.m_target->Owner().Path(),
                                                               p_callback.m_target->GetType().m_name, p_callback.m_operation)
                                                 : std::string();
    if (p_callback.m_constants.empty())
        return text;
    Value list = Value::NewList();
    list.Add(text);
    for (const Value& constant : p_callback.m_constants)
        list.Add(constant);
    return list;
}
