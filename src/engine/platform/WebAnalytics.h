#pragma once
// The web-analytics service: which screens players see, what they do and buy, and who they are. This stand-in only notes the calls in the
// journal (ServiceCalls.h). Nothing is measured before Start.
#include "engine/object/Object.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>

class WebAnalytics
{
public:
    /// Texts of the service's custom dimensions or metrics, by their numbers.
    using Texts = std::map<int, std::string>;

    /// The service's custom values that go with an event.
    struct Hit
    {
        Texts m_dimensions;
        Texts m_metrics; ///< decimal numbers as texts
    };
    struct EventHit : Hit
    {
        std::string m_category;
        std::string m_action;
        std::optional<std::string> m_label;
        std::optional<std::int64_t> m_value;

        EventHit(std::string p_category, std::string p_action) : m_category(std::move(p_category)), m_action(std::move(p_action)) {}
    };
    /// One product that was bought for real money. TransactionHit is the whole payment.
    struct ItemHit
    {
        std::string m_transactionId;
        std::string m_name;
        std::string m_sku;
        std::string m_category;
        double m_price = 0;
        std::int64_t m_quantity = 1;
        std::string m_currencyCode;
    };
    struct TransactionHit
    {
        std::string m_transactionId;
        std::string m_affiliation;
        double m_revenue = 0;
        double m_tax = 0;
        double m_shipping = 0;
        std::string m_currencyCode;
    };

    /// Starts measuring, for as long as the tracker lives.
    static void Start(const Ref<Object>& p_tracker, const std::string& p_bundleVersion);
    static void SetUserId(const std::string& p_id);

    static void LogScreen(const std::string& p_screen, const Texts& p_dimensions = {}, const Texts& p_metrics = {});
    static void LogEvent(const EventHit& p_hit);
    static void LogItem(const ItemHit& p_hit);
    static void LogTransaction(const TransactionHit& p_hit);
};
