/*
 * Keeps receipts in one encrypted file, which is read anew for each call and written back whole
 * after a change. Nothing is held in memory between calls. Two receipts count as the same when
 * their signed data is equal, whatever their order ids.
 */
#include "services/store/ReceiptBox.h"

#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"

namespace
{
std::string ReceiptFile()
{
    return PathManager::PersistentDataPath() + "receipts.dat";
}

bool Store(const std::vector<BillingPurchase>& p_receipts)
{
    Value list = Value::NewList();
    for (const BillingPurchase& receipt : p_receipts)
        list.Add(Value::Of({{"product", receipt.m_productId},
                            {"order", receipt.m_orderId},
                            {"signature", receipt.m_signature},
                            {"signed_data", receipt.m_signedData}}));
    return LocalFile::Write(ReceiptFile(), Value::Of({{"receipts", list}}), LocalFile::Form::Encrypted);
}

/// All receipts but this one.
std::vector<BillingPurchase> Others(const BillingPurchase& p_receipt)
{
    auto receipts = ReceiptBox::All();
    std::erase_if(receipts, [&](const BillingPurchase& p_each) { return p_each.m_signedData == p_receipt.m_signedData; });
    return receipts;
}
} // namespace

bool ReceiptBox::Keep(const BillingPurchase& p_receipt)
{
    // Taking out an equal receipt first keeps the list free of duplicates; a receipt that is kept
    // again moves to the end.
    auto receipts = Others(p_receipt);
    receipts.push_back(p_receipt);
    return Store(receipts);
}

void ReceiptBox::Remove(const BillingPurchase& p_receipt)
{
    Store(Others(p_receipt));
}

std::vector<BillingPurchase> ReceiptBox::All()
{
    // The fields below are filled by position, so signed data stands before the signature, unlike
    // in Store. The second one isn't saved and comes back empty.
    std::vector<BillingPurchase> receipts;
    const Value stored = LocalFile::Read(ReceiptFile(), LocalFile::Form::Encrypted);
    for (const Value& receipt : stored["receipts"].Items())
        receipts.push_back(
            {receipt["product"].ToText(), "", receipt["signed_data"].ToText(), receipt["signature"].ToText(), receipt["order"].ToText()});
    return receipts;
}
