#pragma once
// A row or a column of a few cells, all of them alive: heroes to recruit, goods of a shop. Long lists are tables.
//
// Up to three cells lie in the fixed list; the fourth moves all of them to the scroll list. A CarouselDataSource makes and
// fills the cells, a CarouselDelegate hears of taps. The data source is asked whenever the carousel becomes active, the first
// time while it wakes: it stands before the carousel in the template, or calls Refresh itself when it is ready.
#include "core/list/CarouselDataSource.h"
#include "core/list/CarouselDelegate.h"
#include "engine/ui/widget/ScrollView.h"

enum class CarouselType
{
    Horizontal = 0,
    Vertical = 1
};
BOOST_DESCRIBE_ENUM(CarouselType, Horizontal, Vertical)

class Carousel : public Component
{
public:
    Ref<RectTransform> m_list;      ///< content of the scroll list; as long as its cells
    Ref<RectTransform> m_fixedList; ///< optional; a layout on it may place the cells, in the middle for instance
    Ref<ScrollView> m_scroll;       ///< the view around m_list, hidden while the fixed list shows the cells
    glm::vec2 m_cellSize{200, 240};
    float m_cellMargin = 0;   ///< between two cells
    glm::vec3 m_cellScall{1}; ///< scale of each cell
    CarouselType m_type = CarouselType::Horizontal;
    float m_paddingLeft = 0, m_paddingRight = 0;
    float m_paddingTop = 0, m_paddingBottom = 0; ///< the lower one lifts the cells, in a column too
    Ref<CarouselDataSource> m_dataSource;        ///< required
    Ref<CarouselDelegate> m_delegate;

    void Awake() override;
    void OnEnable() override { Refresh(); }

    /// Brings the cells in line with the data source's items and places them.
    void Refresh();

    // --- For data sources ---
    /// A copy of the data source's cell, as the last one.
    SceneObject& AddCell();
    /// Destroys it, also when it is none of this carousel's.
    void RemoveCell(SceneObject& p_cell);
    void Clear();
    /// In their order, without those removed.
    const std::vector<Ref<SceneObject>>& Cells() const { return _cellActive; }

    void SwitchToScrollList();
    void SwitchToFixedList();
    void RefreshContentSize();
    void RefreshItemPositions();

    /// A cell was tapped: CarouselCell tells.
    void CellPressed(SceneObject& p_cell);

    void Switch(); ///< shows it, or hides it
    void Display();
    void Close(); ///< tells the delegate, then hides it

private:
    CarouselDataSource& Source() const;
    void MoveCells(const RectTransform& p_from, RectTransform& p_to) const;

    std::vector<Ref<SceneObject>> _cellActive;

    BOOST_DESCRIBE_CLASS(Carousel, (Component),
                         (m_list, m_fixedList, m_scroll, m_cellSize, m_cellMargin, m_cellScall, m_type, m_paddingLeft, m_paddingRight,
                          m_paddingTop, m_paddingBottom, m_dataSource, m_delegate, Refresh, Clear, Switch, Display, Close),
                         (), ())
};
