#pragma once
// Gives each part of a server reply to whom it belongs: the parser named like the request, else the request's handler.
// Owned by the request client, which calls it once for each completed send.
//
// A parser is a public static function of a parser class, named exactly like its request. It updates the models and then
// calls the handler itself, once. Classes join with ParserRegistry.h and take part when the request configuration lists them.
#include "engine/object/Value.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Takes the reply object (None when there is none) and whether the request succeeded; after a failure the object may
/// hold "code" and "error". When a later request of the same batch fails, a handler that has already been told of its success is
/// told of a failure too. It is called whatever became of its component meanwhile. WhileThere and FirstAnswer take care of both.
using RequestHandler = std::function<void(const Value& p_reply, bool p_success)>;
/// Stands in for a missing one, so that a parser can always call its handler.
inline void EmptyHandler(const Value&, bool) {}

/// For answers that merely redraw: dropped once their screen is destroyed. The answer is one of its methods, or a function of its
/// own. What changes account, money or battle is to be heard all the same: hold the memory (Share) and test IsDestroyed there.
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
/// For answers that a failed later request must not undo. After an error in the handler it hears of the failure, too: it may have to
/// clear the screen.
inline RequestHandler FirstAnswer(RequestHandler p_handler)
{
    return [handler = std::move(p_handler), isAnswered = std::make_shared<bool>()](const Value& p_reply, bool p_success)
    {
        if (*isAnswered)
            return;
        handler(p_reply, p_success);
        *isAnswered = true;
    };
}

using RequestHandlers = std::map<std::string, RequestHandler, std::less<>>;

using RequestParser = void (*)(const Value& p_reply, const RequestHandler& p_handler);

namespace Quorvel
{
/// A send has failed, after all its handlers were told.
struct ParseFailedEvent
{
    Value m_dic; ///< the failure object ("code", "error"), or None
};

class ParseManager
{
public:
    std::vector<std::string> m_parseMethods; ///< the parser classes that take part, in the order in which they are asked

    /// The name under which ParserRegistry.h brings a class, and one of its parsers.
    static void Add(std::string_view p_class, std::string_view p_request, RequestParser p_parser);

    /// Null when no class has a parser of this name.
    RequestParser GetMethod(std::string_view p_request) const;

    /// The reply to a batch: element i belongs to name i. The first failed element fails the whole send. Names for which there is
    /// none have failed, too.
    void ParseBatching(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const;
    /// The reply to a single request.
    void Parse(const Value& p_reply, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers) const;
    static void ParseFailed(const Value& p_failure, const std::vector<std::string>& p_names, const RequestHandlers& p_handlers);

private:
    void Dispatch(const Value& p_reply, const std::string& p_name, const RequestHandlers& p_handlers) const;
};
} // namespace Quorvel
