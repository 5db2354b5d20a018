#pragma once
// A token of a hero's skill that the player places on the map. The squad owns its tokens and knows them only by this interface.
#include "engine/object/Object.h"

#include <boost/describe/enum.hpp>
#include <map>
#include <memory>
#include <string>

class Sprite;
class Squad;

enum class BonusType
{
    Bird = 0,
    Trap = 1,
    Meteor = 2,
    MeteorActive = 3,
    Teleporter = 4,
    IceTrap = 5,
    Stag = 6,
    TroopShield = 7
};
BOOST_DESCRIBE_ENUM(BonusType, Bird, Trap, Meteor, MeteorActive, Teleporter, IceTrap, Stag, TroopShield)

class ISquadBonus : public Object
{
public:
    /// A new token that no squad has yet; p_id is its number in the squad. Null for a kind without tokens, like MeteorActive.
    static std::shared_ptr<ISquadBonus> Create(BonusType p_type, int p_id)
    {
        const auto maker = s_makers.find(p_type);
        return maker == s_makers.end() ? nullptr : maker->second(p_id);
    }
    /// The functions that create a token, by kind. RegisterSkillTypes fills the map.
    static inline std::map<BonusType, std::shared_ptr<ISquadBonus> (*)(int p_id)> s_makers;

    virtual BonusType GetBonusType() const = 0;
    virtual std::shared_ptr<Sprite> GetBonusIcon() const = 0; ///< its icon on the time wheel; null for none
    /// Seconds: the wheel offers times from GetTimeMin after the start to GetTimeMax before the end of the battle.
    virtual int GetTimeMin() const = 0;
    virtual int GetTimeMax() const = 0;
    virtual std::string GetSoundSelect() const = 0; ///< sound events; empty for none
    virtual std::string GetSoundUnselect() const = 0;
    /// The token's text in the stored plan. Uses plain data only, because plans are also saved after their scene is gone.
    virtual std::string JSON() const = 0;
    virtual void Bind(const std::shared_ptr<Squad>& p_squad) = 0;
    virtual void Unload() = 0;
    virtual void Load() = 0;
    virtual int ID() const = 0;
};
