#pragma once
// Moves and zooms the world map, and opens the popups beside its markers: one at a time.
//
// Markers stand in slots; they are made anew at every refresh of the map. All static functions do nothing where no map shows.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <memory>
#include <string>

class IBattle;
class LeagueEntry;
class Outpost;

class WorldMapPopup : public Component
{
public:
    /// The target that the player is asked to confirm; null when he isn't asked.
    static std::shared_ptr<IBattle> BattleToConfirm();
    /// Closes the popup beside a marker, if there is one.
    static void ClosePoiPopup();
    /// Glides until this point stands in the middle; given as the map's way: a slot's anchored position, negated.
    static void AnimatePosition(const glm::vec2& p_destination);

    // Each closes the one before. The popup stands so many units above the marker's slot.
    static void OpenConfirmBattle(SceneObject& p_marker, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle, int p_offset,
                                  bool p_canAttack);
    static void OpenConfirmOutpost(SceneObject& p_marker, const std::shared_ptr<Outpost>& p_outpost, int p_offset);
    static void OpenShieldInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<Outpost>& p_outpost);
    /// The card of a player of the league, beside the row or button that was tapped.
    static void OpenPlayerInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<LeagueEntry>& p_entry);

private:
    BOOST_DESCRIBE_CLASS(WorldMapPopup, (Component), (), (), ())
};
