#pragma once
// What is known of a class at run time: its name, its described fields and operations, how to create an object of it, and which steps of
// the frame it takes part in. Filled once per class by RegisterType<T>() (Describe.h). Fields and operations have their C++ names.
#include "engine/object/Value.h"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

class SceneObject;
class Type;

/// Finds what a text in a content file names: an object by its path, an asset or template by its name.
class Resolver
{
public:
    virtual ~Resolver() = default;
    /// The scene object at this path, seen from the object that holds the field. Null when there is none.
    virtual SceneObject* FindObject(std::string_view p_path) = 0;
    /// An asset, a template or a template's component. An unknown name may give a stand-in. Null when nothing fits.
    virtual std::shared_ptr<Object> FindAsset(const Type& p_type, std::string_view p_name) = 0;
};

/// While a tree is copied, finds the copy of an object or component. Returns an object outside the tree unchanged.
class CopyMap
{
public:
    virtual ~CopyMap() = default;
    virtual Object* Find(Object* p_original) const = 0;
};

/// What all fields of one C++ type share. p_field, p_from and p_to are addresses of fields.
struct FieldKind
{
    std::string_view (*m_text)();
    Value (*m_get)(const void* p_field);
    std::string (*m_set)(void* p_field, const Value& p_value, Resolver* p_resolver);
    void (*m_copy)(const void* p_from, void* p_to, const CopyMap& p_map);
};

struct Field
{
    std::string_view m_name;
    void* (*m_locate)(Object& p_object);
    const FieldKind* m_kind;

    /// The expected value in words: "a number", "the path of a Text".
    std::string_view KindText() const { return m_kind->m_text(); }
    Value Get(const Object& p_object) const { return m_kind->m_get(m_locate(const_cast<Object&>(p_object))); }
    /// Sets the field. Returns an empty text, or what is wrong with the value. Paths and names of assets need a resolver.
    std::string Set(Object& p_object, const Value& p_value, Resolver* p_resolver = nullptr) const
    {
        return m_kind->m_set(m_locate(p_object), p_value, p_resolver);
    }
    void Copy(const Object& p_from, Object& p_to, const CopyMap& p_map) const
    {
        m_kind->m_copy(m_locate(const_cast<Object&>(p_from)), m_locate(p_to), p_map);
    }
};

/// One parameter of a static function, for scripts. Content writes the values of authored parameters; the caller supplies the others (a
/// reference to a running sequence, a plain Value...) at each call.
struct Parameter
{
    std::type_index m_type;
    std::string_view m_text; ///< what content may write: "a number"; empty for a supplied one
    bool IsAuthored() const { return !m_text.empty(); }
};

/// A static function with its authored arguments already read. Takes the addresses of the supplied arguments, whose types
/// (Operation::m_parameters) the caller has compared before the first call. Throws what the function throws.
using BoundCall = std::function<Value(std::span<void* const> p_supplied)>;

struct Operation
{
    std::string_view m_name;
    int m_parameterCount;
    bool m_isStatic;
    /// Arguments are converted to the parameter types; missing and unfit ones become default values. p_object may be null for a static
    /// function. m_call itself is null for functions with parameters that no Value can carry.
    Value (*m_call)(Object* p_object, std::span<const Value> p_arguments);

    // For scripts, which refuse wrong arguments; only static functions have these.
    std::span<const Parameter> m_parameters = {};
    /// Reads a list with a value for each authored parameter. Returns an empty call, with the reason in p_problem, when it doesn't fit.
    BoundCall (*m_bind)(const Value& p_authored, Resolver* p_resolver, std::string& p_problem) = nullptr;
};

class Type
{
public:
    std::string m_name;
    std::type_index m_index = typeid(void);
    std::vector<Field> m_fields;         ///< those of the described bases first
    std::vector<Operation> m_operations; ///< the class's own first, then those of its bases
    std::vector<std::type_index> m_bases;
    /// Null when no object of the class can be made by name.
    std::shared_ptr<Object> (*m_create)() = nullptr;
    bool m_isComponent = false;
    bool m_hasUpdate = false, m_hasFixedUpdate = false, m_hasLateUpdate = false;

    const Field* FindField(std::string_view p_name) const;
    /// The operation of this name with p_argumentCount parameters (-1: any number). Null when there is none.
    const Operation* FindOperation(std::string_view p_name, int p_argumentCount = -1) const;

    /// Whether this is p_other or a class derived from it.
    bool Is(const Type& p_other) const;

    /// Null when no class of this name or index was registered.
    static const Type* Find(std::string_view p_name);
    static const Type* Find(std::type_index p_index);
    /// Ends the program with a clear message when the class was not registered.
    static const Type& Get(std::type_index p_index);
    static std::vector<const Type*> All();
    static const Type& Add(Type p_type);
};
