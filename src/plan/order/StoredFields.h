#pragma once
// The fields of the texts in which plans keep their orders and tokens: "1_Meteor_(4.0, 0.0, 3.5)_25". ReadNameField and ReadWholeField
// throw std::invalid_argument when a field isn't as expected.
#include "core/util/EnumName.h"
#include "engine/object/NumberText.h"

#include <boost/algorithm/string/split.hpp>
#include <fmt/format.h>
#include <stdexcept>
#include <string>
#include <vector>

inline std::vector<std::string> SplitFields(std::string_view p_text)
{
    std::vector<std::string> fields;
    boost::algorithm::split(fields, p_text, [](char p_letter) { return p_letter == '_'; });
    return fields;
}

[[noreturn]] inline void RefuseField(std::string_view p_field, std::string_view p_expected)
{
    throw std::invalid_argument(fmt::format("\"{}\" is no {}", p_field, p_expected));
}

template <class E>
E ReadNameField(std::string_view p_field, std::string_view p_expected)
{
    const std::optional<E> found = FindEnumerator<E>(p_field);
    if (!found)
        RefuseField(p_field, p_expected);
    return *found;
}

inline int ReadWholeField(std::string_view p_field)
{
    const std::optional<int> number = ReadNumber<int>(p_field);
    if (!number)
        RefuseField(p_field, "whole number");
    return *number;
}
