/*
 * Turns a side into a colour and writes it to materials, trails, a sprite and a vertex colour.
 * Start and SetTeam both end in the UpdateDisplay that takes a palette name, which does the
 * painting. The shorter UpdateDisplay gets there with the stored side and the name from ColorKey,
 * so the side must be stored before ColorKey reads it.
 */
#include "presentation/look/ColorTeam.h"

#include "core/look/ColorPalette.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/render/renderer/TrailRenderer.h"
#include "presentation/look/MPC.h"
#include "presentation/look/SetVertexColor.h"
#include "session/SessionState.h"
#include "session/User.h"

void ColorTeam::Start()
{
    if (m_colorOnStart)
        SetTeam(m_defaultTeam, true);
}

std::string ColorTeam::ColorKey() const
{
    // During EditingActive each side counts as the player's own, so PVP matters only outside of
    // it.
    if (User::Team() == _currentTeam || Session::State() == UserState::EditingActive)
        return "UnitPlayer";
    return Session::BattleIsPVP() ? "UnitPVP" : "UnitOpponent";
}

void ColorTeam::SetTeam(TeamPlayer p_team, bool p_trail, bool p_useCustomColor)
{
    _currentTeam = p_team;
    UpdateDisplay(p_trail, p_useCustomColor);
}

void ColorTeam::UpdateDisplay(bool p_trail, bool p_useCustomColor)
{
    UpdateDisplay(_currentTeam, ColorKey(), p_trail, p_useCustomColor);
}

void ColorTeam::UpdateDisplay(TeamPlayer p_team, const std::string& p_colorKey, bool p_trail, bool p_useCustomColor)
{
    _currentTeam = p_team;
    const Color color = p_useCustomColor ? m_customColor : ColorPalette::Get(p_colorKey);
    const ShaderName army = MPC::Instance().COLOR_ARMY_COLOR;
    for (const auto& renderer : Owner().GetComponentsInChildren<Renderer>(true))
    {
        // Runs at least once, so that slot 0 is tried even when the renderer's list is empty. Each
        // slot keeps its own alpha.
        for (std::size_t i = 0; i < std::max<std::size_t>(renderer->m_materials.size(), 1); ++i)
            if (renderer->SharedMaterial(i)->Has(army))
                renderer->OwnMaterial(i).SetColor(army, color.WithAlpha(renderer->SharedMaterial(i)->GetColor(army).a));
        if (auto* const trail = dynamic_cast<TrailRenderer*>(renderer.get()); trail && p_trail && trail->IsRunning())
            trail->m_color = color;
    }
    if (m_SpriteToColor)
        m_SpriteToColor->m_color = color.WithAlpha(m_SpriteToColor->m_color.a);
    if (m_setVertexColor)
        m_setVertexColor->color = color;
}
