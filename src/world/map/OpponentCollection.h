#pragma once
// Puts a marker into a slot of the world map for each target that the player can see, and finds slots for the raids.
//
// Other targets make all markers anew; what is new since the last time appears after a while, one after the other. While the targets
// stay, so do the markers, under a finger or in the middle of their effect. Targets beyond the campaign's present stage stand in
// copies of their slots above the clouds.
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
    static constexpr int CLOUDED_OUTPOST_DISPLAYED = 5; ///< at most so many outposts are announced above the clouds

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

    // A slot below this one without a marker; -1 when there is none.
    int FindRandomEmptySlot(int p_maxIndex) const;
    int FindEmptySlot(int p_maxIndex) const;

private:
    static std::vector<std::shared_ptr<IBattle>> Targets();
    void FillCampaignStage();
    void AnnounceStages(const CampaignStage& p_current);
    void AnimateCampaignOutpost(const CampaignStage& p_current);
    void FillOutposts();
    void FillPVEStage();
    void FillPVPStage();
    void ShowOldBattles();
    /// Its slot, a new one when the old one can't be: taken, or beyond the campaign's present stage.
    int ChooseSlot(int p_location) const;

    /// Places a marker at once, that of a new raid after a while.
    void FillSlot(const std::string& p_id, int p_location, const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds);
    Routine PutNewRaid(Ref<SceneObject> p_slot, std::string p_id, std::shared_ptr<IBattle> p_battle, float p_delay);
    void PutMarker(SceneObject& p_slot, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds, bool p_isNew,
                   bool p_isOld) const;
    /// Shows the markers of a slot again, after so many seconds.
    Routine DelayEnableSlot(Ref<SceneObject> p_slot, float p_delay);
    Routine DelayAndAnimateEnableSlot(Ref<SceneObject> p_slot, float p_delay);

    /// Null for an index outside the map.
    SceneObject* Slot(int p_location) const;
    bool IsFree(int p_location) const;
    SceneObject* CreateAboveCloudsSlot(const SceneObject& p_slot) const;
    void CleanSlots() const;
    /// Markers shrink less than the map, so that they can be read and tapped from afar.
    void FitMarkers() const;

    std::vector<std::shared_ptr<IBattle>> _targets; ///< as the markers show them; outposts look after themselves
    std::vector<int> _occupiedSlots;                ///< by raids of this refresh, some of them still without a marker
    float _addedTime = 0;                           ///< seconds by which the next new raid appears later
    bool _showsNextBattle = false;                  ///< the map was opened for the campaign: new raids don't lead away from it
    glm::vec2 _focusPosition{0};                    ///< sum of the ways to the new ones
    int _focusCount = 0;

    BOOST_DESCRIBE_CLASS(OpponentCollection, (Component), (m_slots, m_slotsAboveClouds, m_opponent, m_outpost, m_campaignSuccess), (), ())
};
