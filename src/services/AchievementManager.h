#pragma once
// Computes the player's progress towards the achievements. No service receives it yet: the reporting functions are empty.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"

#include <span>
#include <string>
#include <vector>

// Events of other folders. Only the source file includes their headers.
struct BattleEndEvent;
struct BuyHeroEvent;
struct HeroUpgradeEvent;
struct RosterUpdateEvent;

class AchievementManager
    : public Component,
      public Hears<AchievementManager, BattleEndEvent, BuyHeroEvent, HeroUpgradeEvent, CampaignCurrentUpdateEvent, RosterUpdateEvent>
{
public:
    AchievementManager();
    void Start() override;
    void HandleEvent(const BattleEndEvent& p_event);
    void HandleEvent(const BuyHeroEvent& p_event);
    void HandleEvent(const HeroUpgradeEvent& p_event);
    void HandleEvent(const CampaignCurrentUpdateEvent& p_event);
    void HandleEvent(const RosterUpdateEvent& p_event);

    /// How much of each tier is done, from 0 to 1, up to the first one that isn't reached.
    static std::vector<float> TierProgress(int p_value, std::span<const int> p_tiers);

    // --- For a future service ---
    static void UpdateAchivementProgress(float /*p_progress*/, const std::string& /*p_achievementID*/) {}
    static float GetAchievementProgress(const std::string& /*p_achievementID*/) { return 0; }
    static void ShowAchievement() {}
    static void ResetAchievements() {}
    static void CheckInitialization() {}

private:
    Routine Initialize();

    BOOST_DESCRIBE_CLASS(AchievementManager, (Component), (), (), ())
};

/// The button of the achievements. Removes its object, because there is no service. No scene, template or code uses it yet.
class AchievementButton : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(AchievementButton, (Component), (), (), ())
};
