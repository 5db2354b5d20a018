/*
 * Walks a context value by value, through nested lists, and builds a new dictionary in either
 * direction. GetValue reduces enums, vectors, objects and dictionaries to numbers, texts and
 * lists; ParseValue has only the look of a text to tell what it was. The two must therefore agree
 * on the forms: a change to kSequenceIdKey or to the vector text affects both.
 */
#include "sequence/engine/JSONContext.h"

#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

#include <boost/algorithm/string/erase.hpp>
#include <fmt/format.h>

namespace
{
Value StoredObject(const std::shared_ptr<Object>& p_object)
{
    // Sequence assets are the one kind of object that can be found again, by the id behind the
    // prefix.
    if (const auto sequence = std::dynamic_pointer_cast<SequenceData>(p_object))
        return std::string(JSONContext::kSequenceIdKey) + sequence->m_id;
    return Script::NameOf(p_object.get()); // only a name: reading doesn't turn it back into the object
}

Value ParseText(const std::string& p_text)
{
    // Tested first, so an id is never tried as a vector. "@seqId:intro" asks the SequenceSystem
    // for "intro".
    if (p_text.find(JSONContext::kSequenceIdKey) != std::string::npos)
        return SequenceSystem::GetSequence(boost::algorithm::erase_all_copy(p_text, JSONContext::kSequenceIdKey));
    glm::vec2 point;
    if (Quorvel::Utils::TryParseVector2(p_text, point))
        return point;
    glm::vec3 position;
    if (Quorvel::Utils::TryParseVector3(p_text, position))
        return position;
    return p_text;
}

/// The element type of a list that begins with p_first; void (untyped) for objects and all other kinds.
std::type_index ElementType(const Value& p_first)
{
    using enum Value::Kind;
    switch (p_first.GetKind())
    {
    case Bool:
        return typeid(bool);
    case Int:
    case Long:
        return typeid(std::int64_t);
    case Float:
    case Double:
        return typeid(double);
    case Text:
        return typeid(std::string);
    case Vector2:
        return typeid(glm::vec2);
    case Vector3:
        return typeid(glm::vec3);
    default:
        return typeid(void);
    }
}
} // namespace

std::shared_ptr<Dictionary> JSONContext::GetDictionary(const Dictionary& p_context)
{
    auto stored = std::make_shared<Dictionary>();
    for (const auto& [key, value] : p_context)
        stored->Set(key, GetValue(value));
    return stored;
}

Value JSONContext::GetValue(const Value& p_value)
{
    using enum Value::Kind;
    Value::List items;
    switch (p_value.GetKind())
    {
    case Enum:
        return p_value.TryGet<EnumValue>()->m_number;
    case Vector2:
        return VectorText(*p_value.TryGet<glm::vec2>());
    case Vector3:
        return VectorText(*p_value.TryGet<glm::vec3>());
    case Object:
        return StoredObject(p_value.As<::Object>());
    case List:
        for (const Value& item : p_value.Items())
            items.push_back(GetValue(item));
        return items;
    // Goes one way only: { "a": 1 } becomes a list with the text "[a, 1]", and ParseValue leaves
    // it a list.
    case Dictionary:
        for (const auto& [key, value] : p_value.Members())
            items.push_back(fmt::format("[{}, {}]", key, value.ToText()));
        return items;
    default:
        return p_value;
    }
}

std::shared_ptr<Dictionary> JSONContext::ParseDictionary(const Dictionary& p_stored)
{
    auto context = std::make_shared<Dictionary>();
    for (const auto& [key, value] : p_stored)
        context->Set(key, ParseValue(value));
    return context;
}

Value JSONContext::ParseValue(const Value& p_stored)
{
    if (const auto* const enumerator = p_stored.TryGet<EnumValue>())
        return enumerator->m_number;
    if (p_stored.IsText())
        return ParseText(p_stored.AsText());
    if (!p_stored.IsList())
        return p_stored;
    Value::List items;
    for (const Value& item : p_stored.Items())
        items.push_back(ParseValue(item));
    // Taken from the first item after parsing, so a list of vector texts becomes a list of
    // vectors. Script::IsListOfObjects depends on this type.
    if (!items.empty())
        items.m_element = ElementType(items.front());
    return items;
}
