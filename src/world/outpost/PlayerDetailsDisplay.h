#pragma once
// The card of a player of the league, with their rank and their outposts.
#include "engine/object/Component.h"

#include <memory>

class Image;
class LeagueEntry;
class LeagueEntryDisplay;
class Outpost;
class Sprite;
class Text;

/// A row of the card, for one outpost.
class OutpostDisplay : public Component
{
public:
    Ref<Text> m_mapName;

    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost);

private:
    BOOST_DESCRIBE_CLASS(OutpostDisplay, (Component), (m_mapName), (), ())
};

class PlayerDetailsDisplay : public Component
{
public:
    /// While true, OpenCamp does nothing during the tutorial.
    static inline bool m_disabled = false;

    // All may be absent.
    Ref<LeagueEntryDisplay> m_leagueEntryDisplay;
    Ref<Image> m_background;
    std::shared_ptr<Sprite> m_backgroundPlayer, m_backgroundOpponent;
    Ref<Text> m_title;
    Ref<Text> m_mineOwned;                   ///< number of this player's outposts
    std::shared_ptr<SceneObject> m_cellProd; ///< template with an OutpostDisplay
    Ref<SceneObject> m_rootProd;             ///< the rows' parent
    Ref<SceneObject> m_openCamp;             ///< shown on the player's own card
    Ref<SceneObject> m_openRanking;          ///< shown on all other cards

    /// Call it right after creating the card. Null stands for this device's player, when the league's table lacks them.
    void SetPlayer(const std::shared_ptr<LeagueEntry>& p_entry);
    // Bound to buttons.
    void OpenCamp();
    void OpenLeague(); ///< uses the OpenLeague on the same object

private:
    BOOST_DESCRIBE_CLASS(PlayerDetailsDisplay, (Component),
                         (m_leagueEntryDisplay, m_background, m_backgroundPlayer, m_backgroundOpponent, m_title, m_mineOwned, m_cellProd,
                          m_rootProd, m_openCamp, m_openRanking, OpenCamp, OpenLeague),
                         (), ())
};
