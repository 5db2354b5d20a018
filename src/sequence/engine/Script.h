#pragma once
// How library functions read the values of sequences. As a rule, a value that is missing or of another kind throws a ScriptError that names
// its key. Don't catch it: the step logs it with the function's name, and the sequence goes on.
//
// Contexts that come from a recorded battle hold doubles where live ones have floats, and numbers where live ones have enumerators. These
// readers take both, so that a watched replay does the same.
#include "army/TeamPlayer.h"
#include "engine/object/Value.h"

#include <boost/describe/enum_to_string.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>

class SceneObject;
class Sequence;
class SquadGroup;
class Unit;

class ScriptError : public std::runtime_error
{
    using std::runtime_error::runtime_error;
};

namespace Script
{
/// Throws a ScriptError that says what was expected under which key.
[[noreturn]] void Fail(std::string_view p_expected, std::string_view p_key);

// --- Values ---
bool IsWhole(const Value& p_value);   ///< a whole number of any width, or an enumerator
bool IsDecimal(const Value& p_value); ///< a decimal of any width
/// Whether it is a list without an element type, which takes any element.
bool IsListOfObjects(const Value& p_value);

Value NamedEnumerator(const std::type_info& p_type, const char* p_name, int p_number);
/// An enumerator as a value: context.Set("team", Script::Enumerator(unit->m_team)).
template <class E>
Value Enumerator(E p_value)
{
    return NamedEnumerator(typeid(E), boost::describe::enum_to_string(p_value, ""), static_cast<int>(p_value));
}

/// The elements of a list, or a single value, as a new list. Leaves out None and destroyed objects.
Value::List ElementsOf(const Value& p_value);

// --- Entries of a context ---
const Value& Entry(const Dictionary& p_context, std::string_view p_key);
int Whole(const Dictionary& p_context, std::string_view p_key);     ///< throws for a decimal
float Decimal(const Dictionary& p_context, std::string_view p_key); ///< throws for a whole number
bool Truth(const Dictionary& p_context, std::string_view p_key);
float Number(const Dictionary& p_context, std::string_view p_key); ///< a number of any kind, or a text that begins with one
glm::vec3 Position(const Dictionary& p_context, std::string_view p_key);
/// The side under the key, as live contexts or recorded ones hold it: an enumerator, its name or its number.
TeamPlayer Team(const Dictionary& p_context, std::string_view p_key);
std::optional<glm::vec3> FindPosition(const Dictionary& p_context, std::string_view p_key); ///< none when the key holds no position
/// The stored list itself, which others may share: copy it before you call anything that may change it.
std::shared_ptr<Value::List> List(const Dictionary& p_context, std::string_view p_key);

// --- Dictionaries of a running sequence ---
Dictionary& Context(const Sequence& p_sequence, bool p_permanent);
/// The shared context of this name; the sequence's own when the name is empty.
Dictionary& Context(const Sequence& p_sequence, std::string_view p_sharedContext);
/// Sets an entry of the shared context of this name, and publishes SharedContextUpdateEvent. Without a name, sets it in the sequence's own.
void Save(const Sequence& p_sequence, std::string_view p_sharedContext, std::string_view p_key, Value p_value);
/// The context that all sequences of the owner share. Throws when the agent is gone.
Dictionary& AgentContext(const Sequence& p_sequence);
/// The elements under p_key in the agent's context; none when the agent or the entry is missing.
Value::List AgentGroup(const Sequence& p_sequence, std::string_view p_key);

// --- Owners and objects ---
/// A name for logs and recordings: the object's path in the scene, its class, or both; "nobody" for null.
std::string NameOf(const Object* p_object);
std::shared_ptr<Unit> OwnerUnit(const Sequence& p_sequence);        ///< null when the agent is gone or the owner isn't a unit
std::shared_ptr<SquadGroup> OwnerGroup(const Sequence& p_sequence); ///< the owner itself, or its group when it is a unit; else null
SceneObject* OwnerPlace(const Sequence& p_sequence);                ///< the owner's scene object; null when it or the agent is gone
/// A group itself, or a unit's group; null for anything else.
std::shared_ptr<SquadGroup> GroupOf(const Value& p_element);
/// A scene object itself, or that of an owner of sequences; null for anything else.
std::shared_ptr<SceneObject> PlaceOf(const Value& p_element);
/// The centre of the squad group under p_name in the context, or of the owner when p_name is empty. Throws for anything else, even a unit.
glm::vec3 GroupCentre(const Sequence& p_sequence, std::string_view p_name);
} // namespace Script
