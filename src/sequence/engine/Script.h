#pragma once
// How library functions read what sequences give them. A value that is missing or of another kind is a ScriptError that
// names its key: let it pass, the step then logs it with the function's name and the sequence goes on.
//
// Contexts that come from a recorded battle hold whole numbers of 64 bits and double decimals where live ones have 32 bits,
// and numbers where live ones have enumerators. These readers take both, so that a watched replay does the same.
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
/// Throws the error that names the key.
[[noreturn]] void Fail(std::string_view p_expected, std::string_view p_key);

// --- Values ---
bool IsWhole(const Value& p_value);   ///< a whole number of any width, or an enumerator
bool IsDecimal(const Value& p_value); ///< of any width
/// A list that takes anything: one of units or numbers does not.
bool IsListOfObjects(const Value& p_value);

Value NamedEnumerator(const std::type_info& p_type, const char* p_name, int p_number);
/// For a context: context.Set("team", Script::Enumerator(unit->m_team)).
template <class E>
Value Enumerator(E p_value)
{
    return NamedEnumerator(typeid(E), boost::describe::enum_to_string(p_value, ""), static_cast<int>(p_value));
}

/// One element or many, as a new list without those that are gone.
Value::List ElementsOf(const Value& p_value);

// --- Entries of a context ---
const Value& Entry(const Dictionary& p_context, std::string_view p_key);
int Whole(const Dictionary& p_context, std::string_view p_key);     ///< a decimal is an error
float Decimal(const Dictionary& p_context, std::string_view p_key); ///< a whole number is an error
bool Truth(const Dictionary& p_context, std::string_view p_key);
float Number(const Dictionary& p_context, std::string_view p_key); ///< of any kind, or a text that is one
glm::vec3 Position(const Dictionary& p_context, std::string_view p_key);
/// A side as it stands in live contexts and in recorded ones: the enumerator, its name or its number.
TeamPlayer Team(const Dictionary& p_context, std::string_view p_key);
std::optional<glm::vec3> FindPosition(const Dictionary& p_context, std::string_view p_key); ///< nothing in place of the error
/// The very list, which others may hold too: copy it before you call anything that may change it.
std::shared_ptr<Value::List> List(const Dictionary& p_context, std::string_view p_key);

// --- Dictionaries of a running sequence ---
Dictionary& Context(const Sequence& p_sequence, bool p_permanent);
/// The shared context of this name; without a name the sequence's own.
Dictionary& Context(const Sequence& p_sequence, std::string_view p_sharedContext);
/// Sets an entry of that context, and tells those who follow it when it is shared.
void Save(const Sequence& p_sequence, std::string_view p_sharedContext, std::string_view p_key, Value p_value);
/// The one that all sequences of the owner share; an error when the agent is gone.
Dictionary& AgentContext(const Sequence& p_sequence);
/// Its entry's elements; none when the agent or the entry is missing.
Value::List AgentGroup(const Sequence& p_sequence, std::string_view p_key);

// --- Who ---
/// For people: where the object stands, or what it is.
std::string NameOf(const Object* p_object);
std::shared_ptr<Unit> OwnerUnit(const Sequence& p_sequence);        ///< null when the owner is none
std::shared_ptr<SquadGroup> OwnerGroup(const Sequence& p_sequence); ///< the owner, or its unit's group
SceneObject* OwnerPlace(const Sequence& p_sequence);                ///< where its sequences run; null when that is gone
/// A group itself, or a unit's group; null for anything else.
std::shared_ptr<SquadGroup> GroupOf(const Value& p_element);
/// A scene object itself, or where the owner of sequences stands; null for anything else.
std::shared_ptr<SceneObject> PlaceOf(const Value& p_element);
/// Where the squad group of this name is, the owner when there is no name; an error for anything else, a unit too.
glm::vec3 GroupCentre(const Sequence& p_sequence, std::string_view p_name);
} // namespace Script
