#pragma once
// An evolution line in a row of its own: its name, a dot for each step, what the next one brings and what it costs.
#include "army/upgrade/UnitEvolutionDisplay.h"

class MultiResourcesDisplay;
class RectTransform;

class EvolutionRowDisplay : public UnitEvolutionDisplay
{
public:
    // All parts are optional.
    Ref<Text> m_name;
    Ref<Text> m_description;
    Ref<Text> m_gain;                    ///< the text of NextGain
    Ref<RectTransform> m_priceRoom;      ///< parent of the price
    Ref<SceneObject> m_steps;            ///< parent of the dots
    std::shared_ptr<SceneObject> m_step; ///< the template of a dot: an image
    std::shared_ptr<Sprite> m_stepReached, m_stepAhead;

    void Awake() override;

protected:
    void UpdateDisplay() override;

private:
    void ShowSteps();
    void ShowPrice();

    Ref<MultiResourcesDisplay> _price;
    std::vector<Ref<Image>> _dots;

    BOOST_DESCRIBE_CLASS(EvolutionRowDisplay, (UnitEvolutionDisplay),
                         (m_name, m_description, m_gain, m_priceRoom, m_steps, m_step, m_stepReached, m_stepAhead), (), ())
};
