// Data is read from its file, and made anew when the file is missing, damaged or older than the program.
#include "engine/platform/FileReplace.h"
#include "engine/platform/Premade.h"

#include <cstdlib>
#include <gtest/gtest.h>

namespace
{
// Gives each test a new folder with one file, made from "a hill", and a count of zero. The data is
// made while Keep() is on, which stores it. Keep(false) ends that before the test starts.
class PremadeTest : public testing::Test
{
protected:
    PremadeTest()
    {
        // mkdtemp writes the final name over the X's, so it needs a string that can be changed.
        std::string name = std::filesystem::temp_directory_path() / "premade-XXXXXX";
        m_folder = mkdtemp(name.data());
        Premade::SetFolder(m_folder);
        Premade::Keep();
        Make();
        Premade::Keep(false);
        m_count = 0;
    }
    ~PremadeTest() override { std::filesystem::remove_all(m_folder); }

    std::vector<int> Make(std::string_view p_source = "a hill")
    {
        return Premade::Get<int>(p_source,
                                 [&]
                                 {
                                     ++m_count;
                                     return std::vector<int>(1000, 7);
                                 });
    }
    // Takes the first entry of the folder, which is the right one only while there is just one
    // file.
    std::filesystem::path File() const { return std::filesystem::directory_iterator(m_folder)->path(); }

    std::filesystem::path m_folder;
    int m_count = 0; ///< how often the data was made instead of read
};

TEST_F(PremadeTest, IsMadeOnce)
{
    EXPECT_EQ(Make(), std::vector<int>(1000, 7));
    EXPECT_EQ(m_count, 0);
    Make("a valley");
    EXPECT_EQ(m_count, 1) << "another source is another picture";
}

TEST_F(PremadeTest, ADamagedFileIsMadeAnew)
{
    const std::string good = ReadFile(File()).value();
    std::string otherByte = good, hugeSize = good;
    // Flips a single bit in the middle. The length stays the same, so only a check of the content
    // can notice it.
    otherByte[good.size() / 2] ^= 1;
    hugeSize[6] = 1;
    int made = 0;
    for (const std::string& damaged : {std::string(), good.substr(0, 5), good.substr(0, good.size() - 3), otherByte, hugeSize})
    {
        ASSERT_TRUE(ReplaceFile(File(), damaged));
        EXPECT_EQ(Make(), std::vector<int>(1000, 7));
        // Each damage must lead to exactly one new making and still give the right data.
        EXPECT_EQ(m_count, ++made) << damaged.size() << " bytes";
    }
}

TEST_F(PremadeTest, AnotherVersionOfTheProgramMakesItsOwn)
{
    // One second older than the running test program is enough for the file to count as another
    // version's.
    std::filesystem::last_write_time(File(), std::filesystem::last_write_time("/proc/self/exe") - std::chrono::seconds(1));
    Make();
    EXPECT_EQ(m_count, 1);
}
} // namespace
