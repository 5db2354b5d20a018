#pragma once
// Payment for creating and editing a guild. Both send their request in the same way, and the server takes the price.
#include <functional>
#include <string_view>

class Component;
class Price;
class Value;

namespace GuildPayment
{
/// Calls p_goOn at once when the player can pay. Otherwise offers to pay the missing part with premium currency, or opens the shop if
/// p_price contains premium currency.
void Pay(Component& p_form, const Price& p_price, std::function<void(bool p_completeWithPremium)> p_goOn);

/// Takes the price and sends the request. After a failure, requests the balance again. p_onAnswer isn't called once the form is gone.
void Send(Component& p_form, const Price& p_price, std::string_view p_request, const Value& p_data, std::function<void()> p_onAnswer);
} // namespace GuildPayment
