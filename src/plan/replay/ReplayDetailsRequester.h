#pragma once
// Downloads the file of one replay and reads it: gzip under encryption, as the attacker's game has uploaded it. The address may come from
// another player's chat message, so the request contains nothing about this player, and the sizes of file and text and the time for the
// reply are limited. Its object is destroyed after the download.
#include "engine/object/Component.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class Replay;

class ReplayDetailsRequester : public Component
{
public:
    /// Called once, when the replay holds its battle or won't get it.
    std::vector<std::function<void(const std::shared_ptr<Replay>& p_replay, bool p_success)>> OnDetailsLoaded;

    void LoadReplayDetails(const std::shared_ptr<Replay>& p_replay);
    /// Throws a std::runtime_error, and changes nothing, when the file is no replay.
    static void ReadFile(Replay& p_replay, std::string_view p_file);

    static constexpr float kLongestWait = 30; ///< seconds; files have some 100 KB

private:
    Routine GiveUpLater(std::shared_ptr<Replay> p_replay);
    void Finish(const std::shared_ptr<Replay>& p_replay, bool p_success);

    BOOST_DESCRIBE_CLASS(ReplayDetailsRequester, (Component), (), (), ())
};
