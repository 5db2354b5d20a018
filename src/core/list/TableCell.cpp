/*
 * Runs a cell's click listeners from a copy, so that they may change OnClicked meanwhile.
 */
#include "core/list/TableCell.h"

void Table::TableCell::OnPointerClick(const PointerEvent&)
{
    for (const auto& listener : std::vector(OnClicked))
        listener(*this);
}
