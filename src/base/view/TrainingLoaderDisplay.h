#pragma once
// Shows over a camp how far the unit in training is, and how long it still takes. CampDisplay creates it and updates it in every frame.
#include "engine/object/Component.h"

class Image;
class Text;

class TrainingLoaderDisplay : public Component
{
public:
    Ref<Text> m_trainingLeft;
    Ref<Image> m_trainingFill;

    /// Null when there is no template.
    static TrainingLoaderDisplay* Create(SceneObject& p_parent);

    /// Both times are in seconds.
    void SetProgress(double p_timeLeft, int p_totalTime);

private:
    BOOST_DESCRIBE_CLASS(TrainingLoaderDisplay, (Component), (m_trainingLeft, m_trainingFill), (), ())
};
