#pragma once
// A guild's coat of arms: a banner and the symbol on it.
#include "engine/object/Component.h"

class Guild;
class Image;

class GuildBannerDisplay : public Component
{
public:
    Ref<Image> m_banner, m_symbol; ///< either may be absent

    void ShowBanner(const Guild& p_guild);
    /// The ids of banners and symbols count from 0.
    void SetBanner(int p_bannerId);
    void SetSymbol(int p_symbolId);

private:
    BOOST_DESCRIBE_CLASS(GuildBannerDisplay, (Component), (m_banner, m_symbol), (), ())
};
