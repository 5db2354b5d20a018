#pragma once
// Founding and editing a guild cost something. Both send their request by the same rule, and the server takes the price.
#include <functional>
#include <string_view>

class Component;
class Price;
class Value;

namespace GuildPayment
{
/// Goes on at once when the player has the price, else offers to complete it with premium currency, or to buy some.
void Pay(Component& p_form, const Price& p_price, std::function<void(bool p_completeWithPremium)> p_goOn);

/// Takes the price and sends the request. p_onAnswer is skipped once the form is gone; a refusal brings the money back.
void Send(Component& p_form, const Price& p_price, std::string_view p_request, const Value& p_data, std::function<void()> p_onAnswer);
} // namespace GuildPayment
