#pragma once
// For purchases that the game carries out at once and tells the server afterwards. What is refused can't be taken back one by
// one: only the server knows what is true.
class Value;

/// Takes the answer to the request: a refusal starts the session over, and everything is loaded anew. What else the player has done is
/// saved first.
void BuyHandler(const Value& p_values, bool p_success);

/// For the few purchases that can be taken back, once they are: where this refusal is about to start the session over all the same,
/// what else the player has done is saved.
void SaveBeforeReload(const Value& p_refusal);
