/*
 * Checks the files that hold the player's data: their exact bytes, the plain and the encrypted
 * form, and what happens with damage, another key, a kill during a save or a full disk. Write
 * returns whether the content reached the disk, and Read gives a none value for whatever it can't
 * read. Content that could not be stored is held by the running program until
 * PlayerFile::WriteWaiting succeeds.
 */
#include "core/storage/LocalFile.h"

#include "core/CoreFixture.h"
#include "core/storage/CryptoSystem.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerFile.h"

#include <chrono>
#include <csignal>
#include <random>
#include <sys/wait.h>

using namespace std::string_literals;

class LocalFileTest : public CoreFixture
{
public:
    const std::filesystem::path m_file = m_folder / "user.dat";
};

TEST_F(LocalFileTest, HasExactlyTheAgreedBytes)
{
    ASSERT_TRUE(LocalFile::Write(m_file, Value::Of({{"id", "é"}})));
    // The byte before the text is its length in UTF-8 bytes, not characters: é takes two, so ten
    // characters count as 11, or 0x0B. The s suffix keeps the null bytes, where a plain literal
    // would end at the first.
    EXPECT_EQ(ReadBytes(m_file),
              "\x00\x01\x00\x00\x00\xFF\xFF\xFF\xFF\x01\x00\x00\x00\x00\x00\x00\x00\x06\x01\x00\x00\x00\x0B{\"id\":\"\xC3\xA9\"}\x0B"s);
    EXPECT_EQ(LocalFile::Read(m_file)["id"].AsText(), "é");
    EXPECT_EQ(std::filesystem::status(m_file).permissions(), std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);

    ASSERT_TRUE(LocalFile::WriteText(m_file, std::string(300, 'x')));
    // The length starts at byte 22 with seven bits to a byte, the lowest first, and the high bit
    // says that more follows. 300 is 2 * 128 + 44, so the bytes are 44 + 128 = 0xAC and 2.
    EXPECT_EQ(ReadBytes(m_file).substr(22, 3), "\xAC\x02x");
    EXPECT_EQ(LocalFile::ReadText(m_file), std::string(300, 'x'));
}

TEST_F(LocalFileTest, EncryptedFilesHideTheirTextAndAFailureKeepsTheOldFile)
{
    ASSERT_TRUE(LocalFile::Write(m_file, Value::Of({{"password", "secret"}}), LocalFile::Form::Encrypted));
    EXPECT_EQ(ReadBytes(m_file).find("secret"), std::string::npos);
    EXPECT_EQ(LocalFile::Read(m_file, LocalFile::Form::Encrypted)["password"].AsText(), "secret");
    // Reading an encrypted file in the plain form gives nothing, rather than unreadable text.
    EXPECT_TRUE(LocalFile::Read(m_file).IsNone());

    const std::string before = ReadBytes(m_file);
    setenv("GAME_SETTINGS", "none", 1);
    LogCapture log;
    // Awake loads the settings again and now finds no usable key. Both directions must fail, and
    // the file on the disk must keep its bytes.
    m_world.FindComponent<CryptoSystem>()->Awake();
    EXPECT_FALSE(LocalFile::Write(m_file, Value::NewDictionary(), LocalFile::Form::Encrypted));
    EXPECT_TRUE(LocalFile::Read(m_file, LocalFile::Form::Encrypted).IsNone());
    EXPECT_EQ(ReadBytes(m_file), before);
    EXPECT_EQ(log.Count("user.dat can't be written"), 1);
}

TEST_F(LocalFileTest, AFileEncryptedWithAnotherKeyIsSetAside)
{
    // Writes a settings file with a key of 32 equal letters and has the running instance load it.
    const auto useKey = [&](char p_letter)
    {
        WriteBytes(m_folder / "game.json", R"({"keyLocal": ")" + std::string(32, p_letter) + R"("})");
        CryptoSystem::Instance().Awake();
    };
    LogCapture log;
    // The save with b finds a file it can't read and sets it aside; c does the same with the file
    // of b, under the next free name. The second c can read what is there and simply replaces it,
    // so two files are set aside in four saves.
    for (const char key : {'a', 'b', 'c', 'c'})
    {
        useKey(key);
        ASSERT_TRUE(LocalFile::Write(m_file, Value::Of({{"key", std::string(1, key)}}), LocalFile::Form::Encrypted));
    }
    EXPECT_EQ(log.Count("it is kept as user.dat.unreadable"), 2);
    for (const auto& [key, name] : {std::pair('a', "user.dat.unreadable"), {'b', "user.dat.unreadable2"}, {'c', "user.dat"}})
    {
        useKey(key);
        EXPECT_EQ(LocalFile::Read(m_folder / name, LocalFile::Form::Encrypted)["key"].AsText(), std::string(1, key)) << name;
    }
}

TEST_F(LocalFileTest, DamagedFilesReadLikeMissingOnes)
{
    EXPECT_TRUE(LocalFile::Read(m_file).IsNone());
    EXPECT_TRUE(LocalFile::Read(m_folder).IsNone()) << "a folder is no file";

    ASSERT_TRUE(LocalFile::Write(m_file, Value::Of({{"id", std::string(200, 'i')}})));
    const std::string good = ReadBytes(m_file);
    // Tries each shorter length, from an empty file to one that lacks just its last byte.
    for (std::size_t length = 0; length < good.size(); ++length)
    {
        WriteBytes(m_file, good.substr(0, length));
        ASSERT_TRUE(LocalFile::Read(m_file).IsNone()) << length;
    }
    const std::string start = good.substr(0, 22);
    // Lengths that don't fit the two bytes of text: 127, numbers at or beyond the limits of 32
    // bits, and one that goes on after five bytes. With no length at all, the brace is taken for
    // one and means 123.
    for (const std::string& length :
         {"\x7F"s, "\xFF\xFF\xFF\xFF\x0F"s, "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"s, "\x80\x80\x80\x80\x80"s, ""s})
    {
        WriteBytes(m_file, start + length + "{}\x0B");
        EXPECT_TRUE(LocalFile::Read(m_file).IsNone());
    }
    // The fixed seed gives the same damage in each run, so a failure can be repeated.
    std::mt19937 random(3);
    for (int i = 0; i < 400; ++i)
    {
        std::string damaged = i % 2 ? good : start + std::string(random() % 40, ' ');
        for (int change = 0; change < 5; ++change)
            damaged[random() % damaged.size()] = static_cast<char>(random());
        WriteBytes(m_file, damaged);
        // The result is not checked, as a changed byte may still leave a readable file. Only a
        // crash or an exception would fail here.
        LocalFile::Read(m_file);
        LocalFile::Read(m_file, LocalFile::Form::Encrypted);
    }
}

TEST_F(LocalFileTest, AKillAtAnyMomentLeavesAWholeFile)
{
    // The whole content follows from the turn, so a saved file can be checked against its own
    // number, and a mix of two saves would not match. The long text gives a kill time to hit a
    // write.
    const auto content = [](int p_turn) {
        return Value::Of({{"turn", p_turn}, {"text", std::string(60'000, static_cast<char>('a' + p_turn % 26))}});
    };
    const auto start = std::chrono::steady_clock::now();
    ASSERT_TRUE(LocalFile::Write(m_file, content(0)));
    const auto oneSave = std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::steady_clock::now() - start).count();
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    std::mt19937 random(11);
    int lastTurn = 0, changes = 0;
    // On a busy computer a child may need many times as long as the save above. Later rounds give it more time, until some have saved.
    for (int round = 0; round < 25 || (changes < 3 && round < 400); ++round)
    {
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        // The child reports with one byte, the null of the empty literal, and then saves until it
        // is killed. The parent waits for that byte, so the time the child needs to start doesn't
        // count.
        if (child == 0 && write(ready[1], "", 1) == 1)
            for (int turn = lastTurn + 1;; ++turn)
                LocalFile::Write(m_file, content(turn));
        char byte = 0;
        ASSERT_EQ(read(ready[0], &byte, 1), 1);
        // The range grows by one save every ten rounds. If a save takes 1000 microseconds, the
        // first ten rounds wait up to 2000 and the next ten up to 3000.
        usleep(random() % static_cast<unsigned>(oneSave * (2 + round / 10) + 1));
        kill(child, SIGKILL);
        // Waits until the child is really gone, so that no two processes use the file at once.
        waitpid(child, nullptr, 0);

        const Value saved = LocalFile::Read(m_file);
        const int turn = saved["turn"].AsInt(-1);
        // A later save may be lost, but a finished one must not be undone by a kill.
        ASSERT_GE(turn, lastTurn) << "round " << round;
        ASSERT_TRUE(saved == content(turn)) << "round " << round;
        changes += turn != lastTurn ? 1 : 0;
        lastTurn = turn;
    }
    close(ready[0]);
    close(ready[1]);
    // Without some finished saves the rounds would only have read the first file again and again.
    EXPECT_GE(changes, 3) << "hardly a child came so far as to save";
}

TEST_F(LocalFileTest, AWriteOnAFullDiskWaitsUntilThereIsRoom)
{
    const auto write = [&](const char* p_id) { return LocalFile::Write(m_file, Value::Of({{"id", p_id}}), LocalFile::Form::Encrypted); };
    const auto id = [&] { return LocalFile::Read(m_file, LocalFile::Form::Encrypted)["id"].AsText(); };
    ASSERT_TRUE(write("old"));
    const std::string old = ReadBytes(m_file);
    const auto inTheWay = m_folder / "user.dat.new"; // new content can't be stored here, as on a full disk
    std::filesystem::create_directory(inTheWay);
    LogCapture log;
    // Both writes report failure, yet the later content replaces the earlier one as what waits.
    // Reads return it while the disk still holds the old bytes.
    EXPECT_FALSE(write("newer"));
    EXPECT_FALSE(write("newest"));
    PlayerFile::WriteWaiting();
    EXPECT_EQ(ReadBytes(m_file), old);
    EXPECT_EQ(id(), "newest") << "the game goes on with it";

    std::filesystem::remove(inTheWay);
    PlayerFile::WriteWaiting();
    EXPECT_NE(ReadBytes(m_file), old);
    EXPECT_EQ(id(), "newest");
    ASSERT_TRUE(write("next"));
    // A save that succeeded must clear what waited, or this call would put "newest" back over
    // "next".
    PlayerFile::WriteWaiting();
    EXPECT_EQ(id(), "next") << "nothing waits any more";
}
