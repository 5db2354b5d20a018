// Objects in an XML file: what is stored is found again, by ids of any kind.
#include "core/CoreFixture.h"
#include "core/storage/DataBuffer.h"
#include "engine/object/Describe.h"
#include "engine/platform/DeviceStorage.h"
#include "engine/platform/Log.h"

#include <gmock/gmock.h>

namespace
{
using Quorvel::DataBaseWrapper, Quorvel::DataBuffer, Quorvel::IDataObject;

// The described members are what the store writes and reads back; the name also serves as the id.
class Recipe : public IDataObject
{
public:
    std::string m_name;
    std::vector<std::string> m_ingredients;
    int m_minutes = 0;

    std::string GetId() const override { return m_name; }

    BOOST_DESCRIBE_CLASS(Recipe, (), (m_name, m_ingredients, m_minutes), (), ())
};

class DataBaseWrapperTest : public CoreFixture
{
protected:
    DataBaseWrapperTest()
    {
        // The constructor runs for each test, but the static local registers the type just once.
        static const bool registered = (RegisterType<Recipe>(), true);
        static_cast<void>(registered);
        // The tests open stores by bare file names, so the data folder has to be set before the
        // first store is made.
        DeviceStorage::SetDataFolder(m_folder);
        WriteBytes(m_file, "<book><Recipes/></book>");
    }
    void Store(DataBaseWrapper& p_store, const std::string& p_name, int p_minutes) const
    {
        Recipe recipe;
        recipe.m_name = p_name;
        // These characters have a meaning in XML and come back intact only if they are escaped.
        recipe.m_ingredients = {"<water>", "salt & pepper"};
        recipe.m_minutes = p_minutes;
        p_store.Insert(recipe, "Recipes", "Recipe");
    }

    const std::filesystem::path m_file = m_folder / "book.xml";
    LogCapture m_log;
};

TEST_F(DataBaseWrapperTest, AnObjectTakesThePlaceOfTheOneWithItsId)
{
    // The second id reads like a condition and the third holds both kinds of quotes, so a query
    // made by pasting ids together would find the wrong element or none.
    const std::vector<std::string> ids{"soup", "1 or 1=1", "\"pie's\""};
    {
        // The inner block ends this store's life, so the checks below use what a new store reads
        // from the file.
        DataBaseWrapper store("book.xml");
        // Each id is stored with 5 and then with 20. The second replaces the first, so three
        // objects remain and not six.
        for (int minutes : {5, 20})
            for (const std::string& id : ids)
                Store(store, id, minutes);
    }
    DataBaseWrapper store("book.xml");
    EXPECT_EQ(store.GetAll<Recipe>().size(), ids.size());
    for (const std::string& id : ids)
    {
        const auto recipe = store.Get<Recipe>(id, "Recipes", "Recipe");
        ASSERT_TRUE(recipe) << id;
        EXPECT_EQ(recipe->m_minutes, 20);
        EXPECT_THAT(recipe->m_ingredients, testing::ElementsAre("<water>", "salt & pepper"));
        store.Delete(*recipe, "Recipes");
        EXPECT_FALSE(store.Get<Recipe>(id, "Recipes", "Recipe"));
        // Deleting what is already gone changes nothing and leaves one log entry. The count is 1
        // for each id because the id is part of the message.
        store.Delete(*recipe, "Recipes");
        EXPECT_EQ(m_log.Count("DataBaseWrapper : Delete - No Recipe with ID" + id + " found"), 1);
    }
    EXPECT_TRUE(store.GetAll<Recipe>().empty());
}

TEST_F(DataBaseWrapperTest, TheFirstUseCopiesThePackagedFile)
{
    const DataBaseWrapper store("Request Setting.xml");
    // The packaged file has a relative path, so the test depends on the working directory.
    EXPECT_EQ(ReadBytes(m_folder / "Request Setting.xml"), ReadBytes("assets/texts/Request Setting.xml"));
}

TEST_F(DataBaseWrapperTest, ADamagedFileIsLeftAlone)
{
    // The tags are not closed, so the file can't be parsed. An insert must then log and leave the
    // bytes alone, as writing would destroy what might still be rescued.
    WriteBytes(m_file, "<book><Recipes>");
    DataBaseWrapper store("book.xml");
    Store(store, "soup", 5);
    EXPECT_EQ(m_log.Count("DataBaseWrapper : InsertRecipe - No xml file found."), 1);
    EXPECT_EQ(ReadBytes(m_file), "<book><Recipes>");
    DataBaseWrapper missing("none.xml");
    EXPECT_EQ(m_log.Count("DataBaseWrapper : InitializeXML - XML File not found"), 1);
    EXPECT_TRUE(missing.GetAll<Recipe>().empty());
}

TEST_F(DataBaseWrapperTest, TheBufferDropsTheLeastRecentlyUsedEntry)
{
    const auto store = std::make_shared<DataBaseWrapper>("book.xml");
    for (const char* const id : {"a", "b", "c"})
        Store(*store, id, 5);
    DataBuffer<Recipe> buffer(store, 2);
    // The buffer holds two entries. Asking for a again makes b the oldest, so c pushes b out.
    // "none" is not in the store and must not take a place, or a would be gone as well.
    for (const char* const id : {"a", "b", "a", "c", "none"})
        buffer.Get(id, "Recipes", "Recipe");
    EXPECT_TRUE(buffer.GetFromCache("a"));
    EXPECT_FALSE(buffer.GetFromCache("b"));
    EXPECT_TRUE(buffer.GetFromCache("c"));
    // A default buffer still reads from the store it is given, but keeps nothing.
    DataBuffer<Recipe> none;
    EXPECT_TRUE(none.Get("a", *store, "Recipes", "Recipe"));
    EXPECT_FALSE(none.GetFromCache("a"));
}
} // namespace
