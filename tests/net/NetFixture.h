#pragma once
// CoreFixture with the request client, and with a server whose answers each test sets.
#include "app/AllTypes.h"
#include "core/CoreFixture.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Utils.h"
#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "engine/platform/ScriptedServer.h"
#include "net/HandledReplies.h"
#include "net/NetSetup.h"
#include "net/RequestManager.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"

#include <chrono>
#include <functional>

using Quorvel::RequestManager;
using Quorvel::ServerType;

class NetFixture : public CoreFixture
{
public:
    static constexpr int kNow = 1'700'000'000;

    NetFixture()
    {
        Session::ForgetAll(); // whatever an earlier test has left
        RegisterAllTypes();
        InstallNet(m_world);
        HttpClient::PretendNetwork(true);
        HttpClient::m_patience.m_pauses = {0.01};
        PathManager::SetPersistentDataPath(m_folder.string() + "/");
        m_world.GetClock().SetDeviceDate(kNow);
        GlobalDataManager& settings = SceneObject::Create("Settings").AddComponent<GlobalDataManager>();
        m_world.KeepAcrossScenes(settings.Owner());
        settings.m_globalData = std::make_shared<GlobalData>();
        settings.m_globalData->m_buildVersion = 7;
        m_world.Frame(0);
        RequestManager::Instance().SetApiUrl(m_server.Address(), ServerType::Dev);
        m_world.Frame(0);
    }
    ~NetFixture() override
    {
        ExpectHandledReplies(m_log);
        HttpClient::PretendNetwork(std::nullopt);
        HttpClient::m_patience = {};
        Quorvel::Utils::m_timestampOffset = 0;
    }

    /// Runs frames that take no game time, until the condition holds or ten seconds are over. Returns whether it holds.
    bool Await(const std::function<bool()>& p_condition)
    {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!p_condition() && std::chrono::steady_clock::now() < end)
        {
            m_world.Frame(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return p_condition();
    }

    /// A handler that notes its name, the result and the reply, such as "a+{...}" for a success and "a-{...}" for a failure.
    RequestHandler Note(const std::string& p_name)
    {
        return [this, p_name](const Value& p_reply, bool p_success)
        { m_notes.push_back(p_name + (p_success ? "+" : "-") + (p_reply.IsNone() ? "null" : WriteJson(p_reply))); };
    }

    LogCapture m_log;
    ScriptedServer m_server;
    std::vector<std::string> m_notes;
};

/// Writes down the failures that are published.
class FailureListener : public Object,
                        public Hears<FailureListener, Quorvel::ParseFailedEvent>
{
public:
    static std::shared_ptr<FailureListener> Make()
    {
        auto listener = std::make_shared<FailureListener>();
        NotificationSystem::Subscribe(listener.get());
        return listener;
    }
    void HandleEvent(const Quorvel::ParseFailedEvent& p_event) { m_failures.push_back(p_event.m_dic); }
    std::vector<Value> m_failures;
};
