#include "army/AutoSaveSystem.h"

#include "army/Army.h"
#include "army/editor/PlanCreation.h"
#include "engine/platform/PlayerFile.h"
#include "net/RequestManager.h"
#include "plan/Zerkavon.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/SettingsContent.h"

#include <chrono>

using Quorvel::RequestManager;

namespace
{
/// Whether a sign-in is under way. Army and plans are still empty then, and would replace those on the server.
bool IsSigningIn()
{
    return Session::UserCurrent()->LoginState() == LoginStatus::CurrentlyLogin;
}

bool CanSave()
{
    return Session::UserCurrent()->IsTutorialDone() && !IsSigningIn();
}

template <class Visit>
void ForEachPlan(const User& p_user, Visit p_visit)
{
    for (const auto& set : p_user.m_plans)
        for (const auto& plan : set->m_plans)
            p_visit(*plan);
}
} // namespace

void AutoSaveSystem::Awake()
{
    _instance = this;
}

void AutoSaveSystem::Start()
{
    StartRoutine(SavePlansAgainAndAgain());
    StartRoutine(SaveArmyAgainAndAgain());
}

void AutoSaveSystem::OnDestroy()
{
    SaveActiveArmy();
    SavePlans();
}

Routine AutoSaveSystem::SavePlansAgainAndAgain()
{
    for (;;)
    {
        SavePlans();
        PlayerFile::WriteWaiting();
        co_await Seconds(SettingsContent::RateUpdatePlans());
    }
}

Routine AutoSaveSystem::SaveArmyAgainAndAgain()
{
    for (;;)
    {
        SaveActiveArmy();
        co_await Seconds(SettingsContent::RateUpdateArmy());
    }
}

void AutoSaveSystem::TriggerSave()
{
    if (const auto saver = _instance.Lock())
    {
        saver->SaveActiveArmy();
        saver->SavePlans();
    }
}

void AutoSaveSystem::SaveAndWait()
{
    constexpr double kLongestWait = 2;
    using Clock = std::chrono::steady_clock;
    const auto start = Clock::now();
    // A save that still runs holds back the newest changes: the second round sends them.
    for (int i = 0; i < 2; ++i)
    {
        TriggerSave();
        RequestManager::FinishRequests(kLongestWait - std::chrono::duration<double>(Clock::now() - start).count());
    }
    PlayerFile::WriteWaiting(); // after the replies, which may have changed the files
}

void AutoSaveSystem::BatchArmyUpdate()
{
    if (_instance && !IsSigningIn())
        _instance->QueueArmy();
}

void AutoSaveSystem::QueueArmy()
{
    _savingActiveArmy = true;
    // The reply may come after the saver is gone, or after the session has started over with another player.
    const auto handler =
        [saver = Ref(*this), user = Ref(Session::UserCurrent().get()), savedAt = Squad::ChangeCount()](const Value&, bool p_success)
    {
        if (p_success && user)
            user->ActiveArmy()->ClearDirty(savedAt);
        if (saver)
            saver->_savingActiveArmy = false;
    };
    RequestManager::BatchEvent("army_update", Session::UserCurrent()->ActiveArmy()->JSON(false, 0, false), handler);
}

void AutoSaveSystem::SaveActiveArmy()
{
    const auto user = Session::UserCurrent();
    if (_savingActiveArmy || !CanSave() || !user->ActiveArmy()->NeedsSave())
        return;
    QueueArmy();
    RequestManager::BatchSend();
}

void AutoSaveSystem::SavePlans()
{
    if (!_savingPlans && CanSave())
        _savingPlans = SendPlans(Ref(*this));
}

/// Creates new plans on the server and sends the changed ones. Returns whether updates wait for a reply.
bool AutoSaveSystem::SendPlans(const Ref<AutoSaveSystem>& p_saver)
{
    const auto user = Session::UserCurrent();
    ForEachPlan(*user,
                [](Army& p_plan)
                {
                    if (p_plan.NeedsSave())
                        PlanCreation::Start(p_plan); // skips plans with an id
                });
    const auto sent = std::make_shared<std::vector<Ref<Army>>>();
    // Requests of the same name share one handler. It is called for each of them, and again when a later request of the batch fails.
    const auto waiting = std::make_shared<int>(0);
    const auto handler =
        [sent, waiting, saver = p_saver, user = Ref(user.get()), savedAt = Squad::ChangeCount()](const Value&, bool p_success)
    {
        if (*waiting == 0)
            return;
        *waiting = p_success ? *waiting - 1 : 0;
        if (*waiting > 0)
            return;
        for (const Ref<Army>& plan : *sent)
            if (p_success && plan)
                plan->ClearDirty(savedAt);
        if (saver)
            saver->_savingPlans = false;
        else if (p_success && user == Session::UserCurrent().get())
            SendPlans({}); // the player's last changes, made while this save was on its way
    };
    ForEachPlan(*user,
                [&](Army& p_plan)
                {
                    if (!p_plan.NeedsSave() || p_plan.m_id.empty())
                        return;
                    RequestManager::BatchEvent("user_zerkavons_update", p_plan.JSON(true, 0, false), handler);
                    sent->emplace_back(p_plan);
                    ++*waiting;
                });
    if (*waiting > 0)
        RequestManager::BatchSend();
    return *waiting > 0;
}
