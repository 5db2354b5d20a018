#pragma once
// Lets tests plan faults and read what the server has received. Any thread may use it.
#include "server/BatchHandler.h"
#include "server/Request.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace Server
{
/// A planned fault. Of m_status, m_body and m_item, only the first that is set has an effect.
struct Fault
{
    std::string m_request;             ///< hits only batches with this request; "client" for version checks only, empty for everything
    int m_times = 1;                   ///< number of batches or version checks to hit; without limit when 0 or less
    double m_delay = 0;                ///< seconds before the request is handled
    int m_status = 0;                  ///< HTTP status of a refusal; the requests aren't carried out then
    std::optional<std::string> m_body; ///< body of the reply; the requests aren't carried out then
    std::optional<ItemFailure> m_item; ///< entries of the batch that fail while the others are carried out
    double m_late = 0;                 ///< seconds between the changes and their reply; the connection is silent meanwhile
    std::optional<std::size_t> m_cut;  ///< bytes of the reply, headers included, after which the connection ends
    int m_clearings = 0;               ///< set by the server: calls of ClearFaults before the fault was taken; a later one ends its delays
};

/// A received batch or version check.
struct Received : Request
{
    std::vector<std::string> m_requests; ///< names of the batch's known requests; "client" for a version check
};

class TestControl
{
public:
    void Add(Fault p_fault);
    void ClearFaults(); ///< also ends the running delays

    std::vector<Received> Batches() const; ///< the last thousand, oldest first; with the version checks
    void ForgetBatches();

    // Called by the server.
    void Remember(Received p_received);
    /// Counts a hit of the first fault for these requests, and returns it after its delay. None without such a fault.
    std::optional<Fault> Take(const std::vector<std::string>& p_requests);
    /// Waits `p_seconds`, but only until the faults are cleared or the server stops.
    void Wait(const Fault& p_fault, double p_seconds);
    /// Ends all waits, also later ones.
    void Stop();

private:
    mutable std::mutex _lock;
    std::condition_variable _stops;
    bool _isStopped = false;
    int _clearings = 0; ///< calls of ClearFaults so far
    std::vector<Fault> _faults;
    std::deque<Received> _received;
};
} // namespace Server
