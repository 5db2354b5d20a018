#pragma once
// One line of the inspector: a described field as the widget that fits its value.
#include "engine/object/Type.h"

#include <optional>

namespace FieldEditor
{
/// Draws the field. Returns the new value when the developer changed it, else none. Lists, dictionaries, references and assets are only
/// shown.
std::optional<Value> Draw(const Field& p_field, Value p_value);
/// The names that an enumeration's field accepts, read from its KindText; empty for other fields.
std::vector<std::string> EnumNames(std::string_view p_kind);
} // namespace FieldEditor
