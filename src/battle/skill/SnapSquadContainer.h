#pragma once
// Snaps a token to a squad of its side: put down near the squad's centre, the token stands there and moves with the squad, also in battles.
// Every HeroObjectSelectionEvent chooses the squad anew, except while the token itself is selected.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "presentation/input/HeroObjectSelection.h"

#include <memory>
#include <vector>

class Animator;
class SnapSquad;
class SnapSquadCondition;
class Squad;
class SquadGroup;

class SnapSquadContainer : public Component,
                           public Hears<SnapSquadContainer, HeroObjectSelectionEvent>
{
public:
    Ref<Animator> m_animator;                ///< gets "IsSnapped" and "TriggerUnsnap"
    Ref<SnapSquadCondition> m_snapCondition; ///< null: the token may always be snapped

    void Start() override;
    void Update() override;
    void HandleEvent(const HeroObjectSelectionEvent& p_event);

    /// The token never snaps to the squads of p_excludedSquad.
    void Init(const std::shared_ptr<SnapSquad>& p_snapSquad, const std::vector<std::shared_ptr<Squad>>& p_excludedSquad);
    /// The index of the squad that is near enough now; of several, the last one in the list of all groups. -1 for none.
    int CheckSnapping() const;
    /// The group of the squad to which the token is snapped; null when there is none.
    static std::shared_ptr<SquadGroup> SnappedGroup(const SnapSquad& p_snapSquad);

private:
    bool CanSnapTo(const SquadGroup& p_group) const;
    void AnimateUnsnap();

    std::vector<Ref<Squad>> _excludedSquad;
    std::shared_ptr<SnapSquad> _snapSquad;
    bool _enable = false;      ///< off while the token itself is selected
    int _tempSnapSquadID = -1; ///< the squad that was near at the last check; -1: none

    BOOST_DESCRIBE_CLASS(SnapSquadContainer, (Component), (m_animator, m_snapCondition), (), ())
};
