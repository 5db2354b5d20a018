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
using Operations = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_function>;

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

template <class T, class D>
Field MakeField()
{
    using Member = std::remove_cvref_t<decltype(std::declval<T&>().*D::pointer)>;
    Field field;
    field.m_name = D::name;
    field.m_kind = FieldCodec<Member>::Kind();
    field.m_get = [](const void* p_instance) { return FieldCodec<Member>::Get(static_cast<const T*>(p_instance)->*D::pointer); };
    field.m_set = [](void* p_instance, const Value& p_value, Resolver* p_resolver)
    { return FieldCodec<Member>::Set(static_cast<T*>(p_instance)->*D::pointer, p_value, p_resolver); };
    field.m_copy = [](const void* p_from, void* p_to, const CopyMap& p_map)
    { FieldCodec<Member>::Copy(static_cast<const T*>(p_from)->*D::pointer, static_cast<T*>(p_to)->*D::pointer, p_map); };
    return field;
}

template <class T, class D>
Value Call(void* p_instance, std::span<const Value> p_arguments)
{
    using Signature = SignatureOf<std::remove_cv_t<decltype(D::pointer)>>;
    typename Signature::Arguments arguments{};
    std::size_t next = 0;
    std::apply(
        [&](auto&... p_each)
        {
            (..., (next < p_arguments.size()
                       ? void(FieldCodec<std::remove_reference_t<decltype(p_each)>>::Set(p_each, p_arguments[next], nullptr))
                       : void(),
                   ++next));
        },
        arguments);
    auto invoke = [&](auto&... p_each) -> decltype(auto)
    {
        if constexpr (std::is_member_function_pointer_v<std::remove_cv_t<decltype(D::pointer)>>)
            return (static_cast<T*>(p_instance)->*D::pointer)(p_each...);
        else
            return D::pointer(p_each...);
    };
    using Result = typename Signature::Result;
    if constexpr (std::is_void_v<Result>)
    {
        std::apply(invoke, arguments);
        return {};
    }
    else if constexpr (std::is_same_v<Result, Routine>)
    {
        // A routine called by name runs on the component that has it.
        static_cast<T*>(p_instance)->StartRoutine(std::apply(invoke, arguments));
        return {};
    }
    else
        return FieldCodec<std::remove_cvref_t<Result>>::Get(std::apply(invoke, arguments));
}

template <class T, class B>
void AddOperations(Type& p_type)
{
    boost::mp11::mp_for_each<Operations<B>>(
        [&]<class D>(D)
        {
            using Pointer = std::remove_cv_t<decltype(D::pointer)>;
            p_type.m_operations.push_back(
                {D::name, SignatureOf<Pointer>::kCount, !std::is_member_function_pointer_v<Pointer>, &Call<T, D>});
        });
    boost::mp11::mp_for_each<boost::describe::describe_bases<B, boost::describe::mod_any_access>>(
        [&]<class D>(D)
        {
            p_type.m_bases.emplace_back(typeid(typename D::type));
            AddOperations<T, typename D::type>(p_type);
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
    boost::mp11::mp_for_each<Describe::Fields<T>>([&]<class D>(D) { type.m_fields.push_back(Describe::MakeField<T, D>()); });
    Describe::AddOperations<T, T>(type);
    if constexpr (std::is_base_of_v<Object, T>)
    {
        type.m_self = [](Object* p_object) -> void* { return static_cast<T*>(p_object); };
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
            type.m_create = []() -> std::shared_ptr<Object> { return std::make_shared<T>(); };
    }
    if constexpr (std::is_base_of_v<Component, T>)
    {
        type.m_isComponent = true;
        type.m_hasUpdate = !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
        type.m_hasFixedUpdate = !std::is_same_v<decltype(&T::FixedUpdate), void (Component::*)()>;
        type.m_hasLateUpdate = !std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;
    }
    return Type::Add(std::move(type));
}
