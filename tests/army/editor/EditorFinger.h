#pragma once
// Taps on the window of the squad editor.
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitStockDisplay.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"

#include <gtest/gtest.h>

namespace EditorFinger
{
inline void Press(const char* p_button)
{
    PopupSystem::CurrentPopup()->Find(p_button)->GetComponent<Button>()->Click();
}
/// Taps the cell of a hero or troop.
inline void Choose(const UnitData& p_unit)
{
    for (const auto& cell : PopupSystem::CurrentPopup()->GetComponentsInChildren<UnitStockDisplay>())
        if (cell->GetComponent<UnitDataDisplay>()->m_unit.get() == &p_unit)
            return cell->GetComponent<Button>()->Click();
    ADD_FAILURE() << "no cell for " << p_unit.m_nameKey;
}
} // namespace EditorFinger
