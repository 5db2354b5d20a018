#pragma once
// Over a camp: how far its rookie is, and how long he still takes. The camp's view makes it, and tells it
// the time in every frame.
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

    /// Seconds that are left, and of the whole.
    void SetProgress(double p_timeLeft, int p_totalTime);

private:
    BOOST_DESCRIBE_CLASS(TrainingLoaderDisplay, (Component), (m_trainingLeft, m_trainingFill), (), ())
};
