#pragma once
// The hand of the lessons: taps on what the player should touch, or shows how to drag it. It blocks no touches.
#include "engine/object/Component.h"
#include "sequence/tutorial/LessonPlaces.h"

class RectTransform;

class LessonHand : public Component
{
public:
    Ref<SceneObject> m_shown;  ///< hidden while there is nothing to touch
    Ref<RectTransform> m_hand; ///< its pivot is the fingertip
    Ref<RectTransform> m_glow; ///< marks the place to touch; for a drag its start, then its end
    float m_period = 1.8f;     ///< seconds of one tap or drag

    void Awake() override { s_instance = this; }
    void LateUpdate() override;

    /// The hand in the scene; null when there is none.
    static LessonHand* Instance() { return s_instance.Get(); }
    void PointTo(const std::vector<std::string>& p_places) { _places = p_places; }
    /// The tap or drag that the hand shows; none when there is nothing to touch.
    const std::optional<FingerWay>& Way() const { return _way; }

private:
    void Place(RectTransform& p_part, const glm::vec2& p_point) const;
    /// Moves the speech bubble away from the places to touch, unless a tap on it skips the line.
    void MoveBubble() const;
    /// Draws the hand behind the speech bubble, unless a tap on the bubble skips the line.
    void StandBehindWords() const;

    static inline Ref<LessonHand> s_instance;

    std::vector<std::string> _places;
    std::optional<FingerWay> _way;

    BOOST_DESCRIBE_CLASS(LessonHand, (Component), (m_shown, m_hand, m_glow, m_period), (), ())
};
