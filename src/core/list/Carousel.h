#pragma once
// A row or a column of a few cells, which all exist at once: heroes to recruit, goods of a shop. Use a table for a long list.
//
// Up to three cells lie in the fixed list; the fourth moves all of them to the scroll list. A CarouselDataSource makes and fills the cells,
// a CarouselDelegate receives the taps. The carousel calls the data source whenever it becomes active, which may be while both are
// created. So the data source must stand before the carousel in the template, or call Refresh when it is ready.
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
    Ref<RectTransform> m_list;      ///< content of the scroll list; sized to hold all cells
    Ref<RectTransform> m_fixedList; ///< optional; a layout on it may place the cells, in the middle for instance
    Ref<ScrollView> m_scroll;       ///< the view around m_list, hidden while the fixed list shows the cells
    glm::vec2 m_cellSize{200, 240};
    float m_cellMargin = 0;   ///< between two cells
    glm::vec3 m_cellScall{1}; ///< scale of each cell
    CarouselType m_type = CarouselType::Horizontal;
    float m_paddingLeft = 0, m_paddingRight = 0;
    float m_paddingTop = 0, m_paddingBottom = 0; ///< m_paddingBottom moves the cells up, in a column too
    Ref<CarouselDataSource> m_dataSource;        ///< required
    Ref<CarouselDelegate> m_delegate;

    void Awake() override;
    void OnEnable() override { Refresh(); }

    /// Lets the data source update the cells, then places them.
    void Refresh();

    // --- For data sources ---
    /// Adds a copy of the data source's cell at the end.
    SceneObject& AddCell();
    /// Removes the cell and destroys it.
    void RemoveCell(SceneObject& p_cell);
    void Clear();
    /// The cells in their order, without removed ones.
    const std::vector<Ref<SceneObject>>& Cells() const { return _cellActive; }

    void SwitchToScrollList();
    void SwitchToFixedList();
    void RefreshContentSize();
    void RefreshItemPositions();

    /// Called by CarouselCell after a tap on its cell.
    void CellPressed(SceneObject& p_cell);

    void Switch(); ///< shows or hides the carousel
    void Display();
    void Close(); ///< calls the delegate, then hides the carousel

private:
    CarouselDataSource& Source() const;
    void MoveCells(const RectTransform& p_from, RectTransform& p_to) const;

    std::vector<Ref<SceneObject>> _cellActive;

    BOOST_DESCRIBE_CLASS(Carousel, (Component),
                         (m_list, m_fixedList, m_scroll, m_cellSize, m_cellMargin, m_cellScall, m_type, m_paddingLeft, m_paddingRight,
                          m_paddingTop, m_paddingBottom, m_dataSource, m_delegate, Refresh, Clear, Switch, Display, Close),
                         (), ())
};
