#pragma once
// Paints an object and all below it in the colour of a side: every surface whose material has an "_ArmyColor", and trails on request.
// m_SpriteToColor and m_setVertexColor get the colour, too.
//
// Players see their own side in blue, whether it attacks or defends. A pooled object keeps its last colour until it is painted again.
#include "army/TeamPlayer.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <string>

class SetVertexColor;
class SpriteRenderer;

class ColorTeam : public Component
{
public:
    bool m_colorOnStart = false;
    TeamPlayer m_defaultTeam = TeamPlayer::Passive; ///< side for m_colorOnStart
    Ref<SpriteRenderer> m_SpriteToColor;            ///< may be absent
    Ref<SetVertexColor> m_setVertexColor;           ///< may be absent; shows only a colour that it gets before its Start
    Color m_customColor;                            ///< used in place of the side's colour with p_useCustomColor

    void Start() override;

    /// The palette's name for the present side's colour, as this player sees it.
    std::string ColorKey() const;
    /// With p_trail, also paints the running trails.
    void SetTeam(TeamPlayer p_team, bool p_trail, bool p_useCustomColor = false);
    void UpdateDisplay(TeamPlayer p_team, const std::string& p_colorKey, bool p_trail, bool p_useCustomColor = false);
    /// Paints the same side again, for instance after renderers have got new materials.
    void UpdateDisplay(bool p_trail, bool p_useCustomColor = false);

private:
    TeamPlayer _currentTeam = TeamPlayer::Passive;

    BOOST_DESCRIBE_CLASS(ColorTeam, (Component), (m_colorOnStart, m_defaultTeam, m_SpriteToColor, m_setVertexColor, m_customColor), (), ())
};
