#pragma once
// All training places are taken: offers to end a training now, so that the next one can start. Closes itself once that is over.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <memory>

class Text;
class UnitData;
class UnitEvolution;

class PopupAccelerateHero : public Component
{
public:
    Callbacks OnAccelerate; ///< the way is free, and this popup closed
    Ref<Text> m_premiumPrice;
    Ref<Text> m_text;
    Ref<Text> m_text2; ///< tells of the second training place

    void Update() override;

    void UpdateFor(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining, const std::shared_ptr<UnitEvolution>& p_evolutionToTrain,
                   bool p_isSameHero);
    /// For a player who could have a second training place.
    void UpdateForFeature(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                          const std::shared_ptr<UnitEvolution>& p_evolutionToTrain);
    // Bound to the buttons.
    void OnBuyButtonClick();
    void OnBuyFeatureClick();

    static std::string GetLocalizedName(const UnitData& p_unitData);

private:
    void UpdatePrice();

    int _premiumRequired = 0;
    std::shared_ptr<UnitEvolution> _evolutionInTraining;
    std::shared_ptr<UnitEvolution> _evolutionToTrain;

    BOOST_DESCRIBE_CLASS(PopupAccelerateHero, (Component), (m_premiumPrice, m_text, m_text2, OnBuyButtonClick, OnBuyFeatureClick), (), ())
};
