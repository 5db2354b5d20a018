#pragma once
// The receipts of purchases that the game server has not checked yet, in an encrypted file: no crystals are lost when the game ends or the
// connection fails before that. Works once PathManager is initialized.
#include "engine/platform/BillingService.h"

namespace ReceiptBox
{
/// False when it could not be stored. Each receipt is kept once.
bool Keep(const BillingPurchase& p_receipt);
void Remove(const BillingPurchase& p_receipt);
std::vector<BillingPurchase> All();
} // namespace ReceiptBox
