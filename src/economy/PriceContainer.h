#pragma once
// A plate with one amount of one currency, such as a cost or a reward. The template "Price" is one.
//
// An amount is red when it is negative or, with p_displayState, while the player can't pay it. In a crowded row, whole thousands are
// shortened to stay readable.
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
    static constexpr Color kLacking{1, 0.42f, 0.36f, 1}; ///< a red that is readable on dark ground

    Ref<Image> m_moneyIcon;
    Ref<Text> m_priceLabel;
    Ref<Outline> m_outline; ///< a black rim, shown only for negative amounts; null keeps the label's own rim
    Ref<Image> m_Background;
    Ref<AutoIncrementText> m_autoIncrementText;
    std::optional<Money> m_money; ///< the amount shown now; a template sets the plate's currency with {"Freemium1": 0}

    void LateUpdate() override;

    /// p_displayState colours the amount by whether the player can pay it.
    void UpdateWith(const Money& p_money, bool p_displayState = true, bool p_hideBackground = false);
    /// Shows the first amount above 0. Does nothing when there is none.
    void UpdateWithFirst(const Price& p_price, bool p_displayState = true, bool p_hideBackground = false);
    /// Shows the amount within a sentence: p_localizationKey is its key ("production.hour.short"), p_localizationReplaceKey the placeholder
    /// for the amount ("[1]").
    void SetLocalizationKey(const std::string& p_localizationKey, const std::string& p_localizationReplaceKey);
    /// Puts this text, such as "+", before later amounts, but not before negative ones and not within a sentence.
    void SetPrefixString(const std::string& p_prefixString) { _prefixString = p_prefixString; }
    /// Makes the label grow and shrink again.
    void Bounce();

private:
    void ShowAmount(int p_previous);
    void ShowColor() const;
    std::string Prefix() const { return m_money->m_value < 0 ? "" : _prefixString; }
    /// Shortens an amount that would be too small to read, or asks the row for a wider plate when it can't be shortened.
    void KeepReadable() const;
    Routine PlayBounce();

    bool _displayState = false;
    RoutineHandle _bounceRoutine;
    std::string _localizationKey, _localizationReplaceKey;
    std::string _prefixString;

    BOOST_DESCRIBE_CLASS(PriceContainer, (Component),
                         (m_moneyIcon, m_priceLabel, m_outline, m_Background, m_autoIncrementText, m_money, Bounce), (), ())
};
