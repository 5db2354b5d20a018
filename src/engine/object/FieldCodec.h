/*
 * Picks at compile time, by a field's type, the code that describes, reads, writes and copies it.
 * The codecs offer the same four static functions, so those for lists and data classes call the
 * codecs of their elements and members, and types can be nested. Set returns an empty string on
 * success, else a message, to which a list adds the element's position and a data class the
 * member's name. References are looked up through the resolver while reading and redirected
 * through the copy map while copying.
 */
#pragma once
// How fields of each type are set from a Value, turned into one, and copied with their object.
//
// Supported here: truth values, numbers, texts, enumerations, glm vectors, colours, Ref (a path in content), shared_ptr to assets and
// templates (a name in content), Callbacks, Value, described data classes, and lists (std::vector) of these. Other headers add types.
#include "engine/object/Asset.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "engine/object/Json.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Type.h"

#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <charconv>
#include <fmt/format.h>
#include <glm/gtc/quaternion.hpp>
#include <limits>
#include <optional>
#include <set>
#include <unordered_map>

/// The class's name with its namespaces, except unnamed ones.
std::string TypeNameOf(const std::type_info& p_class);
// Builds the name once per class. Later calls return the same string, so views into it stay good
// until static objects are destroyed at exit.
template <class T>
const std::string& PlainTypeName()
{
    static const std::string name = TypeNameOf(typeid(T));
    return name;
}

/// The enumerator's name; without one, the number as text.
template <class E>
std::string EnumText(E p_value)
{
    const char* name = boost::describe::enum_to_string(p_value, nullptr);
    return name ? name : std::to_string(static_cast<long long>(p_value));
}
/// Reads an enumerator's name, or any whole number. None for other texts.
template <class E>
std::optional<E> EnumFrom(std::string_view p_text)
{
    std::optional<E> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>(
        [&](auto p_each)
        {
            if (p_text == p_each.name)
                found = p_each.value;
        });
    long long number = 0;
    const auto [end, error] = std::from_chars(p_text.data(), p_text.data() + p_text.size(), number);
    // The number counts only when it fits a long long and the whole text was consumed: "12" is
    // taken, "12a" is not. It need not belong to an enumerator.
    if (!found && error == std::errc() && end == p_text.data() + p_text.size())
        found = static_cast<E>(number);
    return found;
}

namespace FieldHelp
{
inline std::string Expected(std::string_view p_kind, const Value& p_value)
{
    return fmt::format("expected {}, found {}", p_kind, WriteJson(p_value)); // JSON, so that "75" differs from 75
}
/// Reads "Panel/Popup.Close" or ["Popup.CloseAfterDelay", 2].
std::string ReadCallback(const Value& p_value, Resolver* p_resolver, Callback& p_callback);
Value WriteCallback(const Callback& p_callback);
} // namespace FieldHelp

// Declared without a body, so a field type that no visible specialization matches fails to
// compile. The second parameter carries the enable_if conditions below; these must exclude each
// other, or a type that meets two of them is ambiguous.
template <class T, class = void>
struct FieldCodec;

/// Copies by assignment, as most field types do.
template <class T>
struct PlainCopy
{
    // The copy map is ignored, so pointers inside T still lead where the original's do.
    static void Copy(const T& p_from, T& p_to, const CopyMap&) { p_to = p_from; }
};

// A full specialization wins over the arithmetic one below, which would match bool too. Numbers
// such as 0 and 1 are refused here.
template <>
struct FieldCodec<bool> : PlainCopy<bool>
{
    static std::string_view Kind() { return "true or false"; }
    static Value Get(bool p_field) { return p_field; }
    static std::string Set(bool& p_field, const Value& p_value, Resolver*)
    {
        if (p_value.GetKind() != Value::Kind::Bool)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = p_value.AsBool();
        return {};
    }
};

template <class T>
struct FieldCodec<T, std::enable_if_t<std::is_arithmetic_v<T>>> : PlainCopy<T>
{
    static std::string_view Kind() { return std::is_integral_v<T> ? "a whole number" : "a number"; }
    // Integers below 4 bytes and signed 4-byte ones go out as 32 bits. An unsigned 4-byte field
    // takes 64, since 4000000000 does not fit in a signed 32-bit number.
    static Value Get(T p_field)
    {
        if constexpr (std::is_floating_point_v<T>)
            return Value(p_field);
        else if constexpr (sizeof(T) < 4 || (sizeof(T) == 4 && std::is_signed_v<T>))
            return Value(static_cast<std::int32_t>(p_field));
        else
            return Value(static_cast<std::int64_t>(p_field));
    }
    static std::string Set(T& p_field, const Value& p_value, Resolver*)
    {
        if (!p_value.IsNumber())
            return FieldHelp::Expected(Kind(), p_value);
        if constexpr (std::is_integral_v<T>)
        {
            const std::int64_t number = p_value.AsLong();
            // Relies on the order of Kind: the floating kinds must start at Float, after the
            // integer ones. An integer field accepts 2.0, while 2.5 differs from its whole part
            // and is refused.
            const bool fraction = p_value.GetKind() >= Value::Kind::Float && p_value.AsDouble() != static_cast<double>(number);
            // The limits are compared in 64 bits before the cast, so 300 for an unsigned 8-bit
            // field is refused instead of wrapping to 44.
            if (fraction || (sizeof(T) < 8 && (number < static_cast<std::int64_t>(std::numeric_limits<T>::min()) ||
                                               number > static_cast<std::int64_t>(std::numeric_limits<T>::max()))))
                return FieldHelp::Expected(Kind(), p_value);
            p_field = static_cast<T>(number);
        }
        else
            p_field = static_cast<T>(p_value.AsDouble());
        return {};
    }
};

template <>
struct FieldCodec<std::string> : PlainCopy<std::string>
{
    static std::string_view Kind() { return "a text"; }
    static Value Get(const std::string& p_field) { return p_field; }
    static std::string Set(std::string& p_field, const Value& p_value, Resolver*)
    {
        if (!p_value.IsText())
            return FieldHelp::Expected(Kind(), p_value);
        p_field = p_value.AsText();
        return {};
    }
};

template <>
struct FieldCodec<Value> : PlainCopy<Value>
{
    static std::string_view Kind() { return "any value"; }
    static Value Get(const Value& p_field) { return p_field; }
    static std::string Set(Value& p_field, const Value& p_value, Resolver*)
    {
        p_field = p_value;
        return {};
    }
};

/// Described enumerations: a name, several names joined by "|" for flags, or the number.
template <class T>
struct FieldCodec<T, std::enable_if_t<std::is_enum_v<T>>> : PlainCopy<T>
{
    static std::string_view Kind()
    {
        static const std::string kind = []
        {
            std::string names = "one of";
            boost::mp11::mp_for_each<boost::describe::describe_enumerators<T>>([&](auto p_each)
                                                                               { names += std::string(" ") + p_each.name; });
            return names;
        }();
        return kind;
    }
    static Value Get(T p_field)
    {
        // A number without an enumerator of its own, such as two flags combined, gets an empty
        // name. WriteJson then writes the number, which Set accepts again.
        const char* name = boost::describe::enum_to_string(p_field, "");
        return EnumValue{PlainTypeName<T>(), name, static_cast<std::int64_t>(p_field)};
    }
    static std::string Set(T& p_field, const Value& p_value, Resolver*)
    {
        if (const auto* value = p_value.TryGet<EnumValue>())
            p_field = static_cast<T>(value->m_number);
        else if (p_value.IsNumber())
            p_field = static_cast<T>(p_value.AsLong());
        else
        {
            std::int64_t number = 0;
            std::string_view rest = p_value.AsText();
            // Takes one name per turn and joins the numbers with OR: if A is 1 and B is 4, "A | B"
            // gives 5. The test comes after the body, so an empty text is tried once as a name and
            // refused instead of giving 0.
            do
            {
                const auto bar = rest.find('|');
                std::string_view name = rest.substr(0, bar);
                // Nothing left after a bar ends the loop, so "A|" reads as "A", while "|A" fails
                // on its empty first name.
                rest = bar == std::string_view::npos ? std::string_view() : rest.substr(bar + 1);
                while (!name.empty() && name.front() == ' ')
                    name.remove_prefix(1);
                while (!name.empty() && name.back() == ' ')
                    name.remove_suffix(1);
                const auto found = EnumFrom<T>(name);
                if (!found)
                    return FieldHelp::Expected(Kind(), p_value);
                number |= static_cast<std::int64_t>(*found);
            } while (!rest.empty());
            p_field = static_cast<T>(number);
        }
        return {};
    }
};

/// Vectors are lists of numbers in content.
template <glm::length_t N>
struct FieldCodec<glm::vec<N, float>> : PlainCopy<glm::vec<N, float>>
{
    using Vector = glm::vec<N, float>;
    static std::string_view Kind() { return N == 2 ? "[x, y]" : N == 3 ? "[x, y, z]" : "[x, y, z, w]"; }
    static Value Get(const Vector& p_field) { return Value(p_field); }
    static std::string Set(Vector& p_field, const Value& p_value, Resolver*)
    {
        // A Value can hold a vector directly, as the ones from Get do. Otherwise a list of exactly
        // N numbers is needed.
        if (const auto* vector = p_value.TryGet<Vector>())
        {
            p_field = *vector;
            return {};
        }
        bool good = p_value.IsList() && p_value.Size() == N;
        for (const Value& item : p_value.Items())
            good = good && item.IsNumber();
        if (!good)
            return FieldHelp::Expected(Kind(), p_value);
        // Reached only after every item was checked, so a refused value leaves the field as it
        // was.
        for (glm::length_t i = 0; i < N; ++i)
            p_field[i] = p_value[i].AsFloat();
        return {};
    }
};

template <>
struct FieldCodec<Color> : PlainCopy<Color>
{
    static std::string_view Kind() { return "a colour like \"#FFCC00\""; }
    static Value Get(const Color& p_field) { return p_field; }
    static std::string Set(Color& p_field, const Value& p_value, Resolver*)
    {
        const auto* color = p_value.TryGet<Color>();
        const auto parsed = color ? std::optional(*color) : Color::FromText(p_value.AsText());
        if (!parsed)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = *parsed;
        return {};
    }
};

// Has a Copy of its own, because a plainly copied reference would still lead to the original's
// object. Get hands out the object itself rather than its path, and Set takes such a value back
// without the resolver.
template <class T>
struct FieldCodec<Ref<T>>
{
    static std::string_view Kind()
    {
        static const std::string kind = "the path of a " + PlainTypeName<T>();
        return kind;
    }
    static Value Get(const Ref<T>& p_field) { return Value(p_field.Lock()); }
    static std::string Set(Ref<T>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        if (p_value.IsNone())
        {
            p_field = nullptr;
            return {};
        }
        if (const auto object = p_value.As<Object>())
        {
            // The field is assigned before the test, so it is null when the object has no T.
            p_field = Pick(object.get());
            return p_field ? std::string() : FieldHelp::Expected(Kind(), p_value);
        }
        // Without a resolver a path cannot be looked up, so it is refused like a value of the
        // wrong kind.
        if (!p_value.IsText() || !p_resolver)
            return FieldHelp::Expected(Kind(), p_value);
        SceneObject* const object = p_resolver->FindObject(p_value.AsText());
        if (!object)
            return fmt::format("there is no object \"{}\"", p_value.AsText());
        p_field = Pick(object);
        return p_field ? std::string() : fmt::format("\"{}\" has no {}", p_value.AsText(), PlainTypeName<T>());
    }
    static void Copy(const Ref<T>& p_from, Ref<T>& p_to, const CopyMap& p_map)
    {
        T* const original = p_from.Get();
        // Asks the map for the counterpart of the original. A null original gives null, and so
        // does a counterpart that is not a T. T may be const, hence the const_cast for the call to
        // Find.
        p_to = original ? dynamic_cast<T*>(p_map.Find(const_cast<std::remove_const_t<T>*>(original))) : nullptr;
    }

private:
    /// The object itself when it is a T, else its first component that is one, or null.
    static T* Pick(Object* p_object)
    {
        if (T* self = dynamic_cast<T*>(p_object))
            return self;
        // Only a SceneObject can be searched for components; any other object that is not a T
        // gives null.
        const auto* object = dynamic_cast<SceneObject*>(p_object);
        return object ? object->GetComponent<T>() : nullptr;
    }
};

/// Assets and templates, by name.
template <class T>
struct FieldCodec<std::shared_ptr<T>, std::enable_if_t<std::is_base_of_v<Object, T>>> : PlainCopy<std::shared_ptr<T>>
{
    static std::string_view Kind()
    {
        static const std::string kind = "the name of a " + PlainTypeName<T>();
        return kind;
    }
    static Value Get(const std::shared_ptr<T>& p_field) { return Value(p_field); }
    static std::string Set(std::shared_ptr<T>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        // None or an empty text clears the field without asking the resolver.
        if (p_value.IsNone() || (p_value.IsText() && p_value.AsText().empty()))
        {
            p_field = nullptr;
            return {};
        }
        std::shared_ptr<Object> object = p_value.As<Object>();
        // The name is looked up only when the value holds no object. What the resolver returns
        // still has to pass the cast to T below.
        if (!object && p_value.IsText() && p_resolver)
        {
            object = p_resolver->FindAsset(Type::Get(typeid(T)), p_value.AsText());
            if (!object)
                return fmt::format("there is no {} \"{}\"", PlainTypeName<T>(), p_value.AsText());
        }
        auto found = std::dynamic_pointer_cast<T>(object);
        if (!found)
            return FieldHelp::Expected(Kind(), p_value);
        p_field = std::move(found);
        return {};
    }
};

// Works on m_authored alone: Set replaces that list and leaves the rest of the field untouched.
template <>
struct FieldCodec<Callbacks>
{
    static std::string_view Kind() { return "a list of calls like \"Panel/Popup.Close\""; }
    static Value Get(const Callbacks& p_field)
    {
        Value list = Value::NewList();
        for (const Callback& callback : p_field.m_authored)
            list.Add(FieldHelp::WriteCallback(callback));
        return list;
    }
    static std::string Set(Callbacks& p_field, const Value& p_value, Resolver* p_resolver)
    {
        if (!p_value.IsList())
            return FieldHelp::Expected(Kind(), p_value);
        // Read into a separate list and moved over at the end, so one bad call leaves the old
        // calls in place and half-filled callbacks are dropped.
        std::vector<Callback> read(p_value.Size());
        for (std::size_t i = 0; i < read.size(); ++i)
            if (std::string problem = FieldHelp::ReadCallback(p_value[i], p_resolver, read[i]); !problem.empty())
                return problem;
        p_field.m_authored = std::move(read);
        return {};
    }
    static void Copy(const Callbacks& p_from, Callbacks& p_to, const CopyMap& p_map)
    {
        // Listeners added by code belong to the original.
        p_to.m_authored = p_from.m_authored;
        // The assignment above left each target pointing at the original's component, so each one
        // is now run through the map.
        for (Callback& callback : p_to.m_authored)
            FieldCodec<Ref<Component>>::Copy(Ref<Component>(callback.m_target), callback.m_target, p_map);
    }
};

// Lists of any supported type. Elements are handled one by one with their own codec, so a list of
// lists or of data classes needs no further code.
template <class T>
struct FieldCodec<std::vector<T>>
{
    static std::string_view Kind()
    {
        static const std::string kind = "a list, each " + std::string(FieldCodec<T>::Kind());
        return kind;
    }
    static Value Get(const std::vector<T>& p_field)
    {
        Value list = Value::NewList();
        for (const auto& item : p_field)
            list.Add(FieldCodec<T>::Get(item));
        return list;
    }
    static std::string Set(std::vector<T>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        if (!p_value.IsList())
            return FieldHelp::Expected(Kind(), p_value);
        std::vector<T> read;
        read.reserve(p_value.Size());
        for (const Value& item : p_value.Items())
        {
            // Each element starts from its default and not from the one formerly at that place, so
            // members left out of a data class get default values.
            T element{};
            // The number of elements read so far is the failing index, counted from zero: a bad
            // second item reports "element 1: ...".
            if (std::string problem = FieldCodec<T>::Set(element, item, p_resolver); !problem.empty())
                return fmt::format("element {}: {}", read.size(), problem);
            read.push_back(std::move(element));
        }
        p_field = std::move(read);
        return {};
    }
    static void Copy(const std::vector<T>& p_from, std::vector<T>& p_to, const CopyMap& p_map)
    {
        // Empties p_to before reading p_from, so the two must be different lists. Elements go
        // through their own Copy, because assigning the whole list would leave references at the
        // original's objects.
        p_to.clear();
        p_to.reserve(p_from.size());
        for (const auto& item : p_from)
        {
            T copy{};
            FieldCodec<T>::Copy(item, copy, p_map);
            p_to.push_back(std::move(copy));
        }
    }
};

/// Described data classes: {"m_time": 2, "m_icon": "coin"}. Members left out stay as they are.
template <class T>
struct FieldCodec<T,
                  std::enable_if_t<std::is_class_v<T> && boost::describe::has_describe_members<T>::value && !std::is_base_of_v<Object, T>>>
{
    using Members = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;

    static std::string_view Kind() { return PlainTypeName<T>(); }
    static Value Get(const T& p_field)
    {
        Value members = Value::NewDictionary();
        boost::mp11::mp_for_each<Members>(
            [&](auto p_each) { members.Set(p_each.name, FieldCodec<Member<decltype(p_each)>>::Get(p_field.*p_each.pointer)); });
        return members;
    }
    static std::string Set(T& p_field, const Value& p_value, Resolver* p_resolver)
    {
        if (!p_value.IsDictionary())
            return FieldHelp::Expected(Kind(), p_value);
        // Works on a copy, which keeps the members that are not mentioned and leaves the field
        // untouched when any member fails.
        T read = p_field;
        std::string problem;
        std::size_t known = 0;
        boost::mp11::mp_for_each<Members>(
            [&](auto p_each)
            {
                // mp_for_each cannot be left early, so the test for an empty problem skips the
                // members after the first failure.
                if (const Value* member = p_value.Members().Find(p_each.name); member && problem.empty())
                {
                    ++known;
                    problem = FieldCodec<Member<decltype(p_each)>>::Set(read.*p_each.pointer, *member, p_resolver);
                    if (!problem.empty())
                        problem = fmt::format("{}: {}", p_each.name, problem);
                }
            });
        // Fewer known members than entries means that some name matched nothing: if only m_time
        // exists, {"m_time": 2, "m_tme": 3} gives 1 of 2. The names are searched only then, to
        // report an unknown one.
        if (problem.empty() && known < p_value.Size())
            for (const auto& [name, value] : p_value.Members())
            {
                bool found = false;
                boost::mp11::mp_for_each<Members>([&](auto p_each) { found = found || name == p_each.name; });
                if (!found)
                    return fmt::format("{} has no field \"{}\"", PlainTypeName<T>(), name);
            }
        if (problem.empty())
            p_field = std::move(read);
        return problem;
    }
    static void Copy(const T& p_from, T& p_to, const CopyMap& p_map)
    {
        // Assignment first carries over everything, including what is not described. Then each
        // described member goes through its own codec, which redirects references; the reverse
        // order would undo that.
        p_to = p_from;
        boost::mp11::mp_for_each<Members>(
            [&](auto p_each) { FieldCodec<Member<decltype(p_each)>>::Copy(p_from.*p_each.pointer, p_to.*p_each.pointer, p_map); });
    }

private:
    // The plain type of the member a descriptor points to. Applying the pointer to a T gives a
    // reference, for which no FieldCodec would match, so reference and const are removed.
    template <class D>
    using Member = std::remove_cvref_t<decltype(std::declval<T&>().*D::pointer)>;
};

/// Described data classes that are shared. Content writes a dictionary of members; those left out get their default values.
template <class T>
struct FieldCodec<std::shared_ptr<T>, std::enable_if_t<boost::describe::has_describe_members<T>::value && !std::is_base_of_v<Object, T>>>
    : PlainCopy<std::shared_ptr<T>>
{
    // The inherited Copy copies only the pointer, so the original field and its copy share one
    // data object.
    static std::string_view Kind() { return FieldCodec<T>::Kind(); }
    static Value Get(const std::shared_ptr<T>& p_field) { return p_field ? FieldCodec<T>::Get(*p_field) : Value(); }
    static std::string Set(std::shared_ptr<T>& p_field, const Value& p_value, Resolver* p_resolver)
    {
        // Starts from a new T and not from the current one, so others that hold the old object see
        // no change, and a failure leaves the field as it was.
        auto read = std::make_shared<T>();
        std::string problem = FieldCodec<T>::Set(*read, p_value, p_resolver);
        if (problem.empty())
            p_field = std::move(read);
        return problem;
    }
};
