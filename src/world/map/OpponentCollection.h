#pragma once
// Places a marker on the world map for each target that the player can see, and chooses slots for the raids.
//
// When the targets change, all markers are created again. Otherwise the markers stay, because a finger may be on one, or an effect may be
// running. Targets beyond the campaign's current stage stand in copies of their slots above the clouds.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

class CampaignStage;
class IBattle;

class OpponentCollection : public Component,
                           public Hears<OpponentCollection, WorldmapUpdateEvent>
{
public:
    static constexpr int CLOUDED_OUTPOST_DISPLAYED = 5; ///< largest number of outposts that are shown above the clouds

    Ref<SceneObject> m_slots; ///< child i is slot i
    Ref<SceneObject> m_slotsAboveClouds;
    std::shared_ptr<SceneObject> m_opponent;        ///< template of a battle's marker
    std::shared_ptr<SceneObject> m_outpost;         ///< template of an outpost's marker
    std::shared_ptr<SceneObject> m_campaignSuccess; ///< template of the effect over a stage just won

    void Awake() override;
    void OnEnable() override { UpdateDisplay(); }
    void LateUpdate() override { FitMarkers(); }
    void HandleEvent(const WorldmapUpdateEvent&);

    void UpdateDisplay();

    // The index of a free slot below p_maxIndex; -1 when there is none.
    int FindRandomEmptySlot(int p_maxIndex) const;
    int FindEmptySlot(int p_maxIndex) const;

private:
    static std::vector<std::shared_ptr<IBattle>> Targets();
    void FillCampaignStage();
    void AnnounceStages(const CampaignStage& p_current);
    void AnimateCampaignOutpost(const CampaignStage& p_current);
    /// Places the outposts' markers. Returns the slot of an outpost that the player has just conquered; null when there is none.
    const SceneObject* FillOutposts();
    void FillPVEStage();
    void FillPVPStage();
    void ShowOldBattles();
    /// Returns p_location if it has no marker and the campaign has reached it, else a random free slot, or -1 when there is none.
    int ChooseSlot(int p_location) const;

    /// Empties the slot, or copies it if p_aboveClouds, and places a marker there. A new raid's marker can appear after a delay.
    void FillSlot(const std::string& p_id, int p_location, const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds);
    Routine PutNewRaid(Ref<SceneObject> p_slot, std::string p_id, std::shared_ptr<IBattle> p_battle, float p_delay);
    void PutMarker(SceneObject& p_slot, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds, bool p_isNew,
                   bool p_isOld) const;
    /// Shows the markers of a slot again after p_delay seconds.
    Routine DelayEnableSlot(Ref<SceneObject> p_slot, float p_delay);
    Routine DelayAndAnimateEnableSlot(Ref<SceneObject> p_slot, float p_delay);

    /// Null for an index outside the map.
    SceneObject* Slot(int p_location) const;
    bool IsFree(int p_location) const;
    SceneObject* CreateAboveCloudsSlot(const SceneObject& p_slot) const;
    void CleanSlots() const;
    /// Markers shrink less than the map, so that they can be read and tapped from afar.
    void FitMarkers() const;

    std::vector<std::shared_ptr<IBattle>> _targets; ///< targets at the last update, without outposts, whose markers update themselves
    std::vector<int> _occupiedSlots;                ///< slots of the raids in this update; some have no marker yet
    float _addedTime = 0;                           ///< additional delay of the next new raid, in seconds
    bool _showsNextBattle = false;                  ///< the map doesn't glide to new raids or conquests until it opens again
    glm::vec2 _focusPosition{0};                    ///< sum of the new raids' positions, negated
    int _focusCount = 0;

    BOOST_DESCRIBE_CLASS(OpponentCollection, (Component), (m_slots, m_slotsAboveClouds, m_opponent, m_outpost, m_campaignSuccess), (), ())
};
