#pragma once
// What the player collects flies as coins to the bar of its currency, which counts it only when they land. One stands for
// each currency, on a canvas over the screen, where its coins fly.
//
// While they are in the air, the bank doesn't tell of its new balance: its BankUpdateEvent comes when they land.
#include "core/event/NotificationSystem.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"
#include "events/LeagueEvents.h"
#include "events/StoreEvents.h"
#include "events/TutorialEvents.h"
#include "world/mission/MissionEvents.h"

#include <map>

class RectTransform;

class FreemiumCollect
    : public Component,
      public Hears<FreemiumCollect, MineHarvestEvent, FakeCollectEvent, ZerkavonsDailyMission::DailyMissionRewardCollectEvent,
                   LeagueResultCollectEvent, WorldRankingResultCollectEvent, Quorvel::InAppBuyEvent>
{
public:
    float m_time = 0.8f; ///< seconds from the start to the bar
    AnimationCurve m_animationCurve{Ease::InQuad};
    std::shared_ptr<SceneObject> m_coinTemplate;  ///< carries a MoveToTarget
    std::shared_ptr<SceneObject> m_labelTemplate; ///< shows the amount where it starts; may be none
    Ref<RectTransform> m_freemium;                ///< where they land: the currency's icon
    Ref<SceneObject> m_glowSlot;
    std::shared_ptr<SceneObject> m_glowTemplate; ///< at the slot, when they land; may be none
    CurrencyType m_currency = CurrencyType::Freemium1;
    std::string m_soundName = "UI_Gold";

    /// The currencies with coins in the air, and how many flights.
    static std::map<CurrencyType, int>& CurrencyAnimated();

    void Start() override { NotificationSystem::Subscribe(this); }
    void OnDisable() override;
    void HandleEvent(const MineHarvestEvent& p_event);
    void HandleEvent(const FakeCollectEvent& p_event);
    void HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent& p_event);
    void HandleEvent(const LeagueResultCollectEvent& p_event);
    void HandleEvent(const WorldRankingResultCollectEvent& p_event);
    void HandleEvent(const Quorvel::InAppBuyEvent& p_event);

private:
    /// From a point of the screen.
    Routine StartCollect(glm::vec3 p_pos, int p_amount);
    void ShowAmount(const glm::vec3& p_pos, int p_amount);
    void ThrowCoins(const glm::vec3& p_pos, int p_amount);
    Routine TriggerGlowAnim();
    void TellBalance() const;

    BOOST_DESCRIBE_CLASS(FreemiumCollect, (Component),
                         (m_time, m_animationCurve, m_coinTemplate, m_labelTemplate, m_freemium, m_glowSlot, m_glowTemplate, m_currency,
                          m_soundName),
                         (), ())
};
