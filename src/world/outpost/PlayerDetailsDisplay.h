#pragma once
// The card of a player of the league, beside what was tapped: his standing and the outposts that he holds.
#include "engine/object/Component.h"

#include <memory>

class Image;
class LeagueEntry;
class LeagueEntryDisplay;
class Outpost;
class Sprite;
class Text;

/// One of his outposts.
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
    /// A lesson keeps the player on the map: the way to the camp is closed.
    static inline bool m_disabled = false;

    // All may be absent.
    Ref<LeagueEntryDisplay> m_leagueEntryDisplay;
    Ref<Image> m_background;
    std::shared_ptr<Sprite> m_backgroundPlayer, m_backgroundOpponent;
    Ref<Text> m_title;
    Ref<Text> m_mineOwned;                   ///< how many outposts he holds
    std::shared_ptr<SceneObject> m_cellProd; ///< an OutpostDisplay
    Ref<SceneObject> m_rootProd;             ///< the rows' parent
    Ref<SceneObject> m_openCamp;             ///< on the player's own card
    Ref<SceneObject> m_openRanking;          ///< on the others'

    /// Right after it was made. None: the player himself, who isn't in the table.
    void SetPlayer(const std::shared_ptr<LeagueEntry>& p_entry);
    // Bound to buttons.
    void OpenCamp();
    void OpenLeague(); ///< by the OpenLeague beside this component

private:
    BOOST_DESCRIBE_CLASS(PlayerDetailsDisplay, (Component),
                         (m_leagueEntryDisplay, m_background, m_backgroundPlayer, m_backgroundOpponent, m_title, m_mineOwned, m_cellProd,
                          m_rootProd, m_openCamp, m_openRanking, OpenCamp, OpenLeague),
                         (), ())
};
