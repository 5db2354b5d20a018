#pragma once
// The row of an attack on the player: the attacker, gains and losses, the plan that fought and how long ago. A tap opens the menu of the
// replay, or plays the replay when it has no menu.
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "plan/replay/ReplayEvents.h"

#include <string>
#include <vector>

class Image;
class MultiResourcesDisplay;
class Text;

class DefenseLogCell : public Component
{
public:
    // Signs for the outcome of the defence. All may be absent.
    std::vector<Ref<SceneObject>> m_battleConquest; ///< shown for every battle for an outpost
    Ref<SceneObject> m_raidDefeat;
    Ref<SceneObject> m_raidWin;
    Ref<SceneObject> m_conquestDefeat;
    Ref<SceneObject> m_conquestWin;
    Ref<SceneObject> m_challengeDefeat;
    Ref<SceneObject> m_challengeWin;

    Ref<Image> m_backgroundImage;
    Color m_alternateBackgroundColor{0.5f, 0.5f, 0.5f, 1}; ///< of every second row
    Ref<Text> m_activePlayerName;
    Ref<Text> m_replayDate;
    Ref<Text> m_replayMap;
    Ref<MultiResourcesDisplay> m_resourcesDisplay; ///< resources won or lost
    Ref<SceneObject> m_leaguePoint;
    Ref<Text> m_leaguePointValue;
    Ref<SceneObject> m_trophies; ///< shown for raids that changed the trophies
    Ref<Text> m_trophiesValue;
    Ref<SceneObject> m_rootMenu; ///< where the menu opens

    void UpdateWith(const std::shared_ptr<Replay>& p_replay, int p_index, DefenseLogOrigin p_origin);
    void UpdateBackground(int p_index);
    /// Bound to the row.
    void OpenMenu();

    /// The age of an entry: "2h 5m ago".
    static std::string Age(int p_date);

private:
    void ShowOutcome();
    void ShowGains();
    std::string Story() const;
    bool HasMenu() const;

    std::shared_ptr<Replay> _replay;
    DefenseLogOrigin _origin = DefenseLogOrigin::List;

    BOOST_DESCRIBE_CLASS(DefenseLogCell, (Component),
                         (m_battleConquest, m_raidDefeat, m_raidWin, m_conquestDefeat, m_conquestWin, m_challengeDefeat, m_challengeWin,
                          m_backgroundImage, m_alternateBackgroundColor, m_activePlayerName, m_replayDate, m_replayMap, m_resourcesDisplay,
                          m_leaguePoint, m_leaguePointValue, m_trophies, m_trophiesValue, m_rootMenu, OpenMenu),
                         (), ())
};
