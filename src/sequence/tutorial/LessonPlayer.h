#pragma once
// Leads a new player from the first start to the choice of a name: for each state of the tutorial it plays the sequence that teaches it.
// Its object is kept across scenes and ends with the tutorial.
//
// A lesson checks again and again what the player has done and what is missing, and shows the next step from there. So it can begin
// anywhere: after a restart, a lost battle or random taps.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"

#include <memory>
#include <vector>

class SequenceData;

class LessonPlayer : public Component,
                     public Hears<LessonPlayer, TutorialStateUpdateEvent, RebootEvent>
{
public:
    std::vector<std::shared_ptr<SequenceData>> m_lessons; ///< each at the index of its TutorialState
    std::shared_ptr<SequenceData> m_battle;               ///< helps in the player's attacks

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const TutorialStateUpdateEvent& p_event);
    void HandleEvent(const RebootEvent& p_event); ///< destroys the object

private:
    void PlayLesson();

    TutorialState _state = TutorialState::Undefined;
    std::shared_ptr<SequenceData> _lesson;

    BOOST_DESCRIBE_CLASS(LessonPlayer, (Component), (m_lessons, m_battle), (), ())
};
