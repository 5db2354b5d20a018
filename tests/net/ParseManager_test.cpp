/*
 * Checks how the reply to a batch is shared out among its requests. Each test gives ParseBatching
 * a JSON text and the request names in the order of sending, and compares the notes that the
 * handlers leave. Parts and names are matched by position; a part goes through the parser of its
 * name if there is one, else straight to the handler. All this happens before ParseBatching
 * returns, so no server and no frames are needed. Published failures are collected apart from the
 * notes, by the listener.
 */
#include "net/ParseManager.h"

#include "net/NetFixture.h"
#include "net/parser/ParserRegistry.h"

#include <gmock/gmock.h>
#include <stdexcept>

namespace
{
/// Parsers for the requests "parsed" and "broken".
class ParserOfTest
{
public:
    // Replaces the data by a text, so that the note shows whether the reply went through the
    // parser or around it.
    static void parsed(const Value&, const RequestHandler& p_handler) { p_handler("parsed", true); }
    // Throws without having called its handler, so the caller of the parser has to report the
    // failure.
    static void broken(const Value&, const RequestHandler&) { throw std::runtime_error("a member is missing"); }

    BOOST_DESCRIBE_CLASS(ParserOfTest, (), (parsed, broken), (), ())
};

class ParseManagerTest : public NetFixture
{
protected:
    ParseManagerTest()
    {
        RegisterParsers<ParserOfTest>();
        // The unknown class comes first to show that it doesn't keep the next one from being
        // found.
        m_manager.m_parseMethods = {"NoSuchClass", PlainTypeName<ParserOfTest>()};
    }

    /// Dispatches a batch reply to one handler for each name, and returns their notes.
    std::vector<std::string> Dispatch(const std::string& p_reply, const std::vector<std::string>& p_names)
    {
        RequestHandlers handlers;
        // Handlers are kept by name, so a name that occurs twice has one handler, which gets both
        // parts.
        for (const std::string& name : p_names)
            handlers[name] = Note(name);
        m_notes.clear();
        m_listener->m_failures.clear();
        m_manager.ParseBatching(ReadJson(p_reply).m_value, p_names, handlers);
        return m_notes;
    }

    Quorvel::ParseManager m_manager;
    std::shared_ptr<FailureListener> m_listener = FailureListener::Make();
};

TEST_F(ParseManagerTest, EachPartGoesToItsParserOrHandler)
{
    using testing::ElementsAre;
    // The list in the third part reaches the handler as null. The fourth part has no request and
    // is passed over.
    EXPECT_THAT(Dispatch(R"([{"success":{"n":1}},{"success":{"n":2}},{"success":[3]},{"success":{}}])", {"parsed", "bare", "bare"}),
                ElementsAre(R"(parsed+"parsed")", R"(bare+{"n":2})", "bare+null"));
    EXPECT_THAT(Dispatch(R"([{"success":{}},{"success":{}}])", {"parsed", "parsed"}), testing::SizeIs(2));
    EXPECT_TRUE(m_listener->m_failures.empty());
}

TEST_F(ParseManagerTest, OneFailedPartFailsTheWholeSend)
{
    const std::string failure = R"({"code":400,"error":"no"})";
    // "parsed" is noted twice: its own success was delivered before the second part failed, and
    // then the failure went to all three names.
    EXPECT_THAT(Dispatch(R"([{"success":{}},)" + failure + R"(,{"success":{}}])", {"parsed", "b", "c"}),
                testing::ElementsAre(R"(parsed+"parsed")", "parsed-" + failure, "b-" + failure, "c-" + failure));
    ASSERT_EQ(m_listener->m_failures.size(), 1u);
    EXPECT_EQ(m_listener->m_failures[0]["code"].AsInt(), 400);
}

// Without a failure the callers would wait for ever.
TEST_F(ParseManagerTest, RequestsWithoutAnAnswerFail)
{
    using testing::ElementsAre;
    EXPECT_THAT(Dispatch(R"([{"success":{}}])", {"parsed", "b", "c"}), ElementsAre(R"(parsed+"parsed")", "b-null", "c-null"));
    EXPECT_THAT(Dispatch("[]", {"parsed"}), ElementsAre("parsed-null"));
    EXPECT_THAT(Dispatch("{}", {"parsed", "b"}), ElementsAre("parsed-null", "b-null"));
    // Dispatch clears the failures first, so this counts the last call only.
    EXPECT_EQ(m_listener->m_failures.size(), 1u);
}

// An exception in a parser fails its own request, and no other.
TEST_F(ParseManagerTest, UnreadablePartsFailAlone)
{
    EXPECT_THAT(Dispatch(R"([{"success":{}},{"success":{}}])", {"broken", "parsed"}),
                testing::ElementsAre("broken-null", R"(parsed+"parsed")"));
    EXPECT_EQ(m_log.Count("a member is missing"), 1);
    m_log.Clear(); // NetFixture fails when it finds such a line
    EXPECT_TRUE(m_listener->m_failures.empty());
}

TEST_F(ParseManagerTest, HandlersEndWithTheirScreenOrAfterTheFirstAnswer)
{
    SceneObject& screen = SceneObject::Create("Screen");
    const RequestHandler redraw = WhileThere(screen, Note("a"));
    redraw({}, true);
    Destroy(&screen);
    redraw({}, true);
    EXPECT_EQ(m_notes.size(), 1u);

    const RequestHandler first = FirstAnswer(Note("b"));
    first({}, true);
    first({}, false);
    EXPECT_THAT(m_notes, testing::ElementsAre("a+null", "b+null"));
    EXPECT_NO_THROW(FirstAnswer({})({}, true)) << "a request without a handler";

    bool clears = false;
    // A call that ends in an exception doesn't use up the one answer: the failure that follows
    // still gets through and sets the flag.
    const RequestHandler failing = FirstAnswer(
        [&](const Value&, bool p_success)
        {
            clears = !p_success;
            if (p_success)
                throw std::runtime_error("the battle can't be opened");
        });
    EXPECT_THROW(failing({}, true), std::runtime_error);
    failing({}, false);
    EXPECT_TRUE(clears);
}
} // namespace
