#pragma once
// How far the troops of one squad are trained, and how long they still take: over its turtle and in lists of squads. Whoever
// shows it tells it the squad in every frame.
#include "engine/object/Component.h"

class Image;
class Squad;
class Text;

class TurtleTrainingLoaderDisplay : public Component
{
public:
    // All may be absent.
    Ref<Image> m_trainingFill;
    Ref<Text> m_trainingText; ///< until the troops of this type are ready, those of the squads before this one included
    Ref<Image> m_trainingIcon;
    Ref<Text> m_color;         ///< red while troops are missing
    bool m_invertFill = false; ///< the bar shows what is missing

    void UpdateProgressWithSquad(const Squad& p_squad);

private:
    float _previousFillAmount = -1; ///< below 0: never written

    BOOST_DESCRIBE_CLASS(TurtleTrainingLoaderDisplay, (Component), (m_trainingFill, m_trainingText, m_trainingIcon, m_color, m_invertFill),
                         (), ())
};
