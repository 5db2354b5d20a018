#pragma once
// The receipts of purchases that the game server has not confirmed yet, in an encrypted file: a kill, a lost connection or a
// restart between the store and the server costs nobody his crystals. Ready with the local paths.
#include "engine/platform/BillingService.h"

namespace ReceiptBox
{
/// False when it could not be stored. Each receipt is kept once.
bool Keep(const BillingPurchase& p_receipt);
void Remove(const BillingPurchase& p_receipt);
std::vector<BillingPurchase> All();
} // namespace ReceiptBox
