#pragma once
// For purchases that the game carries out at once and tells the server afterwards. A refused one can't simply be undone, because only the
// server knows the true state.
class Value;

/// Handles the reply to a purchase. After any failure, saves the player's other changes and starts the session over, with
/// AutoLogout::SaveAndReboot.
void BuyHandler(const Value& p_values, bool p_success);

/// For the few purchases that can be undone; call it after undoing one. If the refusal starts the session over anyway, the player's other
/// changes are saved first.
void SaveBeforeReload(const Value& p_refusal);
