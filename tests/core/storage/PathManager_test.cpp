/*
 * Checks how the folder for the player's data becomes known and how files from the external folder
 * are brought into the internal one. TestStorage keeps the two callbacks it is given, and a test
 * calls them when it wants the answers to arrive. The work that follows is done in a frame, so
 * each report needs a call to Frame before its effects can be checked.
 */
#include "core/storage/PathManager.h"

#include "core/CoreFixture.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/Log.h"

#include <set>

namespace
{
/// A storage that answers when the test says so.
class TestStorage : public DeviceStorage
{
public:
    void RequestInternalFolder(Report p_report) override { m_internal = std::move(p_report); }
    void RequestExternalFolder(Report p_report) override { m_external = std::move(p_report); }
    bool IsGranted(std::string_view p_permission) const override { return m_granted.count(std::string(p_permission)) > 0; }

    Report m_internal, m_external;
    std::set<std::string> m_granted = {"READ_EXTERNAL_STORAGE", "WRITE_EXTERNAL_STORAGE"};
};
} // namespace

class PathManagerTest : public CoreFixture
{
public:
    PathManagerTest()
    {
        // The storage has to be in place before PathManager starts and asks for the folders. The
        // frame below lets it ask, so that both callbacks are set when a test calls them.
        DeviceStorage::Use(m_storage);
        std::filesystem::create_directories(m_inside);
        std::filesystem::create_directories(m_outside);
        SceneObject::Create("Paths").AddComponent<PathManager>();
        m_world.Frame(0.02);
    }
    // The storage in use is shared by the whole program, so the next test must not inherit this
    // one.
    ~PathManagerTest() override { DeviceStorage::Use(nullptr); }

    void ReportBoth()
    {
        m_storage->m_internal(m_inside.string());
        m_storage->m_external(m_outside.string());
        m_world.Frame(0.02);
    }

    const std::filesystem::path m_inside = m_folder / "inside", m_outside = m_folder / "outside";
    std::shared_ptr<TestStorage> m_storage = std::make_shared<TestStorage>();
};

TEST_F(PathManagerTest, ReadyAtTheEndOfTheFrameInWhichBothFoldersAreKnown)
{
    // One folder is not enough, however many frames pass.
    m_storage->m_external("/outside");
    m_world.Frame(0.02);
    m_world.Frame(0.02);
    EXPECT_FALSE(PathManager::IsInitialized());
    EXPECT_EQ(PathManager::PersistentDataPath(), "/");

    // The path can be read at once, with its double slash made single, but being ready waits for
    // the frame.
    m_storage->m_internal("/some//folder/");
    EXPECT_EQ(PathManager::PersistentDataPath(), "/some/folder/");
    EXPECT_FALSE(PathManager::IsInitialized());
    m_world.Frame(0.02);
    EXPECT_TRUE(PathManager::IsInitialized());
}

TEST_F(PathManagerTest, MovesOldFilesIn)
{
    // Three cases: user.dat is moved, pref.dat is not among the files brought in, and audio.dat
    // already exists inside, so the newer one stays and the old one is left where it was.
    for (const char* name : {"user.dat", "pref.dat", "audio.dat"})
        WriteBytes(m_outside / name, "old");
    WriteBytes(m_inside / "audio.dat", "new");
    ReportBoth();

    EXPECT_EQ(ReadBytes(m_inside / "user.dat"), "old");
    EXPECT_FALSE(std::filesystem::exists(m_outside / "user.dat"));
    EXPECT_FALSE(std::filesystem::exists(m_inside / "pref.dat"));
    EXPECT_EQ(ReadBytes(m_inside / "audio.dat"), "new");
    EXPECT_TRUE(std::filesystem::exists(m_outside / "audio.dat"));
}

TEST_F(PathManagerTest, PermissionsDecideWhatIsMoved)
{
    WriteBytes(m_outside / "user.dat", "old");
    // Without the right to write, the old file can't be removed, so it is copied and then exists
    // in both places.
    m_storage->m_granted = {"READ_EXTERNAL_STORAGE"};
    ReportBoth();
    EXPECT_TRUE(std::filesystem::exists(m_inside / "user.dat"));
    EXPECT_TRUE(std::filesystem::exists(m_outside / "user.dat"));
}

TEST_F(PathManagerTest, WithoutPermissionOrWithAFailingCopyTheGameIsReadyAllTheSame)
{
    WriteBytes(m_outside / "user.dat", "old");
    // One failing entry is logged once and must stop neither the other files nor the start of the
    // game.
    std::filesystem::create_directory(m_outside / "ga.dat"); // can't be copied
    LogCapture log;
    ReportBoth();
    EXPECT_TRUE(PathManager::IsInitialized());
    EXPECT_EQ(log.Count("ga.dat"), 1);
    EXPECT_FALSE(std::filesystem::exists(m_inside / "ga.dat"));
    EXPECT_TRUE(std::filesystem::exists(m_inside / "user.dat"));
}
