#pragma once
// The settings of a guild, to be chosen: name, message, banner, symbol, and the league that it asks for. The forms that
// found and edit a guild share it, and hear of every change.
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
    Ref<GuildBannerDisplay> m_bannerDisplay, m_bannerSelectionDisplay; ///< the preview, and the pictures between the arrows
    Ref<Text> m_textLeagueFilter;
    Ref<PriceContainer> m_priceContainer; ///< of founding; may be absent

    std::function<void(bool p_isValid)> OnNameEdit;
    std::function<void()> OnMessageEdit, OnConditionEdit;

    void Awake() override;
    void Start() override;

    std::string Name() const;
    std::string Message() const;
    void SetMessage(const std::string& p_message);
    int BannerID() const { return _currentBannerId; }
    void SetBannerID(int p_id);
    int SymbolID() const { return _currentSymbolId; }
    void SetSymbolID(int p_id);
    /// Empty when there is nothing to choose from.
    std::string LeagueFilterNameKey() const;
    void SetLeagueFilterNameKey(const std::string& p_nameKey);

    // --- Bound to the arrows, with their step; 0 shows the choice again ---
    void SwitchBanner(int p_switch);
    void SwitchSymbol(int p_switch);
    void SwitchCondition(int p_switch);

    // --- Bound to the inputs ---
    void GuildNameEdit();
    void GuildMessageEdit();

private:
    int _currentBannerId = 0;
    int _currentSymbolId = 0;
    int _leagueFilterIndex = 1; ///< never the first league: everybody has reached it

    BOOST_DESCRIBE_CLASS(GuildConfigDisplay, (Component),
                         (m_inputFieldName, m_inputFieldMessage, m_bannerDisplay, m_bannerSelectionDisplay, m_textLeagueFilter,
                          m_priceContainer, SwitchBanner, SwitchSymbol, SwitchCondition, GuildNameEdit, GuildMessageEdit),
                         (), ())
};
