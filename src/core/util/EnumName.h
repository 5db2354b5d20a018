#pragma once
// Finds an enumerator by name, ignoring case: stored plans may spell it differently.
#include <boost/algorithm/string/predicate.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>
#include <optional>
#include <string_view>

template <class E>
std::optional<E> FindEnumerator(std::string_view p_name)
{
    std::optional<E> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>(
        [&](auto p_each)
        {
            if (boost::algorithm::iequals(p_name, p_each.name))
                found = p_each.value;
        });
    return found;
}
