/*
 * Builds campaign stages from content entries and answers questions about them by walking the
 * shared list m_campaign. CreateCampaignStage fills the stage, finds its PVEStageData by name and
 * writes the unlocks into that shared object rather than into the stage. The lookups read those
 * unlocks back through Data(), so they depend on stages having been created and listed first.
 * Their results follow the order of the list, which need not be that of m_ordering.
 */
#include "world/CampaignStage.h"

#include "army/UnitData.h"
#include "base/CampDataBase.h"
#include "core/language/LanguageManager.h"
#include "core/util/Reading.h"
#include "engine/platform/Log.h"
#include "session/GlobalData.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/PVEStageData.h"
#include "world/StagesContainer.h"

using Quorvel::LanguageManager;

namespace
{
/// Reads a requirement: "2/5" is two units of at least level 5. A text without exactly one slash requires nothing.
void ReadRequirement(const Value& p_text, int& p_number, int& p_level)
{
    // A rejected text leaves both outputs untouched, so a stage keeps its defaults of 0. "2/5"
    // splits at position 1 into "2" and "5"; "2/5/1" is rejected for its second slash.
    const std::string text = p_text.ToText();
    const auto slash = text.find('/');
    if (slash == std::string::npos || text.find('/', slash + 1) != std::string::npos)
        return;
    // The halves are wrapped in a Value so that Reading::Integer can read them like any other
    // content field.
    const Value parts = Value::Of({{"number", text.substr(0, slash)}, {"level", text.substr(slash + 1)}});
    p_number = Reading::Integer(parts, "number");
    p_level = Reading::Integer(parts, "level");
}

/// The text of this key, with the stage's number. Stage 0 has its own text.
std::string NumberedText(const std::string& p_key, int p_ordering)
{
    return LanguageManager::GetStringForKey(p_ordering == 0 ? p_key + ".first" : p_key, {{"[N]", std::to_string(p_ordering)}});
}

// p_skip is tested last, so it counts down only on stages that unlock the shop. With p_skip 1, the
// first such stage compares 1 with 0 and leaves 0, and the second is returned.
std::shared_ptr<CampaignStage> StageUnlockingHeroShop(int p_skip)
{
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (const auto data = stage->Data(); data && data->m_unlockHeroShop && p_skip-- == 0)
            return stage;
    return nullptr;
}
} // namespace

std::shared_ptr<CampaignStage> CampaignStage::CampaignStageForIndex(int p_progression)
{
    // Compares the stage's number and not its position, so the list may have gaps or another
    // order.
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (stage->m_ordering == p_progression)
            return stage;
    return nullptr;
}

std::shared_ptr<CampaignStage> CampaignStage::CampaignStageUnlockingFirstHeroShop()
{
    return StageUnlockingHeroShop(0);
}

std::shared_ptr<CampaignStage> CampaignStage::CampaignStageUnlockingSecondHeroShop()
{
    // Both purchases set the same flag on their stages, so only the order of the list tells the
    // second from the first.
    return StageUnlockingHeroShop(1);
}

std::shared_ptr<CampaignStage> CampaignStage::CampaignStageUnlockingUnit(const std::shared_ptr<UnitData>& p_unit)
{
    // Without the test of p_unit, a null unit would equal the null unlock of a stage that unlocks
    // nothing, and that stage would be returned.
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (const auto data = stage->Data(); p_unit && data && (p_unit->m_isHero ? data->m_unlockHero : data->m_unlockUnit) == p_unit)
            return stage;
    return nullptr;
}

std::shared_ptr<CampaignStage> CampaignStage::NextStageUnlockingSquad()
{
    // The current stage itself counts, as its victory is still to come. Without a current stage
    // the result is null.
    const auto& current = Session::CampaignCurrent();
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (const auto data = stage->Data(); current && stage->m_ordering >= current->m_ordering && data && data->m_unlockTurtle)
            return stage;
    return nullptr;
}

std::shared_ptr<CampaignStage> CampaignStage::StageOpening(int p_location)
{
    // Takes the first listed stage at this place or beyond, and returns the one numbered just
    // before it. If that first stage has ordering 7, the answer is stage 6. Stages still at -1 are
    // passed over for any place from 0 up.
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (stage->m_locationIndex >= p_location)
            return CampaignStageForIndex(stage->m_ordering - 1);
    return nullptr;
}

std::string CampaignStage::CampaignLockedString(const std::shared_ptr<UnitData>& p_unit)
{
    const auto stage = CampaignStageUnlockingUnit(p_unit);
    if (!stage)
        return {};
    // The camp is named only if the unit is already unlocked and has a camp. In every other case
    // the text names the stage, even for an unlocked unit without a camp.
    const auto& camps = GlobalDataManager::Data().m_campDataBase;
    if (const auto camp = camps ? camps->CampOf(p_unit) : nullptr; camp && Session::UserCurrent()->IsUnlocked(p_unit))
        return LanguageManager::GetStringForKey("label.lockcamp", {{"[BUILDING]", LanguageManager::GetStringForKey(camp->m_nameKey)}});
    return NumberedText("label.lockcampaign", stage->m_ordering);
}

std::shared_ptr<CampaignStage> CampaignStage::CreateCampaignStage(const Value& p_dictionary)
{
    if (!p_dictionary.Has("stage_name_key"))
        return nullptr;
    auto stage = std::make_shared<CampaignStage>();
    // The absence of a location is what marks an additional stage; the next line then gives it -1.
    stage->m_isAdditionalCampaign = p_dictionary["stage_location_index"].IsNone();
    stage->m_locationIndex = Reading::Integer(p_dictionary, "stage_location_index", -1);
    // The counter is shared by all stages and carries on between calls, so offsets depend on the
    // order of creation. From 0, an ordinary, an additional, an ordinary and an additional stage
    // get 0, 1, 1 and 2.
    if (stage->m_isAdditionalCampaign)
        ++m_additionalCampaignOffsetCounter;
    stage->m_additionalCampaignOffset = m_additionalCampaignOffsetCounter;
    stage->m_ordering = Reading::Integer(p_dictionary, "ordering");
    stage->m_nameKey = Reading::Text(p_dictionary, "stage_name_key");
    // Data() searches by m_nameKey, so the name must be set before this call.
    const auto data = stage->Data();
    if (!data)
        return nullptr;
    stage->ReadRequirements(p_dictionary);
    stage->ReadUnlocks(p_dictionary, *data);
    return stage;
}

const Price& CampaignStage::GetBattleTax() const
{
    return Session::CampaignBattleTax();
}

std::string CampaignStage::GetName() const
{
    return NumberedText("worldmap.campaign", m_ordering);
}

std::string CampaignStage::GetOpponentName() const
{
    return LanguageManager::GetStringForKey("outpost.skulls");
}

std::shared_ptr<PVEStageData> CampaignStage::Data() const
{
    // Only a successful search is kept. An unknown name is searched for, and logged, again at each
    // call.
    if (_data)
        return _data;
    for (const auto& data : StagesContainer::PVEData())
        if (data && data->m_name == m_nameKey)
            return _data = data;
    Log::Error("{} not found", m_nameKey);
    return nullptr;
}

void CampaignStage::ReadRequirements(const Value& p_dictionary)
{
    ReadRequirement(p_dictionary["hero_prerequisite"], m_requirementHeroNumber, m_requirementHeroLevel);
    ReadRequirement(p_dictionary["troop_prerequisite"], m_requirementTroopNumber, m_requirementTroopLevel);
}

void CampaignStage::ReadUnlocks(const Value& p_dictionary, PVEStageData& p_data)
{
    // The PVEStageData is shared and may still hold the unlocks of an earlier reading, so they are
    // cleared before the new ones are written. m_masterlockLevel needs no reset here, since it
    // belongs to the new stage.
    p_data.m_unlockHeroShop = p_data.m_unlockTurtle = false;
    p_data.m_unlockHero = p_data.m_unlockUnit = nullptr;
    p_data.m_unlockBuilding.clear();

    // One text can name several kinds: "hero_shop_first_purchase" unlocks the shop and a hero.
    const std::string kinds = p_dictionary["stage_unlock_type"].ToText();
    const auto unlocks = [&](std::string_view p_kind) { return kinds.find(p_kind) != std::string::npos; };
    // The kind decides what this text means: the name of a unit, a building, or a level.
    const std::string unlocked = p_dictionary["stage_unlock"].ToText();
    p_data.m_unlockTurtle = unlocks("turtle");
    p_data.m_unlockHeroShop = unlocks("hero_shop_first_purchase") || unlocks("hero_shop_second_purchase");
    const std::shared_ptr<UnitData> unit = Session::FindUnit(unlocked);
    if (unlocks("troop"))
        p_data.m_unlockUnit = unit;
    if (unlocks("hero"))
        p_data.m_unlockHero = unit;
    // An empty text leaves the level at 0, which stands for no master lock.
    if (unlocks("master_lock_level") && !unlocked.empty())
        m_masterlockLevel = Reading::Integer(p_dictionary, "stage_unlock");
    if (unlocks("building"))
        p_data.m_unlockBuilding = unlocked;
}
