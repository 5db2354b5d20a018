/*
 * Turns a squad's training times into a bar, a remaining time, an icon and a colour. Between calls
 * it remembers only the last fill, so that an unchanged bar isn't written again.
 */
#include "army/refill/TurtleTrainingLoaderDisplay.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "base/view/TimerDisplay.h"
#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"

#include <utility>

using namespace OptionalParts;

namespace
{
constexpr Color kComplete;
} // namespace

void TurtleTrainingLoaderDisplay::UpdateProgressWithSquad(const Squad& p_squad)
{
    // m_timeMax can be 0, for instance before the first fixed step.
    const float trained = p_squad.m_timeMax > 0 ? static_cast<float>(p_squad.m_time / p_squad.m_timeMax) : 1;
    // With 30 of 120 seconds trained, the bar is filled to 0.25, or to 0.75 when inverted.
    const float fill = m_invertFill ? 1 - trained : trained;
    if (std::exchange(_previousFillAmount, fill) != fill && m_trainingFill)
        m_trainingFill->m_fillAmount = fill;

    Write(m_trainingText, TimerDisplay::StringForTime(p_squad.m_timeMaxCumulated - p_squad.m_timeCumulated, true, false));
    if (const auto& troop = p_squad.UnitType())
        Draw(m_trainingIcon, troop->m_iconHead);
    // When both times are 0, this gives the colour for complete, which agrees with the full bar
    // above.
    if (m_color)
        m_color->m_color = p_squad.m_time < p_squad.m_timeMax ? PriceContainer::kLacking : kComplete;
}
