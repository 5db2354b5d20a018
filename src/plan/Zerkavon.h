#pragma once
// The defence plans of one map, in the order of their numbers.
#include "engine/object/Object.h"

#include <string>
#include <vector>

class Army;

class Zerkavon : public Object
{
public:
    std::string m_mapName; ///< the map's name key
    std::vector<std::shared_ptr<Army>> m_plans;

    explicit Zerkavon(const std::string& p_mapName) : m_mapName(p_mapName) {}
};
