#pragma once
// Gives each part of a server reply to the parser named like the request, or without one to the request's handler. Owned by the request
// client, which calls it once for each completed send.
//
// A parser is a public static function of a parser class, named exactly like its request. It updates the models and then calls the handler
// itself, once. Classes are registered with ParserRegistry.h, and used when the request configuration lists them.
#include "engine/object/Value.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Takes the reply object (None when there is none) and whether the request succeeded; after a failure the object may hold "code" and
/// "error". When a later request of the batch fails, the handler is called again with a failure, even after a success. It is also called
/// after its component was destroyed. WhileThere and FirstAnswer take care of this.
using RequestHandler = std::function<void(const Value& p_reply, bool p_success)>;
/// Stands in for a missing handler, so that a parser can always call one.
inline void EmptyHandler(const Value&, bool) {}

/// For handlers that only redraw a screen: not called once `p_screen` is destroyed. `p_answer` is any function, or a method of the screen.
/// Handlers that change the account, money or a battle must always run: they capture Share(*this), and test IsDestroyed before they draw.
template <class T, class Answer>
RequestHandler WhileThere(T& p_screen, Answer p_answer)
{
    return [screen = Ref<T>(p_screen), answer = std::move(p_answer)](const Value& p_reply, bool p_success)
    {
        const auto there = screen.Lock();
        if (!there)
            return;
        if constexpr (std::is_member_function_pointer_v<Answer>)
            std::invoke(answer, *there, p_reply, p_success);
        else
            answer(p_reply, p_success);
    };
}
/// Calls the handler only once, so that a later request's failure can't undo its success. A handler that throws can be called again with
/// a failure, because it may have to clear the screen.
inline RequestHandler FirstAnswer(RequestHandler p_handler)
{
    return [handler = std::move(p_handler), isAnswered = std::make_shared<bool>()](const Value& p_reply, bool p_success)
    {
        if (*isAnswered)
            return;
        if (handler)
            handler(p_reply, p_success);
        *isAnswered = true;
    };
}

using RequestHandlers = std::map<std::string, RequestHandler, std::less<>>;

using RequestParser = void (*)(const Value& p_reply, const RequestHandler& p_handler);

namespace Quorvel
{
/// Published when a send has failed, after all its handlers were called.
struct ParseFailedEvent
{
    Value m_dic; ///< the failure object ("code", "error"), or None
};

class ParseManager
{
public:
    std::vector<std::string> m_parseMethods; ///< the parser classes in use; the first one with a parser for the request wins

    /// Registers a parser of the class. Called by ParserRegistry.h.
    static void Add(std::string_view p_class, std::string_view p_request, RequestParser p_parser);

    /// Null when no class in use has such a parser.
    RequestParser GetMethod(std::string_view p_request) const;

    /// Element i of the reply belongs to name i. One failed element fails all requests of the batch, a missing one only its own.
    void ParseBatching(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const;
    /// Reads the reply to a single request.
    void Parse(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const;
    static void ParseFailed(const Value& p_failure, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers);

private:
    void Dispatch(const Value& p_reply, const std::string& p_name, const RequestHandlers& p_handlers) const;
};
} // namespace Quorvel
