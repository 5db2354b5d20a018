#pragma once
// A button that opens a replay whose battle has been downloaded already. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"
#include "session/Session.h"

class OpenReplay : public Component
{
public:
    void SetReplay(const std::shared_ptr<Replay>& p_replay) { _replay = p_replay; }
    void OnClick() { Session::LoadReplay(_replay, false); }

private:
    std::shared_ptr<Replay> _replay;

    BOOST_DESCRIBE_CLASS(OpenReplay, (Component), (OnClick), (), ())
};
