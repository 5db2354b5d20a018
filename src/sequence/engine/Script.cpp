/*
 * Helpers through which script functions read contexts and find what a sequence acts on. The typed
 * readers fetch a value with Entry, check its kind, and leave through Fail, which throws a
 * ScriptError naming the key. Other lookups, such as FindPosition, AgentGroup and GroupOf, answer
 * with an empty result instead, so their callers must test it.
 */
#include "sequence/engine/Script.h"

#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/FieldCodec.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SharedContext.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <iterator>
#include <map>

// Never returns; the readers rely on this and use the value right after their check without
// another branch.
void Script::Fail(std::string_view p_expected, std::string_view p_key)
{
    throw ScriptError(fmt::format("needs {} under \"{}\"", p_expected, p_key));
}

bool Script::IsWhole(const Value& p_value)
{
    using enum Value::Kind;
    return p_value.GetKind() == Int || p_value.GetKind() == Long || p_value.GetKind() == Enum;
}

bool Script::IsDecimal(const Value& p_value)
{
    return p_value.GetKind() == Value::Kind::Float || p_value.GetKind() == Value::Kind::Double;
}

// Gives one shape for all inputs: nothing becomes an empty list, a single value a list of one, and
// [a, none, b] becomes [a, b]. The result is a new list, so callers may change it while the source
// stays as it is.
Value::List Script::ElementsOf(const Value& p_value)
{
    Value::List elements;
    if (p_value.IsList())
        std::ranges::copy_if(p_value.Items(), std::back_inserter(elements), [](const Value& p_each) { return !p_each.IsNone(); });
    else if (!p_value.IsNone())
        elements.push_back(p_value);
    return elements;
}

bool Script::IsListOfObjects(const Value& p_value)
{
    // Lists of plain values carry their element type; void marks an untyped list, as in
    // JSONContext.
    return p_value.IsList() && p_value.Items().m_element == typeid(void);
}

Value Script::NamedEnumerator(const std::type_info& p_type, const char* p_name, int p_number)
{
    static std::map<std::type_index, std::string> names; // an EnumValue only points at its type's name
    // A map's nodes don't move when others are added, so the text that earlier enumerators point
    // at stays in place.
    std::string& type = names[p_type];
    if (type.empty())
        type = TypeNameOf(p_type);
    return EnumValue{type, p_name, p_number};
}

const Value& Script::Entry(const Dictionary& p_context, std::string_view p_key)
{
    const Value* const value = p_context.Find(p_key);
    if (!value)
        Fail("a value", p_key);
    return *value;
}

int Script::Whole(const Dictionary& p_context, std::string_view p_key)
{
    const Value& value = Entry(p_context, p_key);
    // Judged by kind and not by value: a decimal 3.0 is refused, an enumerator gives its number.
    if (!IsWhole(value))
        Fail("a whole number", p_key);
    const auto* const enumerator = value.TryGet<EnumValue>();
    return enumerator ? static_cast<int>(enumerator->m_number) : value.AsInt();
}

float Script::Decimal(const Dictionary& p_context, std::string_view p_key)
{
    const Value& value = Entry(p_context, p_key);
    // The counterpart of Whole and just as strict: the whole number 3 is refused. Number takes
    // both.
    if (!IsDecimal(value))
        Fail("a decimal", p_key);
    return value.AsFloat();
}

bool Script::Truth(const Dictionary& p_context, std::string_view p_key)
{
    const Value& value = Entry(p_context, p_key);
    if (value.GetKind() != Value::Kind::Bool)
        Fail("true or false", p_key);
    return value.AsBool();
}

float Script::Number(const Dictionary& p_context, std::string_view p_key)
{
    const Value& value = Entry(p_context, p_key);
    if (value.IsNumber())
        return value.AsFloat();
    const std::string& text = value.AsText();
    float number = 0;
    // from_chars needs the number at the very start and stops where it ends: "2.5" and "2.5s" both
    // give 2.5, while "+2" and " 2" fail. The decimal separator is a point in every locale.
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc() || text.empty())
        Fail("a number", p_key);
    return number;
}

glm::vec3 Script::Position(const Dictionary& p_context, std::string_view p_key)
{
    const auto position = FindPosition(p_context, p_key);
    if (!position)
        Fail("a position", p_key);
    return *position;
}

TeamPlayer Script::Team(const Dictionary& p_context, std::string_view p_key)
{
    // Goes through the value's text, so the entry needn't be of one particular kind.
    const auto team = EnumFrom<TeamPlayer>(Entry(p_context, p_key).ToText());
    if (!team || (*team != TeamPlayer::Passive && *team != TeamPlayer::Active)) // a number needn't be a valid side
        Fail("a side", p_key);
    return *team;
}

std::optional<glm::vec3> Script::FindPosition(const Dictionary& p_context, std::string_view p_key)
{
    const Value* const value = p_context.Find(p_key);
    // A missing key and a value of another kind both give nothing; Position turns that into a
    // failure.
    const auto* const position = value ? value->TryGet<glm::vec3>() : nullptr;
    return position ? std::optional(*position) : std::nullopt;
}

std::shared_ptr<Value::List> Script::List(const Dictionary& p_context, std::string_view p_key)
{
    const Value& value = Entry(p_context, p_key);
    if (!value.IsList())
        Fail("a list", p_key);
    return value.AsList();
}

Dictionary& Script::Context(const Sequence& p_sequence, bool p_permanent)
{
    return p_permanent ? *p_sequence.m_contextPermanent : *p_sequence.m_context;
}

Dictionary& Script::Context(const Sequence& p_sequence, std::string_view p_sharedContext)
{
    // An empty name stands for the sequence's own context, here and in Save.
    return p_sharedContext.empty() ? *p_sequence.m_context : *SharedContext::GetContext(p_sharedContext);
}

void Script::Save(const Sequence& p_sequence, std::string_view p_sharedContext, std::string_view p_key, Value p_value)
{
    // The value must be in place before the event goes out, because hearers such as
    // FollowTransformSharedContext read the context as soon as they are told. A sequence's own
    // context raises no event.
    Context(p_sequence, p_sharedContext).Set(p_key, std::move(p_value));
    if (!p_sharedContext.empty())
        NotificationSystem::Publish(SharedContextUpdateEvent{std::string(p_sharedContext)});
}

Dictionary& Script::AgentContext(const Sequence& p_sequence)
{
    const auto agent = p_sequence.Agent();
    // The agent can be gone while its sequence still exists. There is no dictionary to refer to
    // then, so this throws, whereas AgentGroup returns an empty list.
    if (!agent)
        throw ScriptError("has no agent any more");
    return *agent->m_context;
}

Value::List Script::AgentGroup(const Sequence& p_sequence, std::string_view p_key)
{
    const auto agent = p_sequence.Agent();
    const Value* const group = agent ? agent->m_context->Find(p_key) : nullptr;
    return group ? ElementsOf(*group) : Value::List();
}

std::string Script::NameOf(const Object* p_object)
{
    if (!p_object)
        return "nobody";
    if (const auto* const object = dynamic_cast<const SceneObject*>(p_object))
        return object->Path();
    // typeid of the dereferenced pointer gives the class of the object itself. An Animator on the
    // object "Army/Knight" is named "Army/Knight.Animator".
    const std::string name = TypeNameOf(typeid(*p_object));
    const auto* const component = dynamic_cast<const Component*>(p_object);
    return component ? fmt::format("{}.{}", component->Owner().Path(), name) : name;
}

std::shared_ptr<Unit> Script::OwnerUnit(const Sequence& p_sequence)
{
    return std::dynamic_pointer_cast<Unit>(p_sequence.Owner());
}

std::shared_ptr<SquadGroup> Script::OwnerGroup(const Sequence& p_sequence)
{
    return GroupOf(p_sequence.Owner());
}

SceneObject* Script::OwnerPlace(const Sequence& p_sequence)
{
    const auto agent = p_sequence.Agent();
    // A plain pointer that doesn't keep the object alive, unlike the result of PlaceOf; don't
    // store it.
    return agent ? agent->m_transform.Get() : nullptr;
}

std::shared_ptr<SquadGroup> Script::GroupOf(const Value& p_element)
{
    const auto unit = p_element.As<Unit>();
    // A unit without a group gives null; only an element that is no unit is tried as a group
    // itself.
    return unit ? unit->m_group.Lock() : p_element.As<SquadGroup>();
}

std::shared_ptr<SceneObject> Script::PlaceOf(const Value& p_element)
{
    if (auto object = p_element.As<SceneObject>())
        return object;
    // Anything but a scene object has its place through its agent, so an object without one gives
    // null.
    const auto agent = SequenceSystem::Agent(p_element.As<Object>());
    return agent ? agent->m_transform.Lock() : nullptr;
}

glm::vec3 Script::GroupCentre(const Sequence& p_sequence, std::string_view p_name)
{
    const auto group = p_sequence.GetElement(p_name).As<SquadGroup>();
    // An unknown name, an element of another type and a group without m_move all end in the same
    // failure.
    if (!group || !group->m_move)
        Fail("a squad group", p_name);
    return group->m_move->Centroid();
}
