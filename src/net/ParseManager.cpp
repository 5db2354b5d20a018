/*
 * Splits a server reply into the parts for each request name and sends each part through the
 * parser found for that name, or straight to the handler. The table of parsers is shared by the
 * whole program, while m_parseMethods selects the classes that one ParseManager uses. Calls to
 * parsers and handlers run inside Guard, so an exception in one doesn't keep the others from their
 * replies.
 */
#include "net/ParseManager.h"

#include "core/event/NotificationSystem.h"
#include "engine/platform/Log.h"

#include <exception>

namespace Quorvel
{
namespace
{
using ParserClass = std::map<std::string, RequestParser, std::less<>>;

std::map<std::string, ParserClass, std::less<>>& ParserClasses()
{
    // Built on the first call, so a parser can register even before main has started.
    static std::map<std::string, ParserClass, std::less<>> classes;
    return classes;
}

const RequestHandler& HandlerOf(const std::string& p_name, const RequestHandlers& p_handlers)
{
    // Static because the function returns a reference. Calling an empty handler would throw, so a
    // missing one and an empty one both end here.
    static const RequestHandler none = EmptyHandler;
    const auto found = p_handlers.find(p_name);
    return found != p_handlers.end() && found->second ? found->second : none;
}

/// Logs an exception and returns false, so that the other requests of the send still get their replies.
template <class Call>
bool Guard(const std::string& p_name, Call&& p_call)
{
    try
    {
        p_call();
        return true;
    }
    catch (const std::exception& error)
    {
        Log::Error("The reply to {} could not be handled: {}", p_name, error.what());
        return false;
    }
}
} // namespace

void ParseManager::Add(std::string_view p_class, std::string_view p_request, RequestParser p_parser)
{
    ParserClasses()[std::string(p_class)][std::string(p_request)] = p_parser;
}

RequestParser ParseManager::GetMethod(std::string_view p_request) const
{
    for (const std::string& name : m_parseMethods)
        if (const auto found = ParserClasses().find(name); found != ParserClasses().end())
            if (const auto parser = found->second.find(p_request); parser != found->second.end())
                return parser->second;
    return nullptr;
}

void ParseManager::ParseBatching(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const
{
    if (!p_reply.IsList())
        return ParseFailed(p_reply.Has("error") ? p_reply : Value(), p_names, p_handlers);
    for (std::size_t i = 0; i < p_names.size(); ++i)
    {
        if (i >= p_reply.Size())
            return ParseFailed({}, {p_names.begin() + static_cast<std::ptrdiff_t>(i), p_names.end()}, p_handlers);
        const Value& item = p_reply[i];
        // One failed element fails the whole batch, including names already dispatched. With names
        // A, B, C and a failed B, the handler of A hears success and then failure, and C hears
        // only failure.
        if (!item.Has("success"))
            return ParseFailed(item.Has("error") ? item : Value(), p_names, p_handlers);
        const Value& success = item["success"];
        // A success that holds no dictionary, such as true or a list, still counts as success, but
        // the parser gets None.
        Dispatch(success.IsDictionary() ? success : Value(), p_names[i], p_handlers);
    }
}

void ParseManager::Parse(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const
{
    if (!p_reply.IsDictionary())
        ParseFailed({}, p_names, p_handlers);
    else if (p_reply.Has("error"))
        ParseFailed(p_reply, p_names, p_handlers);
    else if (!p_names.empty())
        Dispatch(p_reply, p_names.front(), p_handlers);
}

void ParseManager::ParseFailed(const Value& p_failure, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers)
{
    for (const std::string& name : p_names)
        Guard(name, [&] { HandlerOf(name, p_handlers)(p_failure, false); });
    // Published once per failed send, even when a handler threw. Listeners therefore run after the
    // handlers.
    NotificationSystem::Publish(ParseFailedEvent{p_failure});
}

void ParseManager::Dispatch(const Value& p_reply, const std::string& p_name, const RequestHandlers& p_handlers) const
{
    const RequestHandler& handler = HandlerOf(p_name, p_handlers);
    const auto dispatch = [&]
    {
        if (const RequestParser parser = GetMethod(p_name))
            parser(p_reply, handler);
        else
            handler(p_reply, true);
    };
    // A reply that can't be read counts as a failure: the sender may still be waiting.
    if (!Guard(p_name, dispatch))
        Guard(p_name, [&] { handler({}, false); });
}
} // namespace Quorvel
