#pragma once
// On the cell of a troop: how many of it a hero leads. "+1" says that he can learn to lead more.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>

class Image;
class Text;
class UnitData;

class TroopSquadSizeDisplay : public Component
{
public:
    // Both may be absent.
    Ref<Image> m_troopImage;
    Ref<Text> m_squadSizeLabel;
    Color m_squadSizeIncreaseColor; ///< of the "+1"

    /// Nothing without one of the two.
    void SetUnitForHero(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

private:
    void ShowImage(const UnitData& p_troop, bool p_isGrey);
    void ShowSize(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop, bool p_isGrey);

    BOOST_DESCRIBE_CLASS(TroopSquadSizeDisplay, (Component), (m_troopImage, m_squadSizeLabel, m_squadSizeIncreaseColor), (), ())
};
