/*
 * Restores the world map as it was last seen, or moves it to the current stage, clearing a group
 * of clouds on the way. Awake places the clouds and schedules at most one of AnimateClouds and
 * AnimateZoom. AnimateClouds collects the images to move and starts a timer, which Update runs
 * down until it hides the group and puts the clouds back below the markers. LateUpdate copies
 * position and zoom to static fields every frame, and the next Awake reads them there.
 */
#include "world/map/WorldmapCampaign.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "engine/object/Clock.h"
#include "engine/ui/Image.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/map/WorldMapPopup.h"

#include <glm/geometric.hpp>

namespace
{
constexpr float kCloudDelay = 1, kZoomDelay = 0.5f; ///< seconds
constexpr float kStepsInSecond = 60;

void SetZoom(const RectTransform& p_map, float p_zoom)
{
    p_map.Owner().SetLocalScale(glm::vec3(p_zoom));
}
} // namespace

// Additional stages take up an ordering number but no cloud group, so their count is subtracted:
// ordering 5 with offset 1 gives 4.
int WorldmapCampaign::LocatedStages(const CampaignStage& p_stage)
{
    return p_stage.m_ordering - p_stage.m_additionalCampaignOffset;
}

SceneObject* WorldmapCampaign::Opened(const Ref<SceneObject>& p_groups)
{
    const auto& stage = Session::CampaignCurrent();
    // Group indices start at 0, hence the 1: a stage with LocatedStages 4 has cleared group 3.
    // Without a stage, -1 fails the range check below.
    const int index = stage ? LocatedStages(*stage) - 1 : -1;
    return p_groups && index >= 0 && index < static_cast<int>(p_groups->ChildCount()) ? &p_groups->ChildAt(static_cast<std::size_t>(index))
                                                                                      : nullptr;
}

void WorldmapCampaign::Awake()
{
    ShowClouds(CloudAnimation);
    RaiseClouds(CloudAnimation);
    if (!m_scrollPanel)
        return;
    // Lessons move the map themselves.
    const bool isForced = ForceZoom && Session::UserCurrent()->IsTutorialDone();
    // A pending animation starts from the first zoom, not the saved one. During the tutorial
    // ForceZoom stays set, so it still takes effect on a later opening.
    SetZoom(*m_scrollPanel, CloudAnimation || isForced ? kFirstZoom : _worldmapLastZoom);
    if (CloudAnimation)
        CallLater("AnimateClouds", kCloudDelay);
    else if (isForced)
        CallLater("AnimateZoom", kZoomDelay);
    // Zero counts as no saved position and leaves the panel where the scene put it.
    if (_worldmapLastPos != glm::vec2(0))
        m_scrollPanel->SetAnchoredPosition(_worldmapLastPos);
}

void WorldmapCampaign::LateUpdate()
{
    if (!m_scrollPanel)
        return;
    _worldmapLastPos = m_scrollPanel->AnchoredPosition();
    _worldmapLastZoom = m_scrollPanel->Owner().LocalScale().x;
}

void WorldmapCampaign::Forget()
{
    CloudAnimation = CampaignUpdated = false;
    ForceZoom = true;
    _worldmapLastPos = kFirstPosition;
    _worldmapLastZoom = kFirstZoom;
}

void WorldmapCampaign::ShowClouds(bool p_withOpened) const
{
    const auto& stage = Session::CampaignCurrent();
    // Groups from this index on stay visible. With LocatedStages 4 that is group 4, or group 3
    // while the opened group must still be seen to clear. An additional stage opens no group, so
    // nothing is added for it.
    const int first = stage ? LocatedStages(*stage) - (p_withOpened && !stage->m_isAdditionalCampaign ? 1 : 0) : 0;
    for (const auto& groups : {m_clouds, m_shadows})
        for (std::size_t i = 0; groups && i < groups->ChildCount(); ++i)
            groups->ChildAt(i).SetActive(stage && static_cast<int>(i) >= first);
}

void WorldmapCampaign::RaiseClouds(bool p_aboveMarkers) const
{
    // Moves the clouds only when the order is wrong; taking the markers' index while it is right
    // would put them on the other side.
    if (m_clouds && m_slots && (m_clouds->SiblingIndex() > m_slots->SiblingIndex()) != p_aboveMarkers)
        m_clouds->SetSiblingIndex(m_slots->SiblingIndex());
}

void WorldmapCampaign::ScrollToCurrentStage() const
{
    const auto& stage = Session::CampaignCurrent();
    const int slot = stage ? stage->m_locationIndex : -1;
    // The map moves against the slot: a slot at (300, -120) gives the target (-300, 120).
    if (m_slots && slot >= 0 && slot < static_cast<int>(m_slots->ChildCount()))
        WorldMapPopup::AnimatePosition(-m_slots->ChildAt(static_cast<std::size_t>(slot)).GetComponent<RectTransform>()->AnchoredPosition());
}

void WorldmapCampaign::AnimateZoom()
{
    ForceZoom = false;
    ScrollToCurrentStage();
}

void WorldmapCampaign::AnimateClouds()
{
    CloudAnimation = ForceZoom = false;
    const auto& stage = Session::CampaignCurrent();
    // An additional stage has the index of the stage before it, whose clouds are already gone, so
    // only the drawing order changes.
    if (stage && stage->m_isAdditionalCampaign)
        return RaiseClouds(false);
    _cloudAnimationTimeCurrent = m_cloudAnimationTime;
    _imagesAnimated.clear();
    ScrollToCurrentStage();
    for (const auto& groups : {m_shadows, m_clouds})
        if (const SceneObject* const group = Opened(groups))
            for (const auto& image : group->GetComponentsInChildren<Image>())
                _imagesAnimated.emplace_back(image);
    AudioGlobalEmitter::PostEvent("Action_CloudMap");
}

void WorldmapCampaign::Update()
{
    if (_cloudAnimationTimeCurrent <= 0)
        return;
    const float seconds = Clock::Current().DeltaTime();
    _cloudAnimationTimeCurrent -= seconds;
    // Runs from 0 to 1: with 3 seconds in total and 1.5 left, it is 0.5. The last frame can go
    // slightly past 1.
    const float progress = 1 - _cloudAnimationTimeCurrent / m_cloudAnimationTime;
    // Makes the distance independent of the frame rate: a curve value of 2 in a frame of 1/30
    // second moves a cloud by 4 units.
    const float step = m_moveAnimationCurve.Evaluate(progress) * seconds * kStepsInSecond;
    const glm::vec3 home = m_slots && m_slots->ChildCount() > 0 ? m_slots->ChildAt(0).Position() : glm::vec3(0);
    for (const Ref<Image>& image : _imagesAnimated)
        if (image)
        {
            SceneObject& cloud = image->Owner();
            image->m_color.a = m_cloudAnimationCurve.Evaluate(progress);
            // Clouds drift away from the map's first place. One exactly on it has no direction,
            // and normalizing a zero vector would give invalid numbers.
            if (const glm::vec3 away = cloud.Position() - home; glm::length(away) > 0)
                cloud.SetLocalPosition(cloud.LocalPosition() + glm::normalize(away) * step);
        }
    if (_cloudAnimationTimeCurrent > 0)
        return;
    for (const auto& groups : {m_shadows, m_clouds})
        if (SceneObject* const group = Opened(groups))
            group->SetActive(false);
    RaiseClouds(false);
}
