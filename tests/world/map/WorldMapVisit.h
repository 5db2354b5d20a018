#pragma once
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldmapCampaign.h"

/// A player who has come far enough in the tutorial and the campaign looks at the world map.
class WorldMapVisit : public CampVisit
{
protected:
    void ShowMap(int p_stage)
    {
        OpenWorldmap::DisplayWorldMap(false);
        Session::UserCurrent()->SetTutoState(TutorialState::Done);
        Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(p_stage));
        WorldmapCampaign::ForceZoom = false; // else the map would move to the next battle
        OpenWorldmap::DisplayWorldMap(true);
    }
    /// Zooms as far as possible with the wheel over the middle of the screen: in when `p_notches` is above 0, else out.
    void TurnWheel(int p_notches)
    {
        for (int i = 0; i < 4; ++i)
        {
            Input::Feed({Input::Event::Kind::Wheel, 0, glm::vec2(Graphics::Size()) * 0.5f, static_cast<float>(p_notches), {}});
            Live(0.5);
        }
    }
    SceneObject& Part(const std::string& p_path) { return *m_world->Find("Worldmap/" + p_path); }
};
