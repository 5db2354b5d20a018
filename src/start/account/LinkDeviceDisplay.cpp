/*
 * Moves between the pages by hiding one and showing the next. The new device goes straight to its
 * code input, while the old one chooses a platform first.
 */
#include "start/account/LinkDeviceDisplay.h"

#include "start/account/LinkDeviceError.h"
#include "start/account/LinkNewDeviceDisplay.h"

void LinkDeviceDisplay::DisplayNewDeviceContainer()
{
    m_choiceContainer->SetActive(false);
    m_newDeviceContainer->Display();
}

void LinkDeviceDisplay::DisplayOldDeviceContainer()
{
    m_choiceContainer->SetActive(false);
    m_platformChoiceContainer->SetActive(true);
}

void LinkDevicePlatformChoice::ChooseAndroidPlatform()
{
    LinkDeviceError::Show("badPlatformGP", false);
}

void LinkDevicePlatformChoice::ShowOldDeviceContainer(LinkOldDeviceDisplay::TargetPlatform p_platform)
{
    Owner().SetActive(false);
    // Display itself decides whether the panel appears now or only once a code has arrived.
    m_oldDeviceContainer->Display(p_platform);
}
