#include "net/Transit.h"

#include "net/RequestManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <map>
#include <set>

namespace Quorvel
{
namespace
{
constexpr const char* kMoney = "user_money_get";

std::vector<Ref<Transit>> s_underWay;
Ref<Transit> s_read; ///< the send whose reply is being read
std::set<std::string> s_outdated;
std::map<std::string, int> s_newest; ///< by request: the newest send whose reply was used
bool s_hasFailed = false;            ///< whether the last change failed

bool IsSignedIn()
{
    return Session::UserCurrent()->LoginState() == LoginStatus::IsLogged;
}
} // namespace

std::shared_ptr<Transit> Transit::Begin(const std::vector<std::string>& p_requests, bool p_changes)
{
    const auto transit = std::make_shared<Transit>();
    transit->_requests = p_requests;
    transit->_changes = p_changes;
    static int s_last = 0;
    transit->_number = ++s_last;
    std::erase_if(s_underWay, [](const Ref<Transit>& p_each) { return !p_each; });
    if (s_underWay.empty() && !s_read)
        s_outdated.clear(); // left over from sends that were given up
    if (IsSignedIn())       // before the sign-in, the player changes nothing
        for (const Ref<Transit>& other : s_underWay)
        {
            transit->_isCrossed |= other->_changes;
            other->_isCrossed |= p_changes;
        }
    s_underWay.emplace_back(*transit);
    NotificationSystem::Subscribe(transit.get());
    return transit;
}

void Transit::Read(const std::function<void()>& p_read)
{
    std::erase(s_underWay, this);
    const Ref<Transit> outer = std::exchange(s_read, Ref<Transit>(*this)); // a handler may wait for other replies
    p_read();
    s_read = outer;
    // The game has already paid or earned what has failed. A failed change may be sent again and succeed, so the money is loaded after the
    // next change, too.
    if (_changes && (std::exchange(s_hasFailed, _hasFailed) || _hasFailed))
        s_outdated.insert(kMoney);
    AskAgain();
}

bool Transit::IsOvertaken(const char* p_request)
{
    if (!s_read)
        return false;
    int& newest = s_newest[p_request];
    // A reply to a change is never overtaken: the server may have made the change after it answered the later request.
    const bool isOvertaken = !s_read->_changes && s_read->_number < newest;
    newest = std::max(newest, s_read->_number);
    return isOvertaken;
}

bool Transit::IsOutdated(const char* p_request)
{
    if (!s_read || !s_read->_isCrossed)
        return IsOvertaken(p_request);
    s_outdated.insert(p_request);
    return true;
}

void Transit::HandleEvent(const ParseFailedEvent&)
{
    _hasFailed |= s_read == this;
}

void Transit::AskAgain()
{
    for (const Ref<Transit>& other : s_underWay)
    {
        if (other && other->_changes)
            return;
        if (other && !other->_isCrossed)
            for (const std::string& request : other->_requests)
                s_outdated.erase(request); // its reply will bring the new values
    }
    const auto requests = std::exchange(s_outdated, {});
    s_hasFailed = s_hasFailed && IsSignedIn();
    if (requests.empty() || !IsSignedIn())
        return; // the next sign-in loads everything
    for (const std::string& request : requests)
        RequestManager::BatchEvent(request);
    RequestManager::BatchSend();
}
} // namespace Quorvel
