/*
 * Clones the sign under its parent and writes progress and time left into whichever of its two
 * parts are set.
 */
#include "base/view/TrainingLoaderDisplay.h"

#include "base/view/TimerDisplay.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

TrainingLoaderDisplay* TrainingLoaderDisplay::Create(SceneObject& p_parent)
{
    const auto sign = Assets::LoadTemplate("CampTrainingLoader");
    if (!Assets::IsWhole(*sign))
        return nullptr; // a stand-in has no display, and each update would add another one
    return Instantiate(*sign, &p_parent).GetComponent<TrainingLoaderDisplay>();
}

void TrainingLoaderDisplay::SetProgress(double p_timeLeft, int p_totalTime)
{
    // With 15 of 60 seconds left, the fill is 1 - 0.25 = 0.75. A total of 0 keeps the old fill and
    // avoids dividing by zero.
    if (m_trainingFill && p_totalTime > 0)
        m_trainingFill->m_fillAmount = 1 - static_cast<float>(p_timeLeft) / static_cast<float>(p_totalTime);
    if (m_trainingLeft)
        m_trainingLeft->m_text = TimerDisplay::StringForTime(p_timeLeft, true, false);
}
