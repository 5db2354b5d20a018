#pragma once
// The popup that links two devices. Its first page asks whether this is the old device or the new one.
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

/// The second page, on the old device: asks for the kind of the new one.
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
