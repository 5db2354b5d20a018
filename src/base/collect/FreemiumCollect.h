#pragma once
// Shows collected currency as coins that fly to the currency's bar, which adds the amount when they land. There is one for each currency,
// on a canvas that covers the screen.
//
// The bank has the money before the coins fly. So bars show ShownBalance, which leaves out coins that are still flying. Meanwhile
// BankAccount::Set publishes no BankUpdateEvent for their currency: the event follows when they land.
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
    float m_time = 0.8f; ///< seconds of the flight
    AnimationCurve m_animationCurve{Ease::InQuad};
    std::shared_ptr<SceneObject> m_coinTemplate;  ///< carries a MoveToTarget
    std::shared_ptr<SceneObject> m_labelTemplate; ///< shows the amount where the coins start; optional
    Ref<RectTransform> m_freemium;                ///< where the coins land: the currency's icon
    Ref<SceneObject> m_glowSlot;
    std::shared_ptr<SceneObject> m_glowTemplate; ///< shown in m_glowSlot when coins land; optional
    CurrencyType m_currency = CurrencyType::Freemium1;
    std::string m_soundName = "UI_Gold";

    /// The currencies whose coins are flying, with the amount that hasn't landed yet.
    static std::map<CurrencyType, int>& CurrencyAnimated();
    /// The current player's balance without the coins that are flying.
    static int ShownBalance(CurrencyType p_currency);

    void Start() override { NotificationSystem::Subscribe(this); }
    void OnDisable() override;
    void HandleEvent(const MineHarvestEvent& p_event);
    void HandleEvent(const FakeCollectEvent& p_event);
    void HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent& p_event);
    void HandleEvent(const LeagueResultCollectEvent& p_event);
    void HandleEvent(const WorldRankingResultCollectEvent& p_event);
    void HandleEvent(const Quorvel::InAppBuyEvent& p_event); ///< also adds the purchase to the bank

private:
    /// p_pos: where the coins start on the screen.
    Routine StartCollect(glm::vec3 p_pos, int p_amount);
    void ShowAmount(const glm::vec3& p_pos, int p_amount);
    void ThrowCoins(const glm::vec3& p_pos, int p_amount);
    Routine TriggerGlowAnim(int p_amount);
    void TellBalance() const;

    BOOST_DESCRIBE_CLASS(FreemiumCollect, (Component),
                         (m_time, m_animationCurve, m_coinTemplate, m_labelTemplate, m_freemium, m_glowSlot, m_glowTemplate, m_currency,
                          m_soundName),
                         (), ())
};
