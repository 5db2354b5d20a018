#pragma once
// The squad editor of the camp and of the plans. There is none yet.
#include <memory>

class Squad;

class EditSquadSystem
{
public:
    /// The open editor's squad; null without editor.
    static std::shared_ptr<Squad> SquadEdited() { return nullptr; }
    /// Opens it.
    static void EditSquad(const std::shared_ptr<Squad>& /*p_squad*/) {}
    /// Whether it shows its heroes or troops to choose from.
    static bool Displayed() { return false; }
    /// Loads the editor's template before it is needed.
    static void PreloadPrefab() {}
};
