#pragma once
// Clears the world map's clouds as the campaign goes on, and keeps the map's position and zoom until it opens again.
//
// Each time the campaign moves on to a new place, the next group of clouds clears. Awake must run before that of WorldMapPopup, which reads
// the zoom.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"

#include <glm/vec2.hpp>
#include <vector>

class CampaignStage;
class Image;

class WorldmapCampaign : public Component
{
public:
    // What the map has to show when it opens next.
    static inline bool CloudAnimation = false;  ///< opens the map in the next camp or plan, and clears the clouds over the new stage
    static inline bool CampaignUpdated = false; ///< a campaign stage was won
    static inline bool ForceZoom = true;        ///< resets the zoom and moves to the current stage, except during the tutorial

    Ref<RectTransform> m_scrollPanel; ///< the map
    Ref<SceneObject> m_slots;         ///< child i is the map's place i
    Ref<SceneObject> m_clouds;
    Ref<SceneObject> m_shadows;           ///< shadows of the clouds, in the same groups; may be absent
    float m_cloudAnimationTime = 3;       ///< seconds
    AnimationCurve m_cloudAnimationCurve; ///< opacity of the clouds during the animation
    AnimationCurve m_moveAnimationCurve;  ///< speed of the clouds during the animation, in units per 1/60 second

    void Awake() override;
    void Update() override;
    void LateUpdate() override;                           ///< saves the map's position and zoom, which can't be read once it closes
    void OnDestroy() override { CloudAnimation = false; } ///< or a map that closes early would open again in the next scene

    // Called by CallLater, shortly after the map has opened.
    void AnimateClouds();
    void AnimateZoom();

    /// Resets what is kept between two openings of the map to its state at the start of the program.
    static void Forget();

private:
    void ShowClouds(bool p_withOpened) const;
    /// Puts the clouds above or below the markers; above them while a group of clouds clears away.
    void RaiseClouds(bool p_aboveMarkers) const;
    void ScrollToCurrentStage() const;
    /// The stage's index among those with a place of their own. An additional stage has the index of the stage before it.
    static int LocatedStages(const CampaignStage& p_stage);
    /// The group of clouds or shadows that the current stage has cleared; null when there is none.
    static SceneObject* Opened(const Ref<SceneObject>& p_groups);

    static constexpr glm::vec2 kFirstPosition{380, -280};
    static constexpr float kFirstZoom = 0.85f;
    static inline glm::vec2 _worldmapLastPos = kFirstPosition;
    static inline float _worldmapLastZoom = kFirstZoom;

    float _cloudAnimationTimeCurrent = 0; ///< seconds left
    std::vector<Ref<Image>> _imagesAnimated;

    BOOST_DESCRIBE_CLASS(WorldmapCampaign, (Component),
                         (m_scrollPanel, m_slots, m_clouds, m_shadows, m_cloudAnimationTime, m_cloudAnimationCurve, m_moveAnimationCurve,
                          AnimateClouds, AnimateZoom),
                         (), ())
};
