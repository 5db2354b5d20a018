/*
 * Turns the session's targets into markers: a full pass empties the slots, then fills them with
 * the campaign, the outposts, the raids and the old battles, as far as the tutorial allows. The
 * order matters, because ChooseSlot sees a slot as taken by the markers that earlier steps left in
 * it, while _occupiedSlots reserves slots whose markers come later. FillSlot is the common way to
 * a battle's marker and either places it at once or leaves it to a routine that waits. Positions
 * gathered on the way decide where the map glides at the end.
 */
#include "world/map/OpponentCollection.h"

#include "army/Army.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/ui/RectTransform.h"
#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/OutpostData.h"
#include "world/PVEStage.h"
#include "world/PVEStageData.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/map/BattleDisplay.h"
#include "world/map/OpenBattle.h"
#include "world/map/WorldMapPopup.h"
#include "world/map/WorldmapCampaign.h"
#include "world/outpost/OpenOutpost.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace
{
constexpr float kStagger = 0.5f;   ///< seconds before the first new raid appears, and between new raids on scripted opponents
constexpr float kSuccessTime = 2;  ///< seconds that the effect over a won stage takes
constexpr float kAfterSuccess = 5; ///< seconds until the won stage's slot shows its markers again, unless the next stage is additional

// The slot must have a RectTransform, since the result isn't checked for null.
glm::vec2 PlaceOf(const SceneObject& p_slot)
{
    return p_slot.GetComponent<RectTransform>()->AnchoredPosition();
}

/// Destroys the markers at once, because the same update looks for empty slots.
void CleanSlot(SceneObject& p_slot)
{
    for (const auto& marker : p_slot.Children())
        DestroyNow(marker.get());
}

void EnableSlot(const SceneObject& p_slot, bool p_enable)
{
    for (const auto& marker : p_slot.Children())
        marker->SetActive(p_enable);
}

/// Loads the army of a scripted opponent, and returns the server's name for the opponent.
std::string PlanId(PVEStageData& p_data)
{
    // The army has to be loaded first, because its id is preferred to the stage's name.
    p_data.Load(TeamPlayer::Passive);
    return p_data.m_army ? p_data.m_army->m_id : p_data.m_name;
}

/// The last slot that the campaign has opened.
int CampaignLimit()
{
    // Without a current stage, the last stage of the campaign sets the limit. An empty campaign
    // gives 0, so FindRandomEmptySlot finds nothing and returns -1.
    if (const auto& current = Session::CampaignCurrent())
        return current->m_locationIndex;
    const auto& campaign = GlobalDataManager::Data().m_campaign;
    return campaign.empty() ? 0 : campaign.back()->m_locationIndex;
}

bool UnlocksSomethingGreat(const PVEStageData& p_data)
{
    return p_data.m_unlockTurtle || p_data.m_unlockUnit || BattleDisplay::IsGreatMine(p_data.m_unlockBuilding);
}
} // namespace

void OpponentCollection::Awake()
{
    // Read once here, so a later change of ForceZoom doesn't affect this object.
    _showsNextBattle = WorldmapCampaign::ForceZoom;
    NotificationSystem::Subscribe(this);
}

void OpponentCollection::HandleEvent(const WorldmapUpdateEvent&)
{
    // The lists are compared by pointer and order: a stage replaced by a new object counts as a
    // change, but a changed field in the same object doesn't. Old battles aren't in the list, so
    // they are asked for separately.
    if (Targets() != _targets || !StagesContainer::OldBattles().empty())
        UpdateDisplay();
}

std::vector<std::shared_ptr<IBattle>> OpponentCollection::Targets()
{
    // The first entry is null when there is no current stage. That is harmless here, because the
    // list is just compared with the previous one.
    std::vector<std::shared_ptr<IBattle>> targets = {Session::CampaignCurrent()};
    std::ranges::copy(StagesContainer::PVEStages(), std::back_inserter(targets));
    std::ranges::copy(StagesContainer::PVPStages(), std::back_inserter(targets));
    return targets;
}

void OpponentCollection::UpdateDisplay()
{
    if (!m_slots)
        return;
    _focusPosition = glm::vec2(0);
    _focusCount = 0;
    _targets = Targets();
    CleanSlots();
    // Routines of the previous pass would put outdated raids into the slots emptied above. They
    // must stop before the fills below, which start new ones.
    StopAllRoutines();
    FillCampaignStage();
    const TutorialState tutorial = Session::UserCurrent()->TutoState();
    const SceneObject* const conquest = tutorial >= TutorialState::Step03_Worldmap ? FillOutposts() : nullptr;
    if (tutorial == TutorialState::Done)
    {
        // These slots are filled later, but a new raid must not take them.
        _occupiedSlots.clear();
        for (const auto& opponent : StagesContainer::PVPStages())
            _occupiedSlots.push_back(opponent->m_location);
        for (const auto& battle : StagesContainer::OldBattles())
            _occupiedSlots.push_back(battle->LocationIndex());
        FillPVEStage();
        FillPVPStage();
        ShowOldBattles();
        // This follows the fills, which still ask which battles are new or old. A raid that is
        // waiting for its entrance doesn't ask again, because PutNewRaid marks it as new itself.
        StagesContainer::ClearDiffBattles();
    }
    // An open popup would move away from under the finger.
    if ((conquest || _focusCount > 0) && !_showsNextBattle && !WorldMapPopup::IsPoiPopupOpen())
        WorldMapPopup::AnimatePosition(conquest ? -PlaceOf(*conquest) : _focusPosition / static_cast<float>(_focusCount));
    // Reset last, because FillCampaignStage and FillSlot both read it during the pass.
    WorldmapCampaign::CampaignUpdated = false;
}

// --- The campaign ---

void OpponentCollection::FillCampaignStage()
{
    const auto current = Session::CampaignCurrent();
    if (!current)
        return;
    const auto data = current->Data();
    // In the map's own tutorial step the stage gets no marker, but the animation below can still
    // run.
    if (data && Session::UserCurrent()->TutoState() != TutorialState::Step03_Worldmap)
    {
        FillSlot(PlanId(*data), current->m_locationIndex, current, false);
        AnnounceStages(*current);
    }
    if ((WorldmapCampaign::CloudAnimation && current->m_ordering > 0) || WorldmapCampaign::CampaignUpdated)
        AnimateCampaignOutpost(*current);
}

void OpponentCollection::AnnounceStages(const CampaignStage& p_current)
{
    // If the current stage is a boss itself, no later boss is announced just for being one.
    // Otherwise the first later boss in the list is: with the current stage at 4 and bosses at 6
    // and 9, stage 6 is announced, and 9 needs a great unlock.
    bool isBossKnown = p_current.m_masterlockLevel > 0;
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
    {
        if (stage->m_ordering <= p_current.m_ordering)
            continue;
        const bool isNextBoss = stage->m_masterlockLevel > 0 && !isBossKnown;
        isBossKnown = isBossKnown || isNextBoss;
        const auto data = stage->Data();
        if (isNextBoss || (data && UnlocksSomethingGreat(*data)))
            FillSlot("", stage->m_locationIndex, stage, true);
    }
}

void OpponentCollection::AnimateCampaignOutpost(const CampaignStage& p_current)
{
    // A conquest or new raids found later in the same pass can replace this target.
    if (const SceneObject* const slot = Slot(p_current.m_locationIndex))
        WorldMapPopup::AnimatePosition(-PlaceOf(*slot));
    const auto won = CampaignStage::CampaignStageForIndex(p_current.m_ordering - 1);
    SceneObject* const slot = won ? Slot(won->m_locationIndex) : nullptr;
    if (!slot)
        return;
    // Hiding comes before the effect is created, because the effect becomes a child of the same
    // slot and would be hidden too.
    EnableSlot(*slot, false);
    if (m_campaignSuccess)
    {
        SceneObject& effect = Instantiate(*m_campaignSuccess, slot);
        if (auto* const animator = effect.GetComponent<Animator>())
        {
            animator->SetBool("IsBossBattle", won->m_masterlockLevel > 0);
            if (won->m_masterlockLevel > 0)
                animator->Play("BossIdle");
        }
        Destroy(&effect, kSuccessTime);
    }
    // An additional stage brings the markers back as the effect ends, after 2 seconds, with an
    // animation; otherwise they return after 5 seconds without one.
    StartRoutine(p_current.m_isAdditionalCampaign ? DelayAndAnimateEnableSlot(slot, kSuccessTime) : DelayEnableSlot(slot, kAfterSuccess));
}

Routine OpponentCollection::DelayEnableSlot(Ref<SceneObject> p_slot, float p_delay)
{
    co_await Seconds(p_delay);
    if (p_slot)
        EnableSlot(*p_slot, true);
}

Routine OpponentCollection::DelayAndAnimateEnableSlot(Ref<SceneObject> p_slot, float p_delay)
{
    co_await Seconds(p_delay);
    // The slot may be gone after the wait, so it is checked again before use.
    if (!p_slot)
        co_return;
    EnableSlot(*p_slot, true);
    const auto markers = p_slot->Children();
    if (auto* const display = markers.empty() ? nullptr : markers.front()->GetComponent<BattleDisplay>())
        display->AppearAfterCampaign();
}

// --- Outposts and raids ---

const SceneObject* OpponentCollection::FillOutposts()
{
    const SceneObject* conquest = nullptr;
    const int limit = CampaignLimit();
    int clouded = 0;
    for (const auto& data : GlobalDataManager::Data().m_outposts)
    {
        SceneObject* slot = Slot(data->m_location);
        if (!slot)
            continue;
        CleanSlot(*slot);
        // With a limit of 12 and outposts at 9, 14, 15, 17, 18, 20 and 23, in this order, 9 stands
        // on the map, the next five above the clouds, and 23 gets no marker.
        const bool isBeyond = data->m_location > limit;
        if (!m_outpost || (isBeyond && clouded == CLOUDED_OUTPOST_DISPLAYED))
            continue;
        if (isBeyond)
        {
            slot = CreateAboveCloudsSlot(*slot);
            ++clouded;
        }
        SceneObject* const marker = slot ? &Instantiate(*m_outpost, slot) : nullptr;
        if (auto* const outpost = marker ? marker->GetComponent<OpenOutpost>() : nullptr)
        {
            outpost->SetMap(data->m_map);
            if (isBeyond)
                outpost->SetLockedByCampaign();
            // The last new conquest in the list wins. A copied slot serves as well, because it has
            // the same anchored position.
            if (outpost->IsNewConquest())
                conquest = slot;
        }
    }
    return conquest;
}

int OpponentCollection::ChooseSlot(int p_location) const
{
    const auto& current = Session::CampaignCurrent();
    const SceneObject* const slot = Slot(p_location);
    const bool isTaken = slot && slot->ChildCount() > 0;
    // With the campaign at 12, a raid that asks for 15 gets a random free slot from 0 to 11.
    // IsFree would be wrong for the raid's own slot, because UpdateDisplay has already reserved
    // the slots of PVP raids.
    if (p_location < 0 || isTaken || (current && p_location > current->m_locationIndex))
        return FindRandomEmptySlot(CampaignLimit());
    return p_location;
}

void OpponentCollection::FillPVEStage()
{
    _addedTime = 0;
    for (const auto& stage : std::vector(StagesContainer::PVEStages()))
    {
        const auto data = stage->Data();
        if (!data)
            continue;
        const std::string id = PlanId(*data);
        // The choice is stored in the stage, so that the next pass tries the same slot first and
        // the marker doesn't jump.
        stage->m_location = ChooseSlot(stage->m_location);
        // This also skips -1, the answer when no slot is free.
        if (stage->m_location < 1)
            continue;
        _occupiedSlots.push_back(stage->m_location);
        FillSlot(id, stage->m_location, stage, false);
        // Raised after FillSlot, so three new raids wait an additional 0, 0.5 and 1 second. With
        // the first stagger they appear after 0.5, 1 and 1.5 seconds. New PVP raids don't raise it
        // and would then appear together after 2 seconds.
        if (StagesContainer::IsNew(stage))
            _addedTime += kStagger;
    }
}

void OpponentCollection::FillPVPStage()
{
    for (const auto& stage : std::vector(StagesContainer::PVPStages()))
    {
        stage->m_location = ChooseSlot(stage->m_location);
        _occupiedSlots.push_back(stage->m_location);
        FillSlot(stage->m_id, stage->m_location, stage, false);
    }
}

void OpponentCollection::ShowOldBattles()
{
    // FillSlot clears whatever stands in the slot, which is why random choices were kept away from
    // these slots.
    for (const auto& battle : std::vector(StagesContainer::OldBattles()))
        FillSlot("", battle->LocationIndex(), battle, false);
}

// --- Markers ---

void OpponentCollection::FillSlot(const std::string& p_id, int p_location, const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds)
{
    SceneObject* slot = Slot(p_location);
    if (slot && p_aboveClouds)
        slot = CreateAboveCloudsSlot(*slot);
    if (!slot)
        return;
    CleanSlot(*slot);
    const BattleType type = p_battle->GetBattleType();
    // While a campaign update is shown, raids get their markers at once, without an entrance or a
    // glide.
    const bool isRaid = (type == BattleType::RaidPVP || type == BattleType::RaidPVE) && !WorldmapCampaign::CampaignUpdated;
    if (isRaid && StagesContainer::IsNew(p_battle))
    {
        // Negated, because the map moves opposite to the place it shows. Raids at (100, 40) and
        // (300, -80) sum to (-400, 40); divided by 2, the map glides to (-200, 20), which centres
        // the point between them.
        _focusPosition -= PlaceOf(*slot);
        ++_focusCount;
        StartRoutine(PutNewRaid(slot, p_id, p_battle, _addedTime));
    }
    else
        PutMarker(*slot, p_id, p_battle, p_aboveClouds, false, isRaid && StagesContainer::IsOld(p_battle));
}

// The parameters are taken by value, because the routine outlives the call and references to the
// caller's variables would dangle.
Routine OpponentCollection::PutNewRaid(Ref<SceneObject> p_slot, std::string p_id, std::shared_ptr<IBattle> p_battle, float p_delay)
{
    const auto isFree = [] { return !PopupSystem::DisplayingPopup(); };
    co_await Seconds(kStagger);
    if (!isFree())
        co_await Until(isFree);
    if (p_delay > 0)
        co_await Seconds(p_delay);
    // A popup may have opened during the delay, so this is asked again. Raids whose delays end
    // under the same popup appear together once it closes.
    if (!isFree())
        co_await Until(isFree);
    if (!p_slot)
        co_return;
    CleanSlot(*p_slot);
    PutMarker(*p_slot, p_id, p_battle, false, true, false);
}

void OpponentCollection::PutMarker(SceneObject& p_slot, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle,
                                   bool p_aboveClouds, bool p_isNew, bool p_isOld) const
{
    if (!m_opponent)
        return;
    const SceneObject& marker = Instantiate(*m_opponent, &p_slot);
    if (auto* const display = marker.GetComponent<BattleDisplay>())
        display->SetBattle(p_battle, p_aboveClouds, p_isNew, p_isOld);
    if (auto* const button = marker.GetComponent<OpenBattle>())
        button->SetBattle(p_id, p_battle);
}

// --- Slots ---

SceneObject* OpponentCollection::Slot(int p_location) const
{
    // The test for negative values must precede the cast, which would turn -1 into a huge index.
    return m_slots && p_location >= 0 && p_location < static_cast<int>(m_slots->ChildCount())
               ? &m_slots->ChildAt(static_cast<std::size_t>(p_location))
               : nullptr;
}

bool OpponentCollection::IsFree(int p_location) const
{
    const SceneObject* const slot = Slot(p_location);
    // A slot without a marker may still belong to a raid that is waiting to appear, so both tests
    // are needed.
    return slot && slot->ChildCount() == 0 && std::ranges::count(_occupiedSlots, p_location) == 0;
}

int OpponentCollection::FindRandomEmptySlot(int p_maxIndex) const
{
    std::vector<int> free;
    // p_maxIndex itself is excluded; with CampaignLimit that is the slot of the current stage.
    for (int i = 0; i < p_maxIndex; ++i)
        if (IsFree(i))
            free.push_back(i);
    return free.empty() ? -1 : free[static_cast<std::size_t>(Random::Range(0, static_cast<int>(free.size())))];
}

int OpponentCollection::FindEmptySlot(int p_maxIndex) const
{
    for (int i = 0; i < p_maxIndex; ++i)
        if (IsFree(i))
            return i;
    return -1;
}

SceneObject* OpponentCollection::CreateAboveCloudsSlot(const SceneObject& p_slot) const
{
    if (!m_slotsAboveClouds)
        return nullptr;
    SceneObject& copy = SceneObject::Create(p_slot.Name(), m_slotsAboveClouds.Get());
    copy.m_layer = p_slot.m_layer;
    copy.AddComponent<RectTransform>().SetAnchoredPosition(PlaceOf(p_slot));
    // FitMarkers compares just the first slot's scale, so a copy with another scale would keep it
    // until the map zooms.
    copy.SetLocalScale(p_slot.LocalScale());
    return &copy;
}

void OpponentCollection::CleanSlots() const
{
    for (const auto& slot : m_slots->Children())
        CleanSlot(*slot);
    // Slots stay and lose their markers, but the copies go entirely. Plain Destroy is enough for
    // them, because the search for free slots looks in m_slots.
    if (m_slotsAboveClouds)
        for (const auto& copy : m_slotsAboveClouds->Children())
            Destroy(copy.get());
}

void OpponentCollection::FitMarkers() const
{
    if (!m_slots || m_slots->ChildCount() == 0 || !m_slots->Parent())
        return;
    // At a map scale of 0.64 the slots get 1 / 0.8 = 1.25, so markers appear at 0.64 * 1.25 = 0.8
    // of their size.
    const glm::vec3 scale(1 / std::sqrt(m_slots->Parent()->LocalScale().x));
    // The first slot stands for the others, as they are scaled together; this spares the loop in
    // frames without zoom.
    if (m_slots->ChildAt(0).LocalScale() == scale)
        return;
    for (const auto& slots : {m_slots, m_slotsAboveClouds})
        for (std::size_t i = 0; slots && i < slots->ChildCount(); ++i)
            slots->ChildAt(i).SetLocalScale(scale);
}
