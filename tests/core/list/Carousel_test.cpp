/*
 * Tests how a carousel takes its cells from a data source and moves them between two lists: a
 * fixed one for up to three cells and a scrolled one from the fourth on. The fixture builds both
 * lists under a shop that starts inactive, and the tests open it with Display, which asks Goods
 * for its cells. Later changes go through Offer, which sets a new count and refreshes. Results are
 * read back as text through Seen, or as the lines that Customer has noted.
 */
#include "core/list/Carousel.h"

#include "core/list/CarouselCell.h"
#include "core/list/ListSetup.h"
#include "engine/object/Describe.h"
#include "engine/ui/TouchFixture.h"

#include <gmock/gmock.h>

namespace
{
/// Rebuilds everything on every refresh, as CarouselDataSourceInAppStore does.
class Goods : public CarouselDataSource
{
public:
    int m_count = 0;

    void UpdateCarouselData(Carousel& p_carousel) override
    {
        // Without this a second refresh would append to the cells of the first: 5 and then 4 would
        // give 9 instead of 4.
        p_carousel.Clear();
        for (int i = 0; i < m_count; ++i)
            p_carousel.AddCell().SetName(std::to_string(i));
    }

private:
    BOOST_DESCRIBE_CLASS(Goods, (CarouselDataSource), (), (), ())
};

class Customer : public CarouselDelegate
{
public:
    std::vector<std::string> m_heard;

    void CellPressed(Carousel&, SceneObject& p_cell) override { m_heard.push_back(p_cell.Name()); }
    // Notes whether the owner is still active at the moment of the call, so a test can tell a call
    // before the shop is switched off from one after it.
    void OnClose(Carousel& p_carousel) override { m_heard.push_back(p_carousel.Owner().IsActive() ? "closing" : "closed"); }

private:
    BOOST_DESCRIBE_CLASS(Customer, (CarouselDelegate), (), (), ())
};

class CarouselTest : public TouchFixture
{
protected:
    CarouselTest()
    {
        static const bool registered = (RegisterListTypes(), RegisterType<Goods>(), RegisterType<Customer>(), true);
        static_cast<void>(registered);
        m_shop = SceneObject::Create("Shop", m_canvas.Get());
        m_shop->SetActive(false); // like a template that is still being filled
        m_carousel = m_shop->AddComponent<Carousel>();
        m_goods = m_shop->AddComponent<Goods>();
        m_goods->m_cell = Share(MakeBox("Cell", *m_canvas, {{0, 0}, {100, 50}}));
        m_carousel->m_dataSource = m_goods;
        m_carousel->m_fixedList = MakeBox("Fixed", *m_shop, {{0, 0}, {800, 50}}).GetComponent<RectTransform>();
        SceneObject& scroll = MakeBox("Scroll", *m_shop, {{0, 0}, {400, 50}});
        m_carousel->m_list = MakeBox("List", scroll, {{0, 0}, {400, 50}}).GetComponent<RectTransform>();
        m_carousel->m_scroll = scroll.AddComponent<ScrollView>();
        m_carousel->m_scroll->m_content = m_carousel->m_list;
        // A cell and its gap take 110 along a row and 60 along a column. The positions expected
        // further down follow from these three values.
        m_carousel->m_cellSize = {100, 50};
        m_carousel->m_cellMargin = 10;
        m_carousel->m_paddingLeft = 5;
    }

    // Needs an earlier Display, as the tests do. The frame after the refresh gives removed cells
    // time to go before the lists are read.
    void Offer(int p_count)
    {
        m_goods->m_count = p_count;
        m_carousel->Refresh();
        Frames();
    }
    /// The cells of the active lists, such as "fixed 0 fixed 1 " or "scrolled 0 scrolled 1 ".
    std::string Seen() const
    {
        // Skips the list that is switched off, so cells left in the wrong list show up as missing,
        // and two active lists show up as mixed words.
        std::string seen;
        for (const auto& list : {m_carousel->m_fixedList, m_carousel->m_list})
            if (list->Owner().IsActive())
                for (const auto& cell : list->Owner().Children())
                    seen += (list == m_carousel->m_list ? "scrolled " : "fixed ") + cell->Name() + " ";
        return seen;
    }

    Ref<SceneObject> m_shop;
    Ref<Carousel> m_carousel;
    Ref<Goods> m_goods;
};

TEST_F(CarouselTest, TheFourthCellMakesItScrollAndItsRemovalEndsThat)
{
    m_goods->m_count = 3;
    m_carousel->Display();
    EXPECT_EQ(Seen(), "fixed 0 fixed 1 fixed 2 ");
    // The step from three to four is read without a frame in between, so the three older cells
    // must change lists within this call.
    m_carousel->AddCell().SetName("3");
    EXPECT_EQ(Seen(), "scrolled 0 scrolled 1 scrolled 2 scrolled 3 ");
    m_carousel->RemoveCell(*m_carousel->Cells()[1]);
    Frames();
    EXPECT_EQ(Seen(), "fixed 0 fixed 2 fixed 3 ");
}

TEST_F(CarouselTest, ShowsAllCellsFromTheFirstMomentOn)
{
    m_goods->m_count = 5;
    m_carousel->Display();
    Frames();
    EXPECT_EQ(Seen(), "scrolled 0 scrolled 1 scrolled 2 scrolled 3 scrolled 4 ");
}

TEST_F(CarouselTest, RefillingLeavesNothingOfTheOldCells)
{
    m_carousel->Display();
    // The counts cross the limit of four downwards and upwards and pass through zero, where
    // neither list may keep a cell.
    for (const auto& [count, seen] : {std::pair{5, "scrolled 0 scrolled 1 scrolled 2 scrolled 3 scrolled 4 "},
                                      {4, "scrolled 0 scrolled 1 scrolled 2 scrolled 3 "},
                                      {2, "fixed 0 fixed 1 "},
                                      {0, ""},
                                      {4, "scrolled 0 scrolled 1 scrolled 2 scrolled 3 "}})
    {
        Offer(count);
        EXPECT_EQ(Seen(), seen);
        EXPECT_EQ(m_carousel->Cells().size(), static_cast<std::size_t>(count));
    }
}

TEST_F(CarouselTest, CellsStandInARowOrAColumn)
{
    m_carousel->Display();
    Offer(4);
    const auto place = [&](std::size_t p_cell) { return m_carousel->Cells()[p_cell]->GetComponent<RectTransform>()->AnchoredPosition(); };
    // Four cells, three gaps and the left padding make 435. The centre of cell 0 is at 5 + 50 =
    // 55, that of cell 2 at 5 + 2 * 110 + 50 = 275.
    EXPECT_EQ(m_carousel->m_list->Size(), glm::vec2(4 * 100 + 3 * 10 + 5, 50));
    EXPECT_EQ(place(0), glm::vec2(55, 25));
    EXPECT_EQ(place(2), glm::vec2(275, 25));

    m_carousel->m_type = CarouselType::Vertical;
    Offer(4);
    // In a column the left padding still widens the list, 100 + 5, but adds nothing to its length,
    // 200 + 30. Cell 2 has its centre at -(2 * 60 + 25) = -145.
    EXPECT_EQ(m_carousel->m_list->Size(), glm::vec2(105, 4 * 50 + 3 * 10));
    EXPECT_EQ(place(0), glm::vec2(55, -25));
    EXPECT_EQ(place(2), glm::vec2(55, -145));
}

TEST_F(CarouselTest, TheDelegateHearsOfTapsAndOfTheEnd)
{
    auto& customer = m_shop->AddComponent<Customer>();
    m_carousel->m_delegate = customer;
    m_carousel->Display();
    Offer(2);
    // Taken after Offer, because a refresh makes new cells and a reference to an old one would
    // dangle.
    const RectTransform& second = *m_carousel->Cells()[1]->GetComponent<RectTransform>();
    Tap(second.ScreenRect().Center());
    m_carousel->Close();
    // "closing" shows that the delegate is told while the shop is still active; the line below
    // checks that it is inactive afterwards.
    EXPECT_THAT(customer.m_heard, testing::ElementsAre("1", "closing"));
    EXPECT_FALSE(m_shop->IsActive());
}
} // namespace
