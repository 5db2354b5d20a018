#pragma once
// The name of a hero's power and what it does: in battles, in plans, and in short on the loading screen.
#include "army/PowerInfo.h"
#include "engine/object/Component.h"

class Image;
class Text;

class PowerInfoDisplay : public Component
{
public:
    // All parts are optional.
    Ref<Image> m_icon, m_icon2;
    Ref<Text> m_name;
    Ref<SceneObject> m_descriptionBattleRoot;
    Ref<Text> m_descriptionBattle;
    Ref<Image> m_iconBattle; ///< this and m_iconPlan are shown only when there are both descriptions
    Ref<SceneObject> m_descriptionPlanRoot;
    Ref<Text> m_descriptionPlan;
    Ref<Image> m_iconPlan;
    Ref<Text> m_loading;
    std::shared_ptr<PowerInfo> m_powerInfo;

    /// Null changes no picture or text.
    void SetPowerInfo(const std::shared_ptr<PowerInfo>& p_power);

private:
    BOOST_DESCRIBE_CLASS(PowerInfoDisplay, (Component),
                         (m_icon, m_icon2, m_name, m_descriptionBattleRoot, m_descriptionBattle, m_iconBattle, m_descriptionPlanRoot,
                          m_descriptionPlan, m_iconPlan, m_loading),
                         (), ())
};

/// Opens a larger panel when the panel of a power is tapped.
class PowerPopup : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup;

    void Display();

private:
    BOOST_DESCRIBE_CLASS(PowerPopup, (Component), (m_popup, Display), (), ())
};
