#pragma once
// Shows on a troop's cell how many such troops a hero can lead, or "?" without a camp. "+1" means that the hero can learn to lead more.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>

class Image;
class Text;
class UnitData;

class TroopSquadSizeDisplay : public Component
{
public:
    Ref<Image> m_troopImage;        ///< optional
    Ref<Text> m_squadSizeLabel;     ///< optional
    Color m_squadSizeIncreaseColor; ///< colour of the "+1"

    /// Shows nothing when either is null.
    void SetUnitForHero(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

private:
    void ShowImage(const UnitData& p_troop, bool p_isGrey);
    void ShowSize(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop, bool p_isGrey);

    BOOST_DESCRIBE_CLASS(TroopSquadSizeDisplay, (Component), (m_troopImage, m_squadSizeLabel, m_squadSizeIncreaseColor), (), ())
};
