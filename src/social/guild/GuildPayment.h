#pragma once
// Payment for creating and editing a guild.
#include <functional>
#include <string_view>

class Component;
class Price;
class Value;

namespace GuildPayment
{
/// Calls p_goOn when the player can pay, or accepts the offer to pay the missing part with premium currency. Opens the shop instead of
/// that offer when p_price itself contains premium currency.
void Pay(Component& p_form, const Price& p_price, std::function<void(bool p_completeWithPremium)> p_goOn);

/// Subtracts the price from the known balance and sends the request, for which the server charges it. Then asks for the true balance.
/// p_onAnswer isn't called once the form is gone.
void Send(Component& p_form, const Price& p_price, std::string_view p_request, const Value& p_data, std::function<void()> p_onAnswer);
} // namespace GuildPayment
