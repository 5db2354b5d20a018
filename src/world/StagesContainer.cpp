/*
 * Keeps the raids and outposts in static lists, and beside them the targets that count as new or
 * old. Adding or removing a raid changes its list and its mark together, and ClearDiffBattles
 * drops all marks and saves the listed raids. LoadLocalData compares the lists with that file, so
 * the lists have to be filled before it runs.
 */
#include "world/StagesContainer.h"

#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "session/GlobalDataManager.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"

#include <algorithm>

namespace
{
// Compares pointers, so another object for the same target doesn't count as contained.
bool Contains(const StagesContainer::Battles& p_battles, const std::shared_ptr<IBattle>& p_battle)
{
    return std::ranges::find(p_battles, p_battle) != p_battles.end();
}

template <class Stage>
Value Write(const std::vector<std::shared_ptr<Stage>>& p_stages)
{
    // The name written is the text of GetName(), the same that IsSaved compares later.
    Value list = Value::NewList();
    for (const auto& stage : p_stages)
        list.Add(Value::Of({{"name_key", stage->GetName()}, {"location_index", stage->LocationIndex()}}));
    return list;
}

template <class Stage>
bool IsSaved(const Stage& p_stage, const Value& p_saved)
{
    // Name and place must both match: a raid saved at place 3 still counts as new when it is
    // listed at place 5.
    const std::string name = p_stage.GetName();
    return std::ranges::any_of(p_saved.Items(),
                               [&](const Value& p_each)
                               {
                                   return p_each["name_key"].IsText() && p_each["name_key"].AsText() == name &&
                                          Reading::TryInteger(p_each, "location_index") == p_stage.LocationIndex();
                               });
}
} // namespace

std::shared_ptr<Outpost> StagesContainer::OutpostOn(const std::shared_ptr<Map>& p_map)
{
    // The test of p_map matters because an outpost's own m_map may be null: without it, a null
    // argument would match such an outpost.
    const auto isThere = [&](const auto& p_outpost) { return p_map && p_outpost->Data() && p_outpost->Data()->m_map == p_map; };
    const auto outpost = std::ranges::find_if(_outposts, isThere);
    return outpost == _outposts.end() ? nullptr : *outpost;
}

const std::vector<std::shared_ptr<PVEStageData>>& StagesContainer::PVEData()
{
    return GlobalDataManager::Data().m_PVE;
}

void StagesContainer::AddNewBattle(const std::shared_ptr<IBattle>& p_battle)
{
    // A target that is neither kind of raid, such as an outpost, passes both casts and only gets
    // the mark.
    if (auto raid = std::dynamic_pointer_cast<PVEStage>(p_battle))
        _pveStages.push_back(std::move(raid));
    else if (auto opponent = std::dynamic_pointer_cast<PVPStage>(p_battle))
        _pvpStages.push_back(std::move(opponent));
    _newBattles.push_back(p_battle);
}

void StagesContainer::RemoveOldBattle(const std::shared_ptr<IBattle>& p_battle)
{
    std::erase(_pveStages, p_battle);
    std::erase(_pvpStages, p_battle);
    _oldBattles.push_back(p_battle);
}

bool StagesContainer::IsNew(const std::shared_ptr<IBattle>& p_battle)
{
    return Contains(_newBattles, p_battle);
}

bool StagesContainer::IsOld(const std::shared_ptr<IBattle>& p_battle)
{
    return Contains(_oldBattles, p_battle);
}

void StagesContainer::ClearDiffBattles()
{
    _newBattles.clear();
    _oldBattles.clear();
    SaveLocalData();
}

void StagesContainer::ClearAllStages(bool p_clearDiffBattles)
{
    // The lists are emptied before ClearDiffBattles saves, so with p_clearDiffBattles the file
    // ends up without raids.
    _pvpStages.clear();
    _pveStages.clear();
    _outposts.clear();
    if (p_clearDiffBattles)
        ClearDiffBattles();
}

std::string StagesContainer::DataPath()
{
    return PathManager::PersistentDataPath() + "sd.dat";
}

void StagesContainer::SaveLocalData()
{
    if (!PathManager::IsInitialized())
        return;
    Value saved = Value::NewDictionary();
    if (!_pveStages.empty())
        saved.Set("pve", Write(_pveStages));
    if (!_pvpStages.empty())
        saved.Set("pvp", Write(_pvpStages));
    LocalFile::Write(DataPath(), saved);
}

void StagesContainer::LoadLocalData()
{
    const Value saved = LocalFile::Read(DataPath());
    // Only the mark as new goes; the raid stays listed. The loop runs over one list and erases
    // from another, so its iterators stay valid.
    for (const auto& stage : _pveStages)
        if (IsSaved(*stage, saved["pve"]))
            std::erase(_newBattles, stage);
    for (const auto& stage : _pvpStages)
        if (IsSaved(*stage, saved["pvp"]))
            std::erase(_newBattles, stage);
}
