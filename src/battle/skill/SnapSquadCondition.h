#pragma once
// Whether a token may be snapped to squads at all. Belongs beside the token's SnapSquadContainer.
#include "engine/object/Component.h"

class SnapSquadCondition : public Component
{
public:
    virtual bool CheckSnapSquadCondition() const = 0;

private:
    BOOST_DESCRIBE_CLASS(SnapSquadCondition, (Component), (), (), ())
};

/// The ranger's raven can follow squads once the ranger has learned that.
class SnapSquadConditionNomadBird : public SnapSquadCondition
{
public:
    bool CheckSnapSquadCondition() const override;

private:
    BOOST_DESCRIBE_CLASS(SnapSquadConditionNomadBird, (SnapSquadCondition), (), (), ())
};
