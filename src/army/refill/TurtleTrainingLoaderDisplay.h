#pragma once
// Shows how far the troops of a squad are trained, and how long they still take: above its turtle and in lists of squads. Its owner must
// update it in every frame.
#include "engine/object/Component.h"

class Image;
class Squad;
class Text;

class TurtleTrainingLoaderDisplay : public Component
{
public:
    // All parts are optional.
    Ref<Image> m_trainingFill;
    Ref<Text> m_trainingText; ///< time left for these troops and those of the same type in earlier squads
    Ref<Image> m_trainingIcon;
    Ref<Text> m_color;         ///< red until the training is complete
    bool m_invertFill = false; ///< the bar shows what is missing

    void UpdateProgressWithSquad(const Squad& p_squad);

private:
    float _previousFillAmount = -1; ///< below 0 before the first update

    BOOST_DESCRIBE_CLASS(TurtleTrainingLoaderDisplay, (Component), (m_trainingFill, m_trainingText, m_trainingIcon, m_color, m_invertFill),
                         (), ())
};
