/*
 * Runs two sequences side by side: m_battle from the start, and one lesson that is swapped. Start
 * and each event with a changed tutorial state lead to PlayLesson, which plays the lesson of that
 * state or, when there is none, destroys the object.
 */
#include "sequence/tutorial/LessonPlayer.h"

#include "engine/object/World.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/library/tutorial/LessonGuideMethods.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <utility>

void LessonPlayer::Start()
{
    NotificationSystem::Subscribe(this);
    SequenceSystem::PlaySequence(m_battle, nullptr, *this, Owner(), nullptr);
    PlayLesson();
}

void LessonPlayer::OnDestroy()
{
    LessonGuideMethods::Point({});
    SequenceSystem::Remove(*this);
}

void LessonPlayer::HandleEvent(const TutorialStateUpdateEvent&)
{
    if (Session::UserCurrent()->TutoState() != _state)
        PlayLesson();
}

void LessonPlayer::HandleEvent(const RebootEvent&)
{
    Destroy(&Owner());
}

void LessonPlayer::PlayLesson()
{
    _state = Session::UserCurrent()->TutoState();
    // The field is emptied before the stop, so no old lesson stays in it if the method returns
    // below.
    if (const auto last = std::exchange(_lesson, nullptr))
        SequenceSystem::StopSequence(last, *this);
    const auto index = static_cast<std::size_t>(_state);
    if (_state == TutorialState::Undefined || index >= m_lessons.size())
        return Destroy(&Owner());
    _lesson = m_lessons[index];
    SequenceSystem::PlaySequence(_lesson, nullptr, *this, Owner(), nullptr);
}
