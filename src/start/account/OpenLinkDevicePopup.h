#pragma once
// The settings' button for linking devices. Opens the popup only if the player is signed in to the game service and the account is linked
// to it.
#include "engine/object/Value.h"
#include "presentation/popup/OpenPopup.h"

class OpenLinkDevicePopup : public OpenPopup
{
public:
    enum class LinkDeviceErrorType
    {
        NoThirdParty,           ///< not signed in to the game service
        ThirdPartyNotYetLinked, ///< the account is linked to no player of the game service
        ThirdPartyBadLink       ///< the linked player of the game service has no account, or another one
    };

    void Open() override;
    void IsAccountLinked(const Value& p_reply, bool p_success);
    void IsAccountChecked(const Value& p_reply, bool p_success);
    static void ShowError(LinkDeviceErrorType p_type);

private:
    BOOST_DESCRIBE_CLASS(OpenLinkDevicePopup, (OpenPopup), (), (), ())
};
