#pragma once
// Makes a parser class known to the reply dispatcher: RegisterParsers<ParserUser>(). The class lists its parsers with BOOST_DESCRIBE_CLASS.
// This header is heavy: include it only where parsers are registered.
#include "engine/object/FieldCodec.h"
#include "net/ParseManager.h"

#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

template <class T>
void RegisterParsers()
{
    using namespace boost::describe;
    boost::mp11::mp_for_each<describe_members<T, mod_public | mod_static | mod_function>>(
        []<class D>(D) { Quorvel::ParseManager::Add(PlainTypeName<T>(), D::name, D::pointer); });
}
