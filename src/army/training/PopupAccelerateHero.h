#pragma once
// Offers to end a running training for crystals when it blocks another one: all training places are taken, or the same unit is in training.
// Closes itself in that training's last second.
#include "army/training/PopupAccelerate.h"

#include <string>

class UnitData;
class UnitEvolution;

class PopupAccelerateHero : public PopupAccelerate
{
public:
    Ref<Text> m_text2; ///< text about the second training place

    void UpdateFor(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining, const std::shared_ptr<UnitEvolution>& p_evolutionToTrain,
                   bool p_isSameHero);
    /// Like UpdateFor, but also offers the second training place.
    void UpdateForFeature(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                          const std::shared_ptr<UnitEvolution>& p_evolutionToTrain);
    void OnBuyButtonClick();
    void OnBuyFeatureClick();

    static std::string GetLocalizedName(const UnitData& p_unitData);

    BOOST_DESCRIBE_CLASS(PopupAccelerateHero, (PopupAccelerate), (m_text2, OnBuyButtonClick, OnBuyFeatureClick), (), ())
};
