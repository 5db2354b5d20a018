/*
 * Builds and reads the named parameters of a notification. Set checks the list pair by pair and
 * hands each pair to Add, which refuses a key that is already there.
 */
#include "core/event/Notification.h"

#include <fmt/format.h>
#include <stdexcept>

namespace Quorvel
{
std::shared_ptr<NotificationParameter> NotificationParameter::Set(const std::vector<Value>& p_parameters)
{
    if (p_parameters.size() % 2 != 0)
        throw std::invalid_argument("The 'parameters' array must have an even number of items");
    auto parameters = std::make_shared<NotificationParameter>();
    // Steps over pairs: for four items, i is 0 and 2, and the values are at 1 and 3.
    for (std::size_t i = 0; i < p_parameters.size(); i += 2)
    {
        if (!p_parameters[i].IsText())
            throw std::invalid_argument("Parameters at even index must be of type std::string");
        parameters->Add(p_parameters[i].AsText(), p_parameters[i + 1]);
    }
    return parameters;
}

void NotificationParameter::Add(std::string_view p_key, Value p_value)
{
    if (_data.Has(p_key))
        throw std::invalid_argument(fmt::format("The parameter \"{}\" is already set", p_key));
    _data.Set(p_key, std::move(p_value));
}

const Value& NotificationParameter::operator[](std::string_view p_key) const
{
    // Static, because the method returns a reference that must stay valid after the call.
    static const Value none;
    const Value* found = _data.Find(p_key);
    return found ? *found : none;
}
} // namespace Quorvel
