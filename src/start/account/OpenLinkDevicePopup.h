#pragma once
// The settings' button that opens the linking of devices. It asks the server first: only an account that belongs to the
// signed-in player of the game service can be linked, for he is what finds it again.
#include "engine/object/Value.h"
#include "presentation/popup/OpenPopup.h"

class OpenLinkDevicePopup : public OpenPopup
{
public:
    enum class LinkDeviceErrorType
    {
        NoThirdParty,           ///< not signed in to the game service
        ThirdPartyNotYetLinked, ///< the account belongs to none of its players
        ThirdPartyBadLink       ///< the player has another account
    };

    void Open() override;
    void IsAccountLinked(const Value& p_reply, bool p_success);
    void IsAccountChecked(const Value& p_reply, bool p_success);
    static void ShowError(LinkDeviceErrorType p_type);

private:
    BOOST_DESCRIBE_CLASS(OpenLinkDevicePopup, (OpenPopup), (), (), ())
};
