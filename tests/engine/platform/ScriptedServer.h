#pragma once
// A web server on loopback that gives the answers that a test sets, and keeps what it received.
#include <functional>
#include <httplib.h>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class ScriptedServer
{
public:
    /// Runs on a thread of the server, and can end after the test that has set it. So it must hold all that it uses, or call Stop() first.
    using Answer = std::function<void(const httplib::Request& p_request, httplib::Response& p_response)>;

    explicit ScriptedServer(std::unique_ptr<httplib::Server> p_server = std::make_unique<httplib::Server>()) : _server(std::move(p_server))
    {
        const auto handle = [this](const httplib::Request& p_request, httplib::Response& p_response)
        {
            Answer answer;
            {
                const std::lock_guard lock(_mutex);
                _calls.push_back(p_request);
                answer = _answer;
            }
            if (answer)
                answer(p_request, p_response);
        };
        _server->Get(".*", handle).Post(".*", handle).Put(".*", handle);
        _server->set_keep_alive_max_count(1); // a connection that is kept would hold up the end of the test
        _port = _server->bind_to_any_port("127.0.0.1");
        _thread = std::thread([this] { _server->listen_after_bind(); });
        while (!_server->is_running())
            std::this_thread::yield();
    }
    ~ScriptedServer() { Stop(); }

    /// Waits until all answers have ended. Then nobody answers any more.
    void Stop()
    {
        _server->stop();
        if (_thread.joinable())
            _thread.join();
    }

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
    int Port() const { return _port; }

    void SetAnswer(Answer p_answer)
    {
        const std::lock_guard lock(_mutex);
        _answer = std::move(p_answer);
    }
    void SetAnswer(const std::string& p_body, int p_status = 200)
    {
        SetAnswer(
            [=](const httplib::Request&, httplib::Response& p_response)
            {
                p_response.status = p_status;
                p_response.set_content(p_body, "application/json");
            });
    }
    std::vector<httplib::Request> Calls() const
    {
        const std::lock_guard lock(_mutex);
        return _calls;
    }

    /// An answer that promises more bytes than it sends, and then hangs up.
    static void CutOff(const httplib::Request&, httplib::Response& p_response)
    {
        p_response.set_content_provider(1000, "application/json",
                                        [](std::size_t p_offset, std::size_t, httplib::DataSink& p_sink)
                                        { return p_offset == 0 && p_sink.write("[{\"success\":", 12); });
    }
    /// An answer that never ends.
    static void Endless(const httplib::Request&, httplib::Response& p_response)
    {
        p_response.set_chunked_content_provider("application/json",
                                                [](std::size_t, httplib::DataSink& p_sink)
                                                {
                                                    static const std::string blanks(1 << 20, ' ');
                                                    return p_sink.write(blanks.data(), blanks.size());
                                                });
    }

private:
    std::unique_ptr<httplib::Server> _server;
    mutable std::mutex _mutex;
    Answer _answer;
    std::vector<httplib::Request> _calls;
    std::thread _thread;
    int _port = 0;
};
