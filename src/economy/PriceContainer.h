#pragma once
// A plate with one amount of one currency: what something costs, brings or lacks. The template "Price" is one.
//
// With an AutoIncrementText the amount counts from the last one of its currency. It stands on dark ground: an amount that the
// player can pay is white, one that he can't is red, and turns white as soon as he can. In a crowded row it is shortened before it
// gets hard to read.
#include "economy/Money.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <optional>

class AutoIncrementText;
class Image;
class Outline;
class Price;
class Text;

class PriceContainer : public Component
{
public:
    static constexpr Color kLacking{1, 0.42f, 0.36f, 1}; ///< a red that is read on dark ground

    Ref<Image> m_moneyIcon;
    Ref<Text> m_priceLabel;
    Ref<Outline> m_outline; ///< shown, in black, only for amounts below 0. Leave it out to keep the label's own rim
    Ref<Image> m_Background;
    Ref<AutoIncrementText> m_autoIncrementText;
    std::optional<Money> m_money; ///< shown now; in a template, {"Freemium1": 0}, the currency that the plate is for

    void LateUpdate() override;

    /// p_displayState colours the amount by what the player's bank holds.
    void UpdateWith(const Money& p_money, bool p_displayState = true, bool p_hideBackground = false);
    /// With the first amount above 0; nothing changes without one.
    void UpdateWithFirst(const Price& p_price, bool p_displayState = true, bool p_hideBackground = false);
    /// Shows a sentence in place of the bare amount, which stands where the placeholder was: "production.hour.short", "[NB]".
    void SetLocalizationKey(const std::string& p_localizationKey, const std::string& p_localizationReplaceKey);
    /// "+", for instance; from the next amount on.
    void SetPrefixString(const std::string& p_prefixString) { _prefixString = p_prefixString; }
    /// The label jumps at the player.
    void Bounce();

private:
    void ShowAmount(int p_previous);
    void ShowColor() const;
    /// Told in thousands where that says the same; else its plate asks the row for more room.
    void KeepReadable() const;
    Routine PlayBounce();

    bool _displayState = false;
    RoutineHandle _bounceRoutine;
    std::string _localizationKey, _localizationReplaceKey;
    std::string _prefixString;

    BOOST_DESCRIBE_CLASS(PriceContainer, (Component),
                         (m_moneyIcon, m_priceLabel, m_outline, m_Background, m_autoIncrementText, m_money, Bounce), (), ())
};
