#pragma once
// One value of any kind the game passes around: JSON files, server replies, script contexts, field values.
//
// Scalars are copied; lists and dictionaries are shared by reference, as script contexts need it (Copy() makes a deep copy). Objects with
// an owner (Object::IsLinkedByValues) are only linked, all others are kept alive; a destroyed one reads as None. The readers never fail: a
// reply of a wrong shape gives their fallback. Integers that fit 32 bits are read from JSON as Int, those that fit 64 bits as Long, all
// other numbers as Double.
#include "engine/object/Color.h"
#include "engine/object/Object.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <initializer_list>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

class Dictionary;

/// An enumerator that keeps its name and class beside its number.
struct EnumValue
{
    std::string_view m_type; ///< the enumeration's name, a static text
    std::string_view m_name; ///< the enumerator's name, a static text; empty when the number has none
    std::int64_t m_number = 0;
    friend bool operator==(const EnumValue&, const EnumValue&) = default;
};

class Value
{
public:
    /// Items with their declared type. Some script actions take only untyped lists, which can hold anything.
    class List : public std::vector<Value>
    {
    public:
        using std::vector<Value>::vector;
        List() = default;

        std::type_index m_element = typeid(void); ///< typeid(Unit), typeid(float)...; void: untyped
    };

    /// In the order of the types in _data.
    enum class Kind
    {
        None,
        Bool,
        Int,
        Long,
        Float,
        Double,
        Text,
        Enum,
        Vector2,
        Vector3,
        Vector4,
        Color,
        Object,
        List,
        Dictionary
    };

    Value() = default;
    Value(const Value& p_other);
    Value(Value&& p_other) noexcept;
    /// Copies first: p_other may be inside the container that this value gives up.
    Value& operator=(const Value& p_other);
    Value& operator=(Value&& p_other) noexcept;
    ~Value();

    Value(std::nullptr_t) {}
    Value(bool p_value) : _data(p_value) {}
    Value(std::int32_t p_value) : _data(p_value) {}
    Value(std::int64_t p_value) : _data(p_value) {}
    Value(long long p_value) : _data(static_cast<std::int64_t>(p_value)) {}
    Value(std::uint32_t p_value) : _data(static_cast<std::int64_t>(p_value)) {}
    Value(float p_value) : _data(p_value) {}
    Value(double p_value) : _data(p_value) {}
    Value(const char* p_text) : _data(std::string(p_text)) {}
    Value(std::string_view p_text) : _data(std::string(p_text)) {}
    Value(std::string p_text) : _data(std::move(p_text)) {}
    Value(EnumValue p_value) : _data(p_value) {}
    Value(const glm::vec2& p_value) : _data(p_value) {}
    Value(const glm::vec3& p_value) : _data(p_value) {}
    Value(const glm::vec4& p_value) : _data(p_value) {}
    Value(const Color& p_value) : _data(p_value) {}
    Value(List p_items) : _data(std::make_shared<List>(std::move(p_items))) {}
    Value(std::shared_ptr<List> p_list);
    Value(std::shared_ptr<Dictionary> p_dictionary);
    template <class T>
        requires std::derived_from<T, Object>
    Value(std::shared_ptr<T> p_object)
    {
        if (p_object)
            _data = HeldObject(std::move(p_object));
    }
    /// Deleted, because a pointer to an object would be converted to bool.
    template <class T>
    Value(T*) = delete;

    static Value NewList() { return Value(List()); }
    /// An empty list with a declared type.
    template <class T>
    static Value NewListOf()
    {
        List list;
        list.m_element = typeid(T);
        return Value(std::move(list));
    }
    static Value NewDictionary();
    /// A dictionary with these members, in this order.
    static Value Of(std::initializer_list<std::pair<std::string_view, Value>> p_members);

    Kind GetKind() const
    {
        const auto* object = std::get_if<HeldObject>(&_data);
        return object && !object->IsAlive() ? Kind::None : static_cast<Kind>(_data.index());
    }
    bool IsNone() const { return GetKind() == Kind::None; }
    bool IsNumber() const { return GetKind() >= Kind::Int && GetKind() <= Kind::Double; }
    bool IsText() const { return GetKind() == Kind::Text; }
    bool IsList() const { return GetKind() == Kind::List; }
    bool IsDictionary() const { return GetKind() == Kind::Dictionary; }

    // Numbers convert to each other (clamped to the target's range, decimals cut), but not to bool. Any other kind gives the fallback.
    bool AsBool(bool p_fallback = false) const;
    std::int32_t AsInt(std::int32_t p_fallback = 0) const;
    std::int64_t AsLong(std::int64_t p_fallback = 0) const;
    float AsFloat(float p_fallback = 0) const;
    double AsDouble(double p_fallback = 0) const;
    /// The text itself; empty for every other kind. For a number's or enumerator's text use ToText().
    const std::string& AsText() const&;
    std::string AsText() && { return std::as_const(*this).AsText(); }
    /// The object when it is of this class and not destroyed, else null.
    template <class T>
    std::shared_ptr<T> As() const
    {
        const auto* object = std::get_if<HeldObject>(&_data);
        return object ? std::dynamic_pointer_cast<T>(object->Lock()) : nullptr;
    }
    /// The content when it has exactly this type (std::int32_t, glm::vec3, Color...), else null.
    template <class T>
    const T* TryGet() const
    {
        return std::get_if<T>(&_data);
    }

    // On a temporary value, operator[], Items() and Members() return copies: loops over ReadJson(text).m_value["users"].Items() are safe.

    /// Elements of a list; a reference to None outside its bounds or for another kind.
    const Value& operator[](std::size_t p_index) const&;
    Value operator[](std::size_t p_index) && { return std::as_const(*this)[p_index]; }
    const Value& operator[](int p_index) const& { return (*this)[static_cast<std::size_t>(p_index)]; }
    Value operator[](int p_index) && { return std::as_const(*this)[p_index]; }
    /// Members of a dictionary; a reference to None for a missing one or for another kind.
    const Value& operator[](std::string_view p_key) const&;
    Value operator[](std::string_view p_key) && { return std::as_const(*this)[p_key]; }
    const Value& operator[](const char* p_key) const& { return (*this)[std::string_view(p_key)]; }
    Value operator[](const char* p_key) && { return std::as_const(*this)[p_key]; }
    bool Has(std::string_view p_key) const;
    /// Number of elements or members; 0 for every other kind.
    std::size_t Size() const;

    /// The shared container; for another kind, a new empty one.
    std::shared_ptr<List> AsList() const;
    std::shared_ptr<Dictionary> AsDictionary() const;
    /// The elements or members, for loops; empty for another kind.
    const List& Items() const&;
    List Items() && { return std::as_const(*this).Items(); }
    const Dictionary& Members() const&;
    Dictionary Members() &&;

    /// Set needs a dictionary, Add a list (asserted).
    void Set(std::string_view p_key, Value p_value);
    void Add(Value p_value);

    /// A deep copy: new containers, linked to each other as the old ones are. Objects stay shared.
    Value Copy() const;
    /// The scalar as text ("12", "0.5", "true"), nothing for None; compact JSON for the rest. Never depends on the locale.
    std::string ToText() const;

    /// Same kind and content; containers are compared member by member, order included.
    friend bool operator==(const Value& p_left, const Value& p_right);

private:
    /// An object, kept alive or only linked, as its IsLinkedByValues decides.
    class HeldObject
    {
    public:
        explicit HeldObject(std::shared_ptr<Object> p_object);
        bool IsAlive() const { return (_owner || !_life.expired()) && !_object->IsDestroyed(); }
        std::shared_ptr<Object> Lock() const { return IsAlive() ? (_owner ? _owner : _life.lock()) : nullptr; }
        friend bool operator==(const HeldObject& p_left, const HeldObject& p_right) { return p_left._object == p_right._object; }

    private:
        std::shared_ptr<Object> _owner; ///< null when only linked
        std::weak_ptr<Object> _life;    ///< unused when kept alive
        Object* _object;
    };

    /// Frees a container that nobody else holds. Nested ones are freed without recursion, however deep they are.
    void ReleaseContainer();

    std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string, EnumValue, glm::vec2, glm::vec3, glm::vec4,
                 Color, HeldObject, std::shared_ptr<List>, std::shared_ptr<Dictionary>>
        _data;
};

/// Text keys to values, in the order in which the keys were added.
class Dictionary
{
public:
    using Member = std::pair<std::string, Value>;

    Dictionary() = default;
    Dictionary(std::initializer_list<Member> p_members);

    const Value* Find(std::string_view p_key) const;
    Value* Find(std::string_view p_key);
    bool Has(std::string_view p_key) const { return Find(p_key) != nullptr; }
    /// The member; a missing one is added as None. Valid until the dictionary changes.
    Value& operator[](std::string_view p_key);
    void Set(std::string_view p_key, Value p_value) { (*this)[p_key] = std::move(p_value); }
    bool Remove(std::string_view p_key);
    void Clear();

    std::size_t Size() const { return _members.size(); }
    bool Empty() const { return _members.empty(); }
    auto begin() const { return _members.begin(); }
    auto end() const { return _members.end(); }

private:
    friend class Value;

    std::vector<Member> _members;
    /// Positions by the key's hash. Made by a search in a large dictionary; small ones are searched without it.
    mutable std::unordered_multimap<std::size_t, std::size_t> _index;
};
