#pragma once
// Makes a class known by name: RegisterType<UpgradeTimer>() in the registration list of its subsystem.
//
// The class lists its public fields and operations with BOOST_DESCRIBE_CLASS; enumerations use BOOST_DESCRIBE_ENUM.
// Include this only where classes are registered: it is heavy. Field types are taught in FieldCodec.h.
#include "engine/object/Component.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/Type.h"

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

namespace Describe
{
template <class T>
using Fields = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;
template <class T>
using Operations = boost::mp11::mp_append<
    boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_function>,
    boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_function | boost::describe::mod_static>>;

template <class R, class... A>
struct Signature
{
    using Result = R;
    using Arguments = std::tuple<std::decay_t<A>...>;
    static constexpr int kCount = sizeof...(A);
};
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

// Fields and operations are made for the class that declares them, and their codecs once for each type: with hundreds of
// classes, everything that is made anew for each of them costs minutes of compiling.
template <class M>
inline constexpr FieldKind kFieldKind = {
    &FieldCodec<M>::Kind,
    [](const void* p_field) -> Value { return FieldCodec<M>::Get(*static_cast<const M*>(p_field)); },
    [](void* p_field, const Value& p_value, Resolver* p_resolver) -> std::string
    { return FieldCodec<M>::Set(*static_cast<M*>(p_field), p_value, p_resolver); },
    [](const void* p_from, void* p_to, const CopyMap& p_map)
    { FieldCodec<M>::Copy(*static_cast<const M*>(p_from), *static_cast<M*>(p_to), p_map); },
};

template <auto Pointer, class M, class B>
void* Locate(Object& p_object)
{
    return &(static_cast<B&>(p_object).*Pointer);
}
template <auto Pointer, class M, class B>
Field MakeField(std::string_view p_name, M B::*)
{
    return {p_name, &Locate<Pointer, M, B>, &kFieldKind<M>};
}

template <class A>
A Argument(std::span<const Value> p_arguments, std::size_t p_index)
{
    A argument{};
    if (p_index < p_arguments.size())
        FieldCodec<A>::Set(argument, p_arguments[p_index], nullptr);
    return argument;
}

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
        static_cast<B*>(p_object)->StartRoutine(invoke(kIndices)); // called by name it runs on the component that has it
    else
        return FieldCodec<std::remove_cvref_t<Result>>::Get(invoke(kIndices));
    return {};
}

template <class B>
void AddOperations(Type& p_type)
{
    boost::mp11::mp_for_each<Operations<B>>(
        [&]<class D>(D)
        {
            using Pointer = std::remove_cv_t<decltype(D::pointer)>;
            p_type.m_operations.push_back(
                {D::name, SignatureOf<Pointer>::kCount, !std::is_member_function_pointer_v<Pointer>, &Call<B, D::pointer>});
        });
    boost::mp11::mp_for_each<boost::describe::describe_bases<B, boost::describe::mod_any_access>>(
        [&]<class D>(D)
        {
            p_type.m_bases.emplace_back(typeid(typename D::type));
            AddOperations<typename D::type>(p_type);
        });
}
} // namespace Describe

/// Registers a component, an asset class, a data class used in fields, or a library of static functions.
/// The name is for classes inside a namespace or split over bases; by default it is the class's own.
template <class T>
const Type& RegisterType(std::string_view p_name = {})
{
    Type type;
    type.m_index = typeid(T);
    type.m_name = p_name.empty() ? std::string(PlainTypeName<T>()) : std::string(p_name);
    if constexpr (std::is_base_of_v<Object, T>)
        boost::mp11::mp_for_each<Describe::Fields<T>>([&]<class D>(D)
                                                      { type.m_fields.push_back(Describe::MakeField<D::pointer>(D::name, D::pointer)); });
    Describe::AddOperations<T>(type);
    if constexpr (std::is_base_of_v<Object, T> && !std::is_abstract_v<T> && std::is_default_constructible_v<T>)
        type.m_create = []() -> std::shared_ptr<Object> { return std::make_shared<T>(); };
    if constexpr (std::is_base_of_v<Component, T>)
    {
        type.m_isComponent = true;
        type.m_hasUpdate = !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
        type.m_hasFixedUpdate = !std::is_same_v<decltype(&T::FixedUpdate), void (Component::*)()>;
        type.m_hasLateUpdate = !std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
    }
    return Type::Add(std::move(type));
}
