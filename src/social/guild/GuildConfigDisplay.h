#pragma once
// The inputs for a guild's settings: name, message, banner, symbol, and the league required to join. Shared by the forms that create and
// edit a guild.
#include "economy/Price.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class GuildBannerDisplay;
class InputField;
class PriceContainer;
class Text;

class GuildConfigDisplay : public Component
{
public:
    static constexpr int MIN_NAME_LENGTH = 2;

    Ref<InputField> m_inputFieldName, m_inputFieldMessage;
    Ref<GuildBannerDisplay> m_bannerDisplay, m_bannerSelectionDisplay; ///< the preview, and the images between the arrows
    Ref<Text> m_textLeagueFilter;
    Ref<PriceContainer> m_priceContainer; ///< price of creating a guild; may be absent

    std::function<void(bool p_isValid)> OnNameEdit;
    std::function<void()> OnMessageEdit, OnConditionEdit, OnBannerEdit; ///< OnBannerEdit also tells of a new symbol

    void Awake() override;
    void Start() override;

    std::string Name() const;
    std::string Message() const;
    void SetMessage(const std::string& p_message);
    int BannerID() const { return _currentBannerId; }
    void SetBannerID(int p_id);
    int SymbolID() const { return _currentSymbolId; }
    void SetSymbolID(int p_id);
    /// Key of the required league; the second lowest league stands for "any league". Empty when no leagues are known.
    std::string LeagueFilterNameKey() const;
    void SetLeagueFilterNameKey(const std::string& p_nameKey);

    // --- Bound to the arrows. p_switch is the step; 0 keeps the choice ---
    void SwitchBanner(int p_switch);
    void SwitchSymbol(int p_switch);
    void SwitchCondition(int p_switch);

    // --- Bound to the inputs ---
    void GuildNameEdit();
    void GuildMessageEdit();

private:
    int _currentBannerId = 0;
    int _currentSymbolId = 0;
    int _leagueFilterIndex = 1; ///< index in LeagueContent::Leagues(), from 1, which means "any league"

    BOOST_DESCRIBE_CLASS(GuildConfigDisplay, (Component),
                         (m_inputFieldName, m_inputFieldMessage, m_bannerDisplay, m_bannerSelectionDisplay, m_textLeagueFilter,
                          m_priceContainer, SwitchBanner, SwitchSymbol, SwitchCondition, GuildNameEdit, GuildMessageEdit),
                         (), ())
};
