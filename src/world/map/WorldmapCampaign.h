#pragma once
// The world map's clouds, which part as the campaign goes on, and its place and zoom from one opening to the next.
//
// A group of clouds for each stage of the campaign that has a place on the map: group i hides what opens with the stage
// after it. This component wakes before WorldMapPopup, which reads the zoom.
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
    static inline bool CloudAnimation = false;  ///< the clouds over the new stage clear
    static inline bool CampaignUpdated = false; ///< a stage was won
    static inline bool ForceZoom = true;        ///< the current stage comes into view: after a start or a campaign battle

    Ref<RectTransform> m_scrollPanel; ///< the map
    Ref<SceneObject> m_slots;         ///< child i is the map's place i
    Ref<SceneObject> m_clouds;
    Ref<SceneObject> m_shadows;           ///< of the clouds, one for each; may be absent
    float m_cloudAnimationTime = 3;       ///< seconds
    AnimationCurve m_cloudAnimationCurve; ///< the clouds' opacity over the progress
    AnimationCurve m_moveAnimationCurve;  ///< units that they move in a sixtieth of a second, over the progress

    void Awake() override;
    void Update() override;
    void LateUpdate() override; ///< remembers the map's place: at the end its parts are gone

    // Called some time after the map was opened.
    void AnimateClouds();
    void AnimateZoom();

    /// As at the start of the program.
    static void Forget();

private:
    void ShowClouds(bool p_withOpened) const;
    /// While they part, the clouds cover the markers; at other times only the land.
    void RaiseClouds(bool p_aboveMarkers) const;
    void ScrollToCurrentStage() const;
    /// How many stages with a place on the map the player has behind him.
    static int LocatedStages(const CampaignStage& p_stage);
    /// What the current stage has uncovered, of the clouds or of the shadows; null when there is none.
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
