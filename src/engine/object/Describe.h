/*
 * Turns the described members of a class into the run-time tables of a Type. RegisterType collects
 * fields, operations, base classes and a factory, then hands the Type to Type::Add. A field
 * becomes a function that finds its address plus a table, shared by all fields of the same type,
 * that converts its value. An operation becomes a caller that unpacks a list of values; a static
 * function also gets a binder, which reads the authored values once and returns a call that still
 * needs the supplied objects. Signature provides the parameter types for both ways.
 */
#pragma once
// Makes a class known by name: RegisterType<BoxCollider>() in the registration list of its subsystem.
//
// The class lists its public fields and operations with BOOST_DESCRIBE_CLASS; enumerations use BOOST_DESCRIBE_ENUM. Include this only where
// classes are registered: it is heavy. A field can have any type that has a FieldCodec.
#include "engine/object/Component.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/Type.h"

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

namespace Describe
{
// Inherited fields are included here, so RegisterType needs no walk through the bases for them.
template <class T>
using Fields = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;
// Boost.Describe lists member functions and static functions separately, hence the two parts.
// Inherited ones are left out, because AddOperations visits the bases itself and would add them
// twice.
template <class T>
using Operations = boost::mp11::mp_append<
    boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_function>,
    boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_function | boost::describe::mod_static>>;

template <class A>
concept HasCodec = requires { FieldCodec<A>::Kind(); };
/// A parameter whose value content writes; the code that runs the script supplies all others.
template <class A>
concept Authored = HasCodec<std::remove_cvref_t<A>> && !std::is_same_v<std::remove_cvref_t<A>, Value> &&
                   (!std::is_lvalue_reference_v<A> || std::is_const_v<std::remove_reference_t<A>>);

// Takes a function type apart. Declared keeps references and const, by which Script tells authored
// parameters from supplied ones; Arguments drops them, so that each argument can be held by value.
template <class R, class... A>
struct Signature
{
    using Result = R;
    using Declared = std::tuple<A...>;
    // True for a function without parameters too, since an empty && fold is true.
    static constexpr bool kTakesValues = (HasCodec<std::decay_t<A>> && ...);
    using Arguments = std::tuple<std::decay_t<A>...>;
    static constexpr int kCount = sizeof...(A);
};
// Has no general definition: a function type that matches none of the forms below, such as a
// noexcept one, doesn't compile as an operation.
template <class F>
struct SignatureOf;
template <class R, class C, class... A>
struct SignatureOf<R (C::*)(A...)> : Signature<R, A...>
{
};
template <class R, class C, class... A>
struct SignatureOf<R (C::*)(A...) const> : Signature<R, A...>
{
};
template <class R, class... A>
struct SignatureOf<R (*)(A...)> : Signature<R, A...>
{
};

// kFieldKind and Locate don't depend on the registered class: code for each of the hundreds of classes would take minutes to compile.
template <class M>
inline constexpr FieldKind kFieldKind = {
    &FieldCodec<M>::Kind,
    [](const void* p_field) -> Value { return FieldCodec<M>::Get(*static_cast<const M*>(p_field)); },
    [](void* p_field, const Value& p_value, Resolver* p_resolver) -> std::string
    { return FieldCodec<M>::Set(*static_cast<M*>(p_field), p_value, p_resolver); },
    [](const void* p_from, void* p_to, const CopyMap& p_map)
    { FieldCodec<M>::Copy(*static_cast<const M*>(p_from), *static_cast<M*>(p_to), p_map); },
};

// B is the class that declares the field, not necessarily the registered one. The object must
// really be a B, as the cast isn't checked.
template <auto Pointer, class M, class B>
void* Locate(Object& p_object)
{
    return &(static_cast<B&>(p_object).*Pointer);
}
// The unnamed parameter serves only to deduce M and B, which is why RegisterType passes the
// pointer twice. For an inherited field, B is the base, so derived classes share one Locate.
template <auto Pointer, class M, class B>
Field MakeField(std::string_view p_name, M B::*)
{
    return {p_name, &Locate<Pointer, M, B>, &kFieldKind<M>};
}

// An argument beyond the end of the list stays at its default value. The problem text that Set
// returns is dropped, and there is no resolver.
template <class A>
A Argument(std::span<const Value> p_arguments, std::size_t p_index)
{
    A argument{};
    if (p_index < p_arguments.size())
        FieldCodec<A>::Set(argument, p_arguments[p_index], nullptr);
    return argument;
}

// Unpacks the list into a C++ call, one Argument for each parameter. The object must be a B,
// except for a static function, which doesn't use it. Void functions and routines give an empty
// Value.
template <class B, auto Pointer>
Value Call(Object* p_object, std::span<const Value> p_arguments)
{
    using Signature = SignatureOf<std::remove_cv_t<decltype(Pointer)>>;
    using Result = typename Signature::Result;
    const auto invoke = [&]<std::size_t... I>(std::index_sequence<I...>) -> Result
    {
        if constexpr (std::is_member_function_pointer_v<std::remove_cv_t<decltype(Pointer)>>)
            return (static_cast<B*>(p_object)->*Pointer)(
                Argument<std::tuple_element_t<I, typename Signature::Arguments>>(p_arguments, I)...);
        else
            return Pointer(Argument<std::tuple_element_t<I, typename Signature::Arguments>>(p_arguments, I)...);
    };
    constexpr auto kIndices = std::make_index_sequence<Signature::kCount>();
    if constexpr (std::is_void_v<Result>)
        invoke(kIndices);
    else if constexpr (std::is_same_v<Result, Routine>)
        static_cast<B*>(p_object)->StartRoutine(invoke(kIndices)); // a routine runs on the component whose operation was called
    else
        return FieldCodec<std::remove_cvref_t<Result>>::Get(invoke(kIndices));
    return {};
}

/// Calls a static function for scripts. Unlike Call, it refuses wrong arguments.
template <auto Pointer>
struct Script
{
    using Signature = SignatureOf<std::remove_cv_t<decltype(Pointer)>>;
    using Declared = typename Signature::Declared;
    template <std::size_t I>
    using Type = std::tuple_element_t<I, Declared>;
    template <std::size_t I>
    static constexpr bool kAuthored = Authored<Type<I>>;
    static constexpr auto kIndices = std::make_index_sequence<Signature::kCount>();

    /// The number of supplied parameters before parameter I.
    template <std::size_t I>
    static constexpr std::size_t SuppliedBefore()
    {
        // Take a function whose parameters 0 and 2 are supplied and whose parameter 1 is authored:
        // the count is 0 before parameter 0, 1 before parameter 2, and 2 before index 3, the end.
        // The added 0 covers the empty list.
        return []<std::size_t... J>(std::index_sequence<J...>)
        { return (std::size_t(!kAuthored<J>) + ... + 0); }(std::make_index_sequence<I>());
    }

    // The list is static, built on the first call for each function, so the returned span stays
    // valid.
    static std::span<const Parameter> Parameters()
    {
        static const std::vector<Parameter> parameters = []<std::size_t... I>(std::index_sequence<I...>)
        {
            // An empty text marks a supplied parameter; the caller has to provide an object of the
            // type listed beside it.
            const auto text = []<std::size_t J>()
            {
                if constexpr (kAuthored<J>)
                    return FieldCodec<std::remove_cvref_t<Type<J>>>::Kind();
                else
                    return std::string_view();
            };
            return std::vector<Parameter>{{typeid(std::remove_cvref_t<Type<I>>), text.template operator()<I>()}...};
        }(kIndices);
        return parameters;
    }

    // Reads the authored values once, so that the returned call can be run repeatedly with
    // different supplied objects. p_problem must be empty on entry, because any text in it counts
    // as a failure.
    static BoundCall Bind(const Value& p_authored, Resolver* p_resolver, std::string& p_problem)
    {
        // Index Signature::kCount is one past the last parameter, so this subtracts all supplied
        // ones. In the example above, 3 - 2 leaves one value to write.
        constexpr std::size_t kWanted = Signature::kCount - SuppliedBefore<Signature::kCount>();
        if (p_authored.Size() != kWanted)
        {
            p_problem = fmt::format("takes {} values, not {}", kWanted, p_authored.Size());
            return {};
        }
        return [&]<std::size_t... I>(std::index_sequence<I...>) -> BoundCall
        {
            std::tuple<Kept<I>...> kept;
            (Read<I>(p_authored, p_resolver, std::get<I>(kept), p_problem), ...);
            if (!p_problem.empty())
                return {};
            // The call owns the values it has read and no longer needs p_authored.
            return [kept = std::move(kept)](std::span<void* const> p_supplied) -> Value
            {
                static_cast<void>(kept); // unused by functions without parameters
                // p_supplied needs one pointer for each supplied parameter, in the order of
                // declaration.
                const auto call = [&] { return Pointer(Pass<I>(std::get<I>(kept), p_supplied)...); };
                if constexpr (std::is_void_v<typename Signature::Result>)
                    call();
                else
                    return FieldCodec<std::remove_cvref_t<typename Signature::Result>>::Get(call());
                return {};
            };
        }(kIndices);
    }

private:
    // Fills the place of a supplied parameter, so that the index in the tuple equals the index of
    // the parameter.
    struct Nothing
    {
    };
    template <std::size_t I>
    using Kept = std::conditional_t<kAuthored<I>, std::remove_cvref_t<Type<I>>, Nothing>;

    template <std::size_t I>
    static void Read(const Value& p_authored, Resolver* p_resolver, Kept<I>& p_kept, std::string& p_problem)
    {
        if constexpr (kAuthored<I>)
        {
            // Authored values are numbered without the supplied parameters: parameter 1 of the
            // example reads value 1 - 1 = 0, which the message calls "value 1".
            constexpr std::size_t kIndex = I - SuppliedBefore<I>();
            const std::string problem = FieldCodec<Kept<I>>::Set(p_kept, p_authored[kIndex], p_resolver);
            // Reading goes on after a problem, but only the first one is reported.
            if (!problem.empty() && p_problem.empty())
                p_problem = fmt::format("value {}: {}", kIndex + 1, problem);
        }
    }
    // Gives a reference in both cases. A kept value is const, so one call can't change it for the
    // next; a supplied object isn't, so the function can work on the caller's own object. The cast
    // relies on the pointer having the type that Parameters() lists.
    template <std::size_t I>
    static decltype(auto) Pass(const Kept<I>& p_kept, std::span<void* const> p_supplied)
    {
        if constexpr (kAuthored<I>)
            return (p_kept);
        else
            return (*static_cast<std::remove_cvref_t<Type<I>>*>(p_supplied[SuppliedBefore<I>()]));
    }
};

template <class B, class D>
Operation MakeOperation()
{
    using Pointer = std::remove_cv_t<decltype(D::pointer)>;
    // The third value tells whether the function is static. m_call starts as null and is filled in
    // below where possible.
    Operation operation{D::name, SignatureOf<Pointer>::kCount, !std::is_member_function_pointer_v<Pointer>, nullptr};
    // A static function with a parameter that has no codec can't be called from values alone; its
    // m_call stays null and only m_bind reaches it. A member function gets m_call in any case, so
    // all its parameters need a codec to compile.
    if constexpr (std::is_member_function_pointer_v<Pointer> || SignatureOf<Pointer>::kTakesValues)
        operation.m_call = &Call<B, D::pointer>;
    if constexpr (!std::is_member_function_pointer_v<Pointer>)
    {
        operation.m_parameters = Script<D::pointer>::Parameters();
        operation.m_bind = &Script<D::pointer>::Bind;
    }
    return operation;
}

// Adds the operations of B, then those of its bases, recursively, so a class's own operations
// stand before inherited ones. Each is bound to the class that declares it. m_bases thus receives
// indirect bases as well.
template <class B>
void AddOperations(Type& p_type)
{
    boost::mp11::mp_for_each<Operations<B>>([&]<class D>(D) { p_type.m_operations.push_back(MakeOperation<B, D>()); });
    boost::mp11::mp_for_each<boost::describe::describe_bases<B, boost::describe::mod_any_access>>(
        [&]<class D>(D)
        {
            p_type.m_bases.emplace_back(typeid(typename D::type));
            AddOperations<typename D::type>(p_type);
        });
}
} // namespace Describe

/// Registers a component, an asset, another Object or a library of static functions. Without p_name, its name contains the namespace.
template <class T>
const Type& RegisterType(std::string_view p_name = {})
{
    Type type;
    type.m_index = typeid(T);
    type.m_name = p_name.empty() ? std::string(PlainTypeName<T>()) : std::string(p_name);
    // A library of static functions is no Object and gets no fields, since Locate starts from an
    // Object.
    if constexpr (std::is_base_of_v<Object, T>)
        boost::mp11::mp_for_each<Describe::Fields<T>>([&]<class D>(D)
                                                      { type.m_fields.push_back(Describe::MakeField<D::pointer>(D::name, D::pointer)); });
    Describe::AddOperations<T>(type);
    // Abstract classes and those without a default constructor are registered too, but have no
    // m_create.
    if constexpr (std::is_base_of_v<Object, T> && !std::is_abstract_v<T> && std::is_default_constructible_v<T>)
        type.m_create = []() -> std::shared_ptr<Object> { return std::make_shared<T>(); };
    if constexpr (std::is_base_of_v<Component, T>)
    {
        type.m_isComponent = true;
        // The type of &T::Update names the class that declares the method. It is Component's only
        // if neither T nor a base between them overrides it, so an override in such a base counts
        // too. The method must be accessible here and not overloaded.
        type.m_hasUpdate = !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
        type.m_hasFixedUpdate = !std::is_same_v<decltype(&T::FixedUpdate), void (Component::*)()>;
        type.m_hasLateUpdate = !std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
    }
    return Type::Add(std::move(type));
}
