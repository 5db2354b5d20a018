/*
 * Works out anew in each LateUpdate what the lesson's hand points to, and sets the hand, the glow,
 * the speech bubble and the sorting order from it. The result of LessonPlaces::Find is kept in
 * _way; MoveBubble reads it unchecked, so it may run only after the test in LateUpdate. The search
 * isn't passive: it can move the camera or close a marker's card.
 */
#include "sequence/tutorial/LessonHand.h"

#include "battle/flow/BattleSystem.h"
#include "engine/object/Clock.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "sequence/tutorial/DialogDisplay.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/gtc/constants.hpp>

void LessonHand::LateUpdate()
{
    _way = _places.empty() ? std::nullopt : LessonPlaces::Find(_places);
    if (m_shown)
        m_shown->SetActive(_way.has_value());
    if (!_way || !m_hand || !m_glow)
        return;
    // The share runs from 0 to 1 in each period. With 1.8 seconds, a drag moves from 0.27 to 1.44
    // and rests otherwise. For a tap, the hand starts 0.024 of the screen height below the place
    // and reaches it at half time.
    const float share = static_cast<float>(std::fmod(Clock::Current().UnscaledTime(), m_period)) / m_period;
    // The hand rests at both ends of a drag, and bobs below a place to tap.
    const float way = _way->IsDrag() ? glm::smoothstep(0.15f, 0.8f, share) : 0;
    const float lift = _way->IsDrag() ? 0 : 0.012f * (1 + std::cos(share * glm::two_pi<float>()));
    const auto height = static_cast<float>(Graphics::Size().y);
    Place(*m_hand, glm::mix(_way->m_from, _way->m_to, way) - glm::vec2(0, lift * height));
    Place(*m_glow, _way->IsDrag() && way > 0.5f ? _way->m_to : _way->m_from);
    MoveBubble();
    StandBehindWords();
}

void LessonHand::StandBehindWords() const
{
    constexpr int kInFront = 320, kBehind = 279; ///< sorting orders; the speech bubble has 280
    const DialogDisplay* const speech = DialogDisplay::Current();
    if (auto* const canvas = GetComponent<Canvas>())
        canvas->m_sortingOrder = speech && !speech->SkipSign() ? kBehind : kInFront;
}

void LessonHand::Place(RectTransform& p_part, const glm::vec2& p_point) const
{
    const RectTransform* const parent = p_part.ParentRect();
    // The point is turned into an offset from the parent's centre, so the hand and the glow need
    // their anchors there.
    if (const auto point = parent ? parent->ScreenPointToLocal(p_point) : std::nullopt)
        p_part.SetAnchoredPosition(*point - parent->LocalRect().Center());
}

void LessonHand::MoveBubble() const
{
    const DialogDisplay* const speech = DialogDisplay::Current();
    SceneObject* const bubble = speech ? speech->Owner().Find("Bubble") : nullptr;
    auto* const rect = bubble ? bubble->GetComponent<RectTransform>() : nullptr;
    if (!rect || speech->SkipSign() || _way->m_isMoving)
        return; // no bubble, or a tap on it skips the line, or the places to touch still move
    constexpr float kBelow = 0.3f, kAbove = 0.65f, kMargin = 28;
    constexpr float kTopBar = 84, kBattleHeader = 160; ///< units from the top that must stay free
    const float top = BattleSystem::Status() == BattleStatus::NoBattle ? kTopBar : kBattleHeader;
    const auto height = static_cast<float>(Graphics::Size().y);
    // On a screen 1000 pixels high, a tap at y 200 lies below 300 and sends the bubble to the top;
    // one at 700 leaves it at the bottom. A drag from 200 to 700 needs both ends free, so the
    // bubble goes to the middle.
    const bool isBelow = std::min(_way->m_from.y, _way->m_to.y) < kBelow * height;
    const bool isAbove = std::max(_way->m_from.y, _way->m_to.y) > kAbove * height;
    const float side = !isBelow ? 0 : isAbove ? 0.5f : 1;
    rect->SetAnchors({0.5f, side}, {0.5f, side});
    // With the pivot on the same side as the anchors, the offset below is the gap between the
    // bubble and that edge.
    rect->SetPivot({0.5f, side});
    rect->SetAnchoredPosition({rect->AnchoredPosition().x, side == 0 ? kMargin : side == 1 ? -top : 0});
}
