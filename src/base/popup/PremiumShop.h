#pragma once

namespace PremiumShop
{
void Open();
/// Whether the player has this much premium currency. If not, opens the shop that sells it.
bool EnsureBalance(int p_price);
} // namespace PremiumShop
