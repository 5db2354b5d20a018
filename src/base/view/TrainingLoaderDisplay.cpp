#include "base/view/TrainingLoaderDisplay.h"

#include "base/view/TimerDisplay.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

TrainingLoaderDisplay* TrainingLoaderDisplay::Create(SceneObject& p_parent, const glm::vec3& p_localPosition)
{
    constexpr float kBeforeTheScene = 5; ///< metres towards the camera
    const auto sign = Assets::LoadTemplate("CampTrainingLoader");
    if (!sign)
        return nullptr;
    // Moved there afterwards, it keeps its size and direction whatever those of the place.
    SceneObject& object = Instantiate(*sign);
    object.SetParent(&p_parent);
    object.SetLocalPosition(p_localPosition);
    object.SetPosition(object.Position() - object.Forward() * kBeforeTheScene);
    return object.GetComponent<TrainingLoaderDisplay>();
}

void TrainingLoaderDisplay::SetProgress(double p_timeLeft, int p_totalTime)
{
    if (m_trainingFill && p_totalTime > 0)
        m_trainingFill->m_fillAmount = 1 - static_cast<float>(p_timeLeft) / static_cast<float>(p_totalTime);
    if (m_trainingLeft)
        m_trainingLeft->m_text = TimerDisplay::StringForTime(p_timeLeft, true, false);
}
