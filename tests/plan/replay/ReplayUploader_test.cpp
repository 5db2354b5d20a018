/*
 * Sends recordings to a scripted server and compares the calls it receives and the files in the
 * game's folder. UploadReplay packs a recording into a file at once; sending and retrying then
 * need game time, which Live provides. The file goes when the recording has arrived or is given
 * up. File counts are relative to m_files, which is taken before the test's own code runs.
 */
#include "plan/replay/ReplayUploader.h"

#include "core/storage/CryptoSystem.h"
#include "core/storage/GzipUtil.h"
#include "net/NetFixture.h"
#include "plan/replay/ReplayUploadInfo.h"

namespace
{
class ReplayUploaderTest : public NetFixture
{
public:
    std::shared_ptr<ReplayUploadInfo> Upload(const std::string& p_text, const std::string& p_file)
    {
        // The text is also the path, so a call shows which recording it carries.
        auto replay = std::make_shared<ReplayUploadInfo>(m_server.Address() + "/" + p_text, p_file);
        replay->m_replayJSON = p_text;
        ReplayUploader::UploadReplay(replay);
        return replay;
    }
    /// Runs this many seconds of game time. Every answer comes at once.
    void Live(int p_seconds)
    {
        // Four frames of a quarter second each. Waiting after each frame keeps real network time
        // from shifting the retries, which are counted in game time.
        for (int i = 0; i < p_seconds * 4; ++i)
        {
            m_world.Frame(0.25);
            Await([] { return !HttpClient::IsBusy(); });
        }
    }
    std::size_t CallCount() const { return m_server.Calls().size(); }
    std::size_t FileCount() const
    {
        return static_cast<std::size_t>(
            std::distance(std::filesystem::directory_iterator(m_folder), std::filesystem::directory_iterator()));
    }

    const std::size_t m_files = FileCount();
};

TEST_F(ReplayUploaderTest, SendsThePackedRecordingOnce)
{
    m_server.SetAnswer("");
    Upload("battle", "r1.gz");
    EXPECT_EQ(FileCount(), m_files + 1);
    // Longer than the pause before a retry, so a recording sent twice would show up as a second
    // call.
    Live(15);
    ASSERT_EQ(CallCount(), 1u);
    const httplib::Request call = m_server.Calls()[0];
    EXPECT_EQ(call.method + call.path, "PUT/battle");
    EXPECT_EQ(Quorvel::GzipUtil::Uncompress(CryptoSystem::DecryptionBytes(call.body)), "battle");
    EXPECT_FALSE(call.has_header("X_API_TOKEN"));
    EXPECT_EQ(FileCount(), m_files);
}

TEST_F(ReplayUploaderTest, SendsTheRecordingAlsoWhileTheDiskIsFull)
{
    std::filesystem::create_directory(m_folder / "r1.gz.new"); // blocks the recording's file, as a full disk does
    m_server.SetAnswer("");
    Upload("battle", "r1.gz");
    Live(1);
    ASSERT_EQ(CallCount(), 1u);
    EXPECT_EQ(Quorvel::GzipUtil::Uncompress(CryptoSystem::DecryptionBytes(m_server.Calls()[0].body)), "battle");
}

TEST_F(ReplayUploaderTest, GivesUpAfterTheFifthFailure)
{
    // Even 201 is a failure here, though HTTP counts it as a success.
    m_server.SetAnswer("", 201);
    Upload("a", "r1.gz");
    // The second try comes between 9 and 12 seconds. At that pace a sixth would be due within 60,
    // but after 62 seconds there are still five.
    Live(9);
    EXPECT_EQ(CallCount(), 1u);
    Live(3);
    EXPECT_EQ(CallCount(), 2u);
    Live(50);
    EXPECT_EQ(CallCount(), 5u);
    EXPECT_EQ(FileCount(), m_files);

    // An error before the sending counts like a failure, and the next recording is still sent.
    m_server.SetAnswer("");
    const std::string key = std::exchange(CryptoSystem::Instance().m_keyLocal, "");
    const auto failed = Upload("b", "r1.gz");
    // The failure is counted inside UploadReplay already, before any frame has run.
    EXPECT_EQ(failed->m_retryCount, 1);
    CryptoSystem::Instance().m_keyLocal = key;
    Upload("c", "r1.gz");
    Live(15);
    // Five calls from before, one for "c", and one for the retry of "b", which now has its key
    // again.
    EXPECT_EQ(CallCount(), 7u);
}

TEST_F(ReplayUploaderTest, FilesLeftByAKilledGameAreRemovedOnce)
{
    m_server.SetAnswer("", 500);
    for (const char* name : {"killed.gz", "user.dat", "picture.png"})
        WriteBytes((m_folder / name).string(), "x");
    std::filesystem::create_directory(m_folder / "folder.gz");
    Upload("a", "r1.gz");
    EXPECT_FALSE(std::filesystem::exists(m_folder / "killed.gz"));
    // The four are user.dat, picture.png, the directory folder.gz and the new r1.gz. Only
    // killed.gz went: the cleaning takes files that end in .gz, and neither other files nor
    // directories.
    EXPECT_EQ(FileCount(), m_files + 4) << "and this one's own";
    Live(3);
    EXPECT_EQ(FileCount(), m_files + 4);
}

TEST_F(ReplayUploaderTest, NeverTouchesAFileOfTheGame)
{
    m_server.SetAnswer("", 500);
    const std::string file = (m_folder / "pictures").string();
    WriteBytes(file, "mine");
    // Only the last name is a plain file name ending in .gz and is kept. The others could lead out
    // of the folder or hit a file of the game, so a name of the uploader's own replaces them.
    for (const char* name : {"", ".", "..", "../x", "a\\b", "user.dat", "User.DAT", "pictures", "r1.gz"})
    {
        ReplayUploadInfo replay("", name);
        replay.Pack();
        const std::filesystem::path path = replay.GetFilePath();
        EXPECT_EQ(path.parent_path(), m_folder) << name;
        EXPECT_EQ(path.filename(), std::string_view(name) == "r1.gz" ? "r1.gz" : "replay-1.gz");
        replay.DeleteFile();
    }
    EXPECT_EQ(ReadBytes(file), "mine");

    Upload("a", "r1.gz");
    // The same name as the recording still waiting. The count below is "pictures" plus two
    // recordings, so the second got a file of its own and didn't overwrite the first.
    Upload("b", "r1.gz");
    Live(3);
    EXPECT_EQ(FileCount(), m_files + 3);
    Destroy(&ReplayUploader::Instance());
    // Destroying takes effect with the next frame. Both waiting files go with the uploader, and
    // "pictures" is the one that remains.
    m_world.Frame(0);
    EXPECT_EQ(FileCount(), m_files + 1) << "what still waits at the end of the game is lost";
}
} // namespace
