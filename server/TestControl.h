#pragma once
// What tests can ask of the server: faults to come, and a look at what it received. Used from any thread.
#include "server/BatchHandler.h"
#include "server/IncomingRequest.h"

#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

namespace Server
{
/// One thing that goes wrong. Only what is set happens, in the order of the members.
struct Fault
{
    std::string m_request;             ///< counts for sends that hold this request, "client" for instance; empty: for all
    int m_times = 1;                   ///< this many sends; below 0: until the faults are cleared
    double m_delay = 0;                ///< seconds before anything else happens
    int m_status = 0;                  ///< the HTTP status in place of an answer; nothing is done then
    std::optional<std::string> m_body; ///< the reply in place of an answer; nothing is done then
    std::optional<ItemFailure> m_item; ///< an entry of the batch that fails while the others are done
    double m_late = 0;                 ///< seconds between what is done and its answer; the connection is silent meanwhile
    std::optional<std::size_t> m_cut;  ///< the connection ends after so many bytes of the reply, its headers included
    int m_clearings = 0;               ///< set by the server: how often faults had been cleared when it took this one
};

/// A request as it came in, byte for byte.
struct Received
{
    std::string m_head; ///< request line and headers, up to and with the empty line
    std::string m_body;
    std::vector<std::string> m_requests; ///< their names, as far as the batch can be read; "client" for a version check
    std::string Header(std::string_view p_name) const { return FindHeader(m_head, p_name); }
};

class TestControl
{
public:
    void Add(Fault p_fault);
    void ClearFaults(); ///< ends the delays that run, too

    std::vector<Received> Batches() const; ///< version checks too, the oldest first; the last thousand
    void ForgetBatches();

    // For the server.
    void Remember(Received p_received);
    /// The first fault that counts for a send of these requests, after its delay. It is used up by that once.
    std::optional<Fault> Take(const std::vector<std::string>& p_requests);
    /// For so many seconds, or until the faults are cleared.
    void Wait(const Fault& p_fault, double p_seconds);
    /// Nothing waits any more.
    void Stop();

private:
    mutable std::mutex _lock;
    std::condition_variable _stops;
    bool _isStopped = false;
    int _clearings = 0; ///< so far
    std::vector<Fault> _faults;
    std::vector<Received> _received;
};
} // namespace Server
