#pragma once
// For purchases that the game carries out at once and tells the server afterwards. What is refused can't be taken back one by
// one: only the server knows what is true.
class Value;

/// Takes the answer to the request: a refusal starts the session over, and everything is loaded anew.
void BuyHandler(const Value& p_values, bool p_success);
