#pragma once
// The settings' button that opens the linking of devices. First asks the server whether the account is linked to the signed-in player of
// the game service, because it can be found again only through that player.
#include "engine/object/Value.h"
#include "presentation/popup/OpenPopup.h"

class OpenLinkDevicePopup : public OpenPopup
{
public:
    enum class LinkDeviceErrorType
    {
        NoThirdParty,           ///< not signed in to the game service
        ThirdPartyNotYetLinked, ///< the account is linked to no player of the game service
        ThirdPartyBadLink       ///< this player of the game service has no account, or another one
    };

    void Open() override;
    void IsAccountLinked(const Value& p_reply, bool p_success);
    void IsAccountChecked(const Value& p_reply, bool p_success);
    static void ShowError(LinkDeviceErrorType p_type);

private:
    BOOST_DESCRIBE_CLASS(OpenLinkDevicePopup, (OpenPopup), (), (), ())
};
