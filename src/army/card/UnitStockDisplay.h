#pragma once
// Shows on a unit's cell how many are free. While a squad is edited, a troop's cell shows how many the squad's hero can lead. The cell is
// grey when the unit can't be taken.
#include "engine/object/Component.h"

#include <memory>

class Button;
class Image;
class LevelDisplay;
class Sprite;
class Text;
class UnitData;

class UnitStockDisplay : public Component
{
public:
    // All parts are optional.
    Ref<SceneObject> m_counter;
    Ref<SceneObject> m_lock;
    Ref<SceneObject> m_recruit;          ///< shown for a missing hero that no campaign stage unlocks
    Ref<SceneObject> m_unknow;           ///< shown for a troop that has no camp or that the hero can't lead
    Ref<Text> m_label;                   ///< the number of units
    bool m_showMultiplierSymbol = false; ///< "x5" in place of "5"
    Ref<SceneObject> m_unavailableReason; ///< shown while m_unavailableReasonLabel has a text
    Ref<Text> m_unavailableReasonLabel;
    Ref<Image> m_icon, m_background, m_border;
    std::shared_ptr<Sprite> m_borderSpriteOn, m_borderSpriteDisable;
    Ref<SceneObject> m_shade;
    Ref<Button> m_button; ///< without it, m_unknow stays hidden, and m_counter is shown even when all units are used
    Ref<SceneObject> m_titleBackground;
    Ref<LevelDisplay> m_levelDisplay;

    /// p_showAllUsed: greys a unit when other squads need all of its kind, and says so.
    void SetUnitData(const std::shared_ptr<UnitData>& p_unit, bool p_showAllUsed);

private:
    struct Stock;
    void ShowNothing();
    void ShowNumber(const Stock& p_stock);
    void ShowReason(const std::string& p_reason);
    void ShowLook(bool p_available);

    BOOST_DESCRIBE_CLASS(UnitStockDisplay, (Component),
                         (m_counter, m_lock, m_recruit, m_unknow, m_label, m_showMultiplierSymbol, m_unavailableReason,
                          m_unavailableReasonLabel, m_icon, m_background, m_border, m_borderSpriteOn, m_borderSpriteDisable, m_shade,
                          m_button, m_titleBackground, m_levelDisplay),
                         (), ())
};
