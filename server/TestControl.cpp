/*
 * Holds the faults that tests prepare and the latest batches received, all under one lock, as
 * several threads use them. Take chooses the first fault that fits one of the requests, then sits
 * out its delay in Wait. ClearFaults and Stop wake those who wait.
 */
#include "server/TestControl.h"

#include <algorithm>
#include <chrono>

void Server::TestControl::Add(Fault p_fault)
{
    const std::lock_guard lock(_lock);
    _faults.push_back(std::move(p_fault));
}

void Server::TestControl::ClearFaults()
{
    const std::lock_guard lock(_lock);
    _faults.clear();
    // A counter, not a flag: each waiting fault compares it with its own number, so faults taken
    // later aren't cut short.
    ++_clearings;
    _stops.notify_all();
}

std::vector<Server::Received> Server::TestControl::Batches() const
{
    const std::lock_guard lock(_lock);
    return {_received.begin(), _received.end()};
}

void Server::TestControl::ForgetBatches()
{
    const std::lock_guard lock(_lock);
    _received.clear();
}

void Server::TestControl::Remember(Received p_received)
{
    constexpr std::size_t kMost = 1000;
    const std::lock_guard lock(_lock);
    if (_received.size() >= kMost)
        _received.pop_front();
    _received.push_back(std::move(p_received));
}

std::optional<Server::Fault> Server::TestControl::Take(const std::vector<std::string>& p_requests)
{
    std::unique_lock lock(_lock);
    const auto counts = [&](const Fault& p_fault)
    { return p_fault.m_request.empty() || std::find(p_requests.begin(), p_requests.end(), p_fault.m_request) != p_requests.end(); };
    const auto found = std::find_if(_faults.begin(), _faults.end(), counts);
    if (found == _faults.end())
        return std::nullopt;
    Fault fault = *found;
    // Noted under the lock, so a clearing between here and the wait still ends the wait.
    fault.m_clearings = _clearings;
    // A fault with m_times 2 serves twice and is then erased; one that starts at 0 stays until the
    // faults are cleared.
    if (found->m_times > 0 && --found->m_times == 0)
        _faults.erase(found);
    // Wait takes the lock itself, and other threads need it during the delay.
    lock.unlock();
    Wait(fault, fault.m_delay);
    return fault;
}

void Server::TestControl::Wait(const Fault& p_fault, double p_seconds)
{
    std::unique_lock lock(_lock);
    _stops.wait_for(lock, std::chrono::duration<double>(p_seconds), [&] { return _isStopped || _clearings != p_fault.m_clearings; });
}

void Server::TestControl::Stop()
{
    const std::lock_guard lock(_lock);
    // Nothing here resets this, so later waits end at once.
    _isStopped = true;
    _stops.notify_all();
}
