#pragma once
// All training places are taken: offers to end a training now, so that the next one can start. Closes itself once that is over.
#include "army/training/PopupAccelerate.h"

#include <string>

class UnitData;
class UnitEvolution;

class PopupAccelerateHero : public PopupAccelerate
{
public:
    Ref<Text> m_text2; ///< tells of the second training place

    void UpdateFor(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining, const std::shared_ptr<UnitEvolution>& p_evolutionToTrain,
                   bool p_isSameHero);
    /// For a player who could have a second training place.
    void UpdateForFeature(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                          const std::shared_ptr<UnitEvolution>& p_evolutionToTrain);
    // Bound to the buttons.
    void OnBuyButtonClick();
    void OnBuyFeatureClick();

    static std::string GetLocalizedName(const UnitData& p_unitData);

    BOOST_DESCRIBE_CLASS(PopupAccelerateHero, (PopupAccelerate), (m_text2, OnBuyButtonClick, OnBuyFeatureClick), (), ())
};
