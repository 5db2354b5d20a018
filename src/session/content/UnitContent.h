#pragma once
// The prices of the heroes.
#include "economy/Price.h"
#include "session/content/ContentRevision.h"

#include <string>
#include <vector>

struct UnitPrice
{
    std::string m_unitName; ///< name key: "unit.dwarf.name"
    Price m_price;
};

class UnitContent : public ContentRevision
{
public:
    void ParseData(const Value& p_data, bool p_saveJson) override;

    /// Empty for a unit without a price.
    static Price PriceForUnit(const std::string& p_nameKey);

private:
    std::vector<UnitPrice> _unitPrices;
};
