#pragma once
// The squad editor of the camp and of the plans. There is none yet.
#include "army/TeamPlayer.h"

#include <glm/vec3.hpp>
#include <memory>

class Squad;

class EditSquadSystem
{
public:
    /// The open editor's squad; null without editor.
    static std::shared_ptr<Squad> SquadEdited() { return nullptr; }
    /// Whether it was opened on an existing squad.
    static bool EditMode() { return false; }
    /// Opens it on a new squad at this place.
    static void NewSquad(TeamPlayer /*p_team*/, const glm::vec3& /*p_position*/, int /*p_index*/) {}
    /// Opens it on an existing one.
    static void EditSquad(const std::shared_ptr<Squad>& /*p_squad*/) {}
    /// Whether it shows its heroes or troops to choose from.
    static bool Displayed() { return false; }
    /// Loads the editor's template before it is needed.
    static void PreloadPrefab() {}
};
