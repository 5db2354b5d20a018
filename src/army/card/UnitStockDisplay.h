#pragma once
// On the cell of a unit: how many of it the player can take, and why it can't be taken. What can't is grey.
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
    // All may be absent.
    Ref<SceneObject> m_counter;
    Ref<SceneObject> m_lock;
    Ref<SceneObject> m_recruit;          ///< says that the hero shop has him
    Ref<SceneObject> m_unknow;           ///< for a unit that can't be had yet
    Ref<Text> m_label;                   ///< the number
    bool m_showMultiplierSymbol = false; ///< "x5" in place of "5"
    Ref<Text> m_unavailableReasonLabel;
    Ref<Image> m_icon, m_background, m_border;
    std::shared_ptr<Sprite> m_borderSpriteOn, m_borderSpriteDisable;
    Ref<SceneObject> m_shade;
    Ref<Button> m_button; ///< a cell that can be chosen is greyed for more reasons
    Ref<SceneObject> m_titleBackground;
    Ref<LevelDisplay> m_levelDisplay;

    /// p_showAllUsed: whether one whose units are all in squads counts as taken.
    void SetUnitData(const std::shared_ptr<UnitData>& p_unit, bool p_showAllUsed);

private:
    struct Stock;
    void ShowNothing();
    void ShowNumber(const Stock& p_stock);
    void ShowReason(const UnitData& p_unit, const Stock& p_stock);
    void ShowLook(bool p_available);

    BOOST_DESCRIBE_CLASS(UnitStockDisplay, (Component),
                         (m_counter, m_lock, m_recruit, m_unknow, m_label, m_showMultiplierSymbol, m_unavailableReasonLabel, m_icon,
                          m_background, m_border, m_borderSpriteOn, m_borderSpriteDisable, m_shade, m_button, m_titleBackground,
                          m_levelDisplay),
                         (), ())
};
