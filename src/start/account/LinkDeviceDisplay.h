#pragma once
// The popup that links two devices, with its first two pages: is this the old device or the new one, and what is the other?
#include "start/account/LinkOldDeviceDisplay.h"

class LinkNewDeviceDisplay;

class LinkDeviceDisplay : public Component
{
public:
    Ref<SceneObject> m_choiceContainer;         ///< the first page
    Ref<SceneObject> m_platformChoiceContainer; ///< the second, for the old device
    Ref<LinkNewDeviceDisplay> m_newDeviceContainer;

    void DisplayNewDeviceContainer();
    void DisplayOldDeviceContainer();

private:
    BOOST_DESCRIBE_CLASS(LinkDeviceDisplay, (Component),
                         (m_choiceContainer, m_platformChoiceContainer, m_newDeviceContainer, DisplayNewDeviceContainer,
                          DisplayOldDeviceContainer),
                         (), ())
};

/// Sits on the second page.
class LinkDevicePlatformChoice : public Component
{
public:
    Ref<LinkOldDeviceDisplay> m_oldDeviceContainer;

    void ChooseApplePlatform() { ShowOldDeviceContainer(LinkOldDeviceDisplay::TargetPlatform::GameCenter); }
    /// Shows an error: an Android device uses the same game-services account, and finds the camp without a code.
    void ChooseAndroidPlatform();
    void ChooseComputerPlatform() { ShowOldDeviceContainer(LinkOldDeviceDisplay::TargetPlatform::Vasko); }
    void ShowOldDeviceContainer(LinkOldDeviceDisplay::TargetPlatform p_platform);

private:
    BOOST_DESCRIBE_CLASS(LinkDevicePlatformChoice, (Component),
                         (m_oldDeviceContainer, ChooseApplePlatform, ChooseAndroidPlatform, ChooseComputerPlatform), (), ())
};
