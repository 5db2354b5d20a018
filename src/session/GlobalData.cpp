/*
 * Finds content by its name key and rebuilds the content lists from JSON text. The parsers share
 * ReadRecords, apart from the one for features, and add a record only once it has been read in
 * full. Order counts for the outposts: they look up their maps in m_maps while being parsed, and
 * must exist themselves before ParseOutpostMineData can attach mines to them.
 */
#include "session/GlobalData.h"

#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>

namespace
{
template <class Data>
std::shared_ptr<Data> Find(const std::vector<std::shared_ptr<Data>>& p_list, std::string_view p_nameKey)
{
    // Null entries in the list are skipped, and among equal names the first one wins.
    const auto found = std::ranges::find_if(p_list, [&](const auto& p_each) { return p_each && p_each->m_nameKey == p_nameKey; });
    return found == p_list.end() ? nullptr : *found;
}

Value ReadRecords(std::string_view p_json)
{
    const JsonResult read = ReadJson(p_json);
    // An empty list is accepted and gives no records; text that can't be read as a list throws.
    if (!read.m_value.IsList())
        throw ReadError("the content is no list: " + read.m_error);
    return read.m_value;
}

/// The entry for the record's currency, added when the list has none.
template <class Data>
Data& ForCurrency(std::vector<std::shared_ptr<Data>>& p_list, const Value& p_record, std::string_view p_nameKey)
{
    // Read before the search, so that a record whose currency can't be read leaves no empty entry
    // behind.
    const auto currency = Reading::Enumerator<CurrencyType>(p_record, "resource_type");
    for (const auto& data : p_list)
        if (data->m_currency == currency)
            return *data;
    auto data = std::make_shared<Data>();
    data->m_nameKey = p_nameKey;
    data->m_currency = currency;
    return *p_list.emplace_back(std::move(data));
}
} // namespace

std::shared_ptr<UnitData> GlobalContent::FindUnit(std::string_view p_nameKey) const
{
    return Find(m_units, p_nameKey);
}

std::shared_ptr<Map> GlobalContent::FindMap(std::string_view p_nameKey) const
{
    return Find(m_maps, p_nameKey);
}

// Filters a copy of the list, so m_itemShop keeps the full range, though both share the same
// product objects. Bought features drop out, and so does the second training unit once
// UnitEvolutionsContainer::IsTrainingLeft says no.
std::vector<std::shared_ptr<ItemProductData>> GlobalData::GetPurchasableFeatures() const
{
    const std::vector<std::string>& bought = Session::UserCurrent()->m_features;
    const auto isUseless = [&](const std::string& p_name)
    {
        return std::ranges::count(bought, p_name) > 0 ||
               (p_name == User::FeatureSecondTrainingUnit && !UnitEvolutionsContainer::IsTrainingLeft());
    };
    auto features = m_itemShop;
    std::erase_if(features, [&](const auto& p_feature) { return isUseless(p_feature->m_nameKey); });
    return features;
}

void GlobalData::ParseShop(std::string_view p_json)
{
    // Cleared before the text is read, as in the other parsers that clear: if reading throws, the
    // old products are gone too.
    m_productData.clear();
    const Value records = ReadRecords(p_json);
    for (const Value& record : records.Items())
    {
        auto product = std::make_shared<InAppProductData>();
        product->m_name = Reading::Text(record, "name_key");
        product->m_ordering = Reading::Integer(record, "ordering");
        product->m_amount = Price(record["amount"]);
        product->m_androidId = Reading::Text(record, "android_product_id");
        product->m_appleId = Reading::Text(record, "apple_item_id");
        product->m_appleProduct = Reading::Text(record, "apple_product_id");
        product->m_imageName = Reading::Text(record, "image");
        m_productData.push_back(std::move(product));
    }
}

void GlobalData::ParseConfFeaturesData(std::string_view p_json)
{
    m_itemShop.clear();
    // Doesn't go through ReadRecords, so the wrong kind of content raises no ReadError here, and
    // entries that are no dictionaries are passed over.
    const Value records = ReadJson(p_json).m_value;
    for (const Value& record : records.Items())
        if (record.IsDictionary())
            m_itemShop.push_back(std::make_shared<ItemProductData>(record));
}

void GlobalData::ParseOutpostsData(std::string_view p_json)
{
    Log::Info("{}", p_json);
    m_outposts.clear();
    const Value records = ReadRecords(p_json);
    for (const Value& record : records.Items())
    {
        auto outpost = std::make_shared<OutpostData>();
        outpost->m_location = Reading::Integer(record, "location_index");
        outpost->m_mapNameKey = Reading::Text(record, "name_key");
        outpost->m_maxSquads = Reading::Integer(record, "max_num_squads");
        outpost->m_controlPoints = Reading::Integer(record, "num_control_points");
        // Null when no map has this name; the outpost is kept all the same.
        outpost->m_map = FindMap(outpost->m_mapNameKey);
        m_outposts.push_back(std::move(outpost));
    }
    std::ranges::stable_sort(m_outposts, {}, [](const auto& p_outpost) { return p_outpost->m_location; });
}

// Clears nothing itself. A second call without ParseOutpostsData in between would add the same
// mines again. Records that name an unknown outpost are dropped.
void GlobalData::ParseOutpostMineData(std::string_view p_json)
{
    Log::Info("{}", p_json);
    const Value records = ReadRecords(p_json);
    for (const Value& record : records.Items())
    {
        const std::string name = Reading::Text(record, "outpost_name_key");
        const auto outpost = std::ranges::find_if(m_outposts, [&](const auto& p_outpost) { return p_outpost->m_mapNameKey == name; });
        if (outpost != m_outposts.end())
            (*outpost)->m_mineData.push_back({Reading::Integer(record, "level"), Reading::Enumerator<CurrencyType>(record, "resource_type"),
                                              Reading::Text(record, "league_name_key")});
    }
}

void GlobalData::ParseMineData(std::string_view p_json)
{
    m_minesData.clear();
    const Value records = ReadRecords(p_json);
    // Records of one currency gather in one entry. Their evolutions stay in the order of the
    // records, whereas the storages are sorted by level.
    for (const Value& record : records.Items())
        ForCurrency(m_minesData, record, "mine").m_evolutions.push_back(std::make_shared<MineEvolution>(record));
}

void GlobalData::ParseStorageData(std::string_view p_json)
{
    m_storagesData.clear();
    const Value records = ReadRecords(p_json);
    for (const Value& record : records.Items())
    {
        auto& levels = ForCurrency(m_storagesData, record, "storage").m_evolutions;
        levels.push_back(std::make_shared<StorageEvolution>(record));
        // Sorted after each record, not once at the end, so the levels are in order even if a
        // later record throws. Levels arriving as 2, 1, 3 end as 1, 2, 3.
        std::ranges::stable_sort(levels, {}, [](const auto& p_level) { return p_level->m_upgrade.m_level; });
    }
}

void GlobalData::ParseCampaignData(std::string_view p_json)
{
    m_campaign.clear();
    // The counter is static and outlives a parse, so it goes back to 0 before the first new stage
    // is created.
    CampaignStage::m_additionalCampaignOffsetCounter = 0;
    const Value records = ReadRecords(p_json);
    // Records for which CreateCampaignStage returns null are left out, so the sort below can read
    // each stage without a check. Stages with equal ordering keep the order of their records.
    for (const Value& record : records.Items())
        if (auto stage = CampaignStage::CreateCampaignStage(record))
            m_campaign.push_back(std::move(stage));
    std::ranges::stable_sort(m_campaign, {}, [](const auto& p_stage) { return p_stage->m_ordering; });
}
