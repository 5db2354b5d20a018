/*
 * Counts the steps of the running battle and executes commands at those steps. Live commands wait
 * in a queue, or run at once if immediate, and both ways pass through the same function, which
 * records and then executes. In a replay the queue is not used: a fixed step executes the recorded
 * commands whose frame has come. The frame is counted before commands run, and goes back to zero
 * at BattleStartEvent and Reset.
 */
#include "battle/flow/CommandSystem.h"

#include "battle/deployment/DeploymentSystem.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandData.h"
#include "battle/flow/TimerSystem.h"
#include "core/util/Reading.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "plan/replay/Replay.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <utility>

namespace
{
/// The recorder of the running attack; null when none is recorded.
std::shared_ptr<Replay> Recorder()
{
    return Session::State() == UserState::PlayingActive ? Session::m_recordCurrent : nullptr;
}

void RecordAndExecute(const std::shared_ptr<CommandData>& p_command)
{
    // The recording comes first, because the end of the battle sends it.
    if (const std::shared_ptr<Replay> recorder = Recorder())
        recorder->Record(p_command);
    p_command->ExecuteCommand();
}
} // namespace

void CommandSystem::AddCommand(const std::shared_ptr<ICommand>& p_command, bool p_immediate)
{
    // In a replay the recording supplies the commands, so taking live ones as well could apply the
    // same decision twice.
    if (Session::State() == UserState::WatchingReplay)
        return;
    const auto command = std::make_shared<CommandData>(p_command);
    if (p_immediate)
        RecordAndExecute(command);
    else if (_instance)
        _instance->_commandsQueue.push_back(command);
}

int CommandSystem::CurrentFrame()
{
    return _instance ? _instance->_currentFrame : 0;
}

void CommandSystem::Reset()
{
    if (!_instance)
        return;
    _instance->_currentFrame = 0;
    _instance->_commandsQueue.clear();
}

void CommandSystem::Awake()
{
    if (_instance)
        return Destroy(this);
    _instance = this;
    NotificationSystem::Subscribe(this);
}

void CommandSystem::FixedUpdate()
{
    if (BattleSystem::Status() == BattleStatus::InBattle)
        CountFrame();
    // Taking the whole queue first lets a command add others while it runs; those wait for the
    // next step.
    if (Session::State() == UserState::WatchingReplay)
        ExecuteRecorded();
    else
        for (const std::shared_ptr<CommandData>& command : std::exchange(_commandsQueue, {}))
            RecordAndExecute(command);
}

void CommandSystem::HandleEvent(const BattleStartEvent&)
{
    _currentFrame = 0;
    if (Session::State() != UserState::PlayingActive || Session::Practice())
        return;
    Session::m_recordCurrent =
        std::make_shared<Replay>(Session::OpponentArmyCurrent(), Session::UserCurrent()->ActiveArmy(), Session::Challenge());
}

void CommandSystem::CountFrame()
{
    if (const std::shared_ptr<Replay> recorder = Recorder())
        recorder->RecordFrame();
    const std::shared_ptr<Replay>& replay = Session::ReplayCurrent();
    if (Session::State() == UserState::WatchingReplay && DeploymentSystem::Init() && replay)
    {
        replay->ReplayFrame();
        // At double speed frame 40 becomes 42 in one step, and the commands of 41 and 42 then run
        // together.
        if (TimerSystem::Accelerated()) // one step of double length stands for two frames
        {
            ++_currentFrame;
            replay->ReplayFrame();
        }
    }
    ++_currentFrame;
}

void CommandSystem::ExecuteRecorded() const
{
    const std::shared_ptr<Replay> replay = Session::ReplayCurrent();
    if (!replay)
        return;
    // The commands are in the order of their frames: first those that are done, then those that are due.
    const auto& commands = replay->m_commands;
    const auto first = std::ranges::partition_point(commands, [](const auto& p_command) { return p_command->Done(); });
    // With frames 5, 8, 8 and 12, the first one done and a current frame of 8, the range holds the
    // two commands of 8.
    const auto last =
        std::partition_point(first, commands.end(), [](const auto& p_command) { return p_command->Frame() <= CurrentFrame(); });
    // Copied, so that the loop stays valid if a command changes the replay's list.
    const std::vector<std::shared_ptr<CommandData>> due(first, last);
    for (const std::shared_ptr<CommandData>& command : due)
        try
        {
            // Loaded just before it executes: the end of the battle counts the capture points of that moment.
            command->Load();
            command->ExecuteCommand();
        }
        catch (const ReadError& error)
        {
            // An unreadable command must count as done: otherwise it would be tried again at the
            // next step, and the search above needs the done ones in front.
            command->Skip();
            Log::Warning("A recorded command of frame {} can't be read: {}", command->Frame(), error.what());
        }
}
