/*
 * Fills the result screen from a BattleResult and lets the rewards count up. SetBattleResult
 * chooses the parts to show, sets the numbers to where the count begins, and fills in unlocks,
 * sentence and title. Each BattleResultObjectiveEvent then passes a larger share to UpdateRewards,
 * until the end event or an early Close shows the whole reward. _isCounting decides whether Close
 * skips the count or leaves the screen, and _isClosing lets a single notification out, whichever
 * way the screen closes.
 */
#include "battle/display/BattleResultDisplay.h"

#include "army/UnitData.h"
#include "battle/display/BattleResultSentence.h"
#include "battle/display/BattleResultTitleDisplay.h"
#include "battle/flow/BattleResult.h"
#include "battle/map/ObjectivesDisplay.h"
#include "core/event/NotificationCenter.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"
#include "services/SupportDeskManager.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/SettingsContent.h"
#include "world/CampaignStage.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <cstdio>
#include <fmt/format.h>
#include <utility>

using Quorvel::LanguageManager;

namespace
{
constexpr float kVictoryShare = 0.5f; ///< share of the capture points for a plain victory
// From this share on, the surplus over a plain victory appears as a bonus. In between, at 0.6 for
// example, the resources stay at the amount for 0.5.
constexpr float kBonusShare = 0.7f;

/// Writes the number, and lets it pulse when it has changed.
void SetNumber(const Ref<SceneObject>& p_object, const Ref<Text>& p_text, const std::string& p_number)
{
    // An unchanged number returns before the animator is reached, so repeated updates don't pulse.
    // p_object must be set, which the callers check first.
    if (!p_text || p_text->m_text == p_number)
        return;
    p_text->m_text = p_number;
    if (auto* animator = p_object->GetComponent<Animator>())
        animator->CrossFade("ScaleUp", 0);
}

void ColorBySign(const Ref<Text>& p_text, int p_value)
{
    // Zero counts as a gain here, and a value that is no longer negative loses its red again.
    constexpr Color kRed{0.85f, 0.29f, 0.23f, 1};
    if (p_text)
        p_text->m_color = p_value < 0 ? kRed : Color();
}

void ShowUnlock(const Ref<SceneObject>& p_panel, const Ref<Text>& p_text, const Ref<Image>& p_image, const std::string& p_sentence,
                const std::shared_ptr<Sprite>& p_sprite)
{
    OptionalParts::Show(p_panel, true);
    OptionalParts::Write(p_text, p_sentence);
    if (p_image)
        p_image->m_sprite = p_sprite;
}

/// Keeps a part of the reward between 0 and its final value.
int OnTheWay(int p_value, int p_end)
{
    // With a final value of 12, a computed -8 becomes 0 and 15 becomes 12. With a final value of
    // -8 the range is -8 to 0; min and max with 0 keep the bounds in the order that std::clamp
    // requires.
    return std::clamp(p_value, std::min(p_end, 0), std::max(p_end, 0));
}

Price PlainReward(const BattleReward& p_reward, float p_share)
{
    return p_reward.ComputeRewardPrice(std::min(p_share, kVictoryShare));
}

/// What is added to the reward of a plain victory.
Price BonusReward(const BattleReward& p_reward, float p_share)
{
    if (p_share < kBonusShare)
        return {};
    // If a share of 0.5 earns 100 and 0.8 earns 160, the bonus is 60. PlainReward stops at 100, so
    // both rows together give 160 again.
    Price bonus = p_reward.ComputeRewardPrice(p_share);
    bonus.SubPrice(p_reward.ComputeRewardPrice(kVictoryShare));
    return bonus;
}

/// Hides a row in which nothing will appear, so that it leaves no gap.
void ShowRow(const Ref<MultiResourcesDisplay>& p_row, const Price& p_price)
{
    if (p_row)
        p_row->Owner().SetActive(p_price.HasValue());
}

std::string BonusLabel(const BattleResult& p_result)
{
    const int secured = p_result.m_controlPointsSecured, total = p_result.m_controlPointsTotal;
    // The label follows the final counts, not the running share: 4 of 5 points gives the "most"
    // text with both numbers.
    if (secured == total)
        return LanguageManager::GetStringForKey("battleresult.row.all");
    return LanguageManager::GetStringForKey("battleresult.row.most", {{"[1]", std::to_string(secured)}, {"[2]", std::to_string(total)}});
}
} // namespace

void BattleResultDisplay::Awake()
{
    // Subscribed in Awake, ahead of the event that Start publishes, so that the count finds its
    // listener.
    NotificationSystem::Subscribe(this);
}

void BattleResultDisplay::Start()
{
    NotificationSystem::Publish(BattleResultDisplayEvent());
}

void BattleResultDisplay::HandleEvent(const BattleResultObjectiveEvent& p_event)
{
    // Without a result or its reward there is nothing to count. The end event needs no such check,
    // because ShowWholeReward tests _result itself.
    if (!_result || !_result->m_reward)
        return;
    // The index counts from 0: with 5 capture points, index 2 gives 3 / 5 = 0.6, and index 3 gives
    // 0.8, which also schedules the message. The casts keep the fraction that an integer division
    // would drop.
    const float share = static_cast<float>(p_event.m_index + 1) / static_cast<float>(_result->m_controlPointsTotal);
    UpdateRewards(std::min(share, _result->CountedShare()));
    if (share >= kBonusShare)
        CallLater("DisplayMessage", 1);
}

void BattleResultDisplay::HandleEvent(const BattleResultObjectiveEndEvent&)
{
    ShowWholeReward();
}

void BattleResultDisplay::HandleEvent(const BackButtonEvent& p_event)
{
    // Under another popup the result screen is inactive, and leaves the key to that popup.
    if (Owner().IsActive() && p_event.Take())
        Close();
}

void BattleResultDisplay::SetBattleResult(const std::shared_ptr<BattleResult>& p_result)
{
    // Stored first, because the Update methods below read _result. It must not be null.
    _result = p_result;
    OptionalParts::Show(m_watchAgain, Session::State() == UserState::WatchingReplay);
    if (m_bonusResourcesDisplay)
        m_bonusResourcesDisplay->SetPrefixString("+");
    OptionalParts::Show(m_close, false);
    const BattleReward reward = _result->m_reward.value_or(BattleReward());
    const float share = _result->CountedShare();
    // The rows are chosen by the final share although the amounts start empty, so a row that fills
    // up later has its place from the beginning.
    ShowRow(m_resourcesDisplay, PlainReward(reward, share));
    ShowRow(m_bonusResourcesDisplay, BonusReward(reward, share));
    OptionalParts::Write(m_resourcesLabel,
                         LanguageManager::GetStringForKey(_result->PlayerWin() ? "battleresult.row.victory" : "battleresult.row.defeat"));
    OptionalParts::Write(m_bonusLabel, BonusLabel(*_result));
    const bool isLearning = !Session::UserCurrent()->IsTutorialDone();
    // League points and trophies can be negative, so anything but 0 shows them, while mission
    // points need a positive value. Lessons hide mission points and trophies, but not league
    // points.
    OptionalParts::Show(m_league, _result->m_reward && _result->m_rewardLeaguePoint + _result->m_activeUserLeaguePoints != 0);
    OptionalParts::Show(m_dailyMissionPoints, _result->m_rewardMissionPoint > 0 && _result->m_enableMissionPoint && !isLearning);
    OptionalParts::Show(m_trophiesPoints, _result->m_reward && _result->m_rewardTrophiesPoint != 0 && !isLearning);
    UpdateRewards(0);
    UpdateFullStorages();
    // Has to run before ShowClose, because HasGains looks at which unlock panels are active.
    UpdateUnlocks();
    UpdateInfo();
    UpdateTitle();
    // A battle with a single capture point is not perfect: 1 of 1 brings no confetti, while 3 of 3
    // does if the player has won.
    const bool isPerfect = _result->m_controlPointsTotal > 1 && _result->m_controlPointsSecured == _result->m_controlPointsTotal;
    OptionalParts::Show(m_confettis, isPerfect && _result->PlayerWin());
    constexpr float kFirstLook = 1; ///< seconds
    if (!isLearning)                // the lessons wait for the whole reward
        CallLater("ShowClose", kFirstLook);
}

bool BattleResultDisplay::HasGains() const
{
    const auto isShown = [](const Ref<SceneObject>& p_part) { return p_part && p_part->IsActiveSelf(); };
    // Only positive amounts count. A defeat that costs trophies and brings nothing else returns
    // false, although the loss is displayed.
    const bool earns = _result->m_rewardPrice.HasValue() || _result->m_rewardLeaguePoint + _result->m_activeUserLeaguePoints > 0 ||
                       _result->m_rewardMissionPoint > 0 || _result->m_rewardTrophiesPoint > 0;
    return (_result->m_reward && earns) || isShown(m_unlock) || isShown(m_unlockHero);
}

void BattleResultDisplay::UpdateInfo()
{
    if (!m_info)
        return;
    // In the replay state without a current replay, BattleResultSentence would choose the wording
    // of a live battle, so the sentence is hidden instead.
    const bool isKnown = Session::State() != UserState::WatchingReplay || Session::ReplayCurrent();
    m_info->Owner().SetActive(isKnown);
    if (isKnown)
        m_info->m_text = BattleResultSentence(*_result);
}

void BattleResultDisplay::UpdateTitle()
{
    const bool isActive = Session::State() == UserState::PlayingActive;
    const BattleType type = _result->m_battleType;
    const bool isScripted = type == BattleType::RaidPVE || type == BattleType::Campaign || type == BattleType::ConquestPVE;
    // For battle types without a human opponent a defeat shows the skull. Otherwise the names tell
    // who attacked: if the player attacked and lost, the passive opponent has won. Watching a
    // replay counts as not active.
    const auto& lost = isScripted ? m_backgroundSkullWin : isActive ? m_backgroundPassiveOpponentWin : m_backgroundActiveOpponentWin;
    const auto& won = isActive ? m_backgroundActivePlayerWin : m_backgroundPassivePlayerWin;
    const auto& background = _result->PlayerWin() ? won : lost;
    if (!m_banner || !background)
        return;
    // Each call instantiates another background under the banner, so a screen should get its
    // result once. The title is looked up in the new background, not in the whole screen.
    if (auto* title = Instantiate(*background, &m_banner->Owner()).GetComponentInChildren<BattleResultTitleDisplay>())
        title->SetBattleResult(*_result);
}

void BattleResultDisplay::UpdateUnlocks()
{
    OptionalParts::Show(m_unlock, false);
    OptionalParts::Show(m_unlockHero, false);
    const auto show = [this](const std::string& p_sentence, const std::shared_ptr<Sprite>& p_sprite)
    { ShowUnlock(m_unlock, m_unlockText, m_unlockImage, p_sentence, p_sprite); };
    const GlobalData& data = GlobalDataManager::Data();
    // These unlocks share one panel, so the first match wins and later ones are not shown. A
    // building called "Forge" would take the text "battleresult.unlock.forge" but the sprite
    // "unlock.building.Forge": only the text key is in lower case.
    if (const auto& unit = _result->m_unlockUnit)
        show(LanguageManager::GetStringForKey("battleresult.unlockunit", {{"[UNIT]", unit->LocalizedNamePlural()}}), unit->ImageFull());
    else if (_result->m_unlockTurtle)
        show(LanguageManager::GetStringForKey("battleresult.unlockturtle"), data.m_turtleIcon);
    else if (_result->m_unlockHeroShop)
        show(LanguageManager::GetStringForKey("battleresult.unlockheroshop"), data.m_heroShopIcon);
    else if (const std::string& building = _result->m_unlockBuilding; !building.empty())
        show(LanguageManager::GetStringForKey("battleresult.unlock." + boost::algorithm::to_lower_copy(building)),
             SpriteCollection::Get("unlock.building." + building));
    // The hero has a panel of its own and can appear beside another unlock.
    if (const auto& hero = _result->m_unlockHero)
        ShowUnlock(m_unlockHero, m_unlockHeroText, m_unlockHeroImage,
                   LanguageManager::GetStringForKey("battleresult.unlockhero", {{"[UNIT]", hero->LocalizedName()}}), hero->m_iconHead);
}

void BattleResultDisplay::UpdateFullStorages()
{
    const std::string text = Money::FullText(_result->m_fullStorages);
    OptionalParts::Write(m_fullStorages, text);
    if (m_fullStorages)
        m_fullStorages->Owner().SetActive(!text.empty());
}

void BattleResultDisplay::UpdateRewards(float p_share)
{
    const BattleReward reward = _result->m_reward.value_or(BattleReward());
    // Share 0 gets an empty price instead of a computed one, so the row begins without amounts and
    // its label stays hidden.
    UpdatePrice(p_share > 0 ? PlainReward(reward, p_share) : Price(), false);
    UpdatePrice(BonusReward(reward, p_share), true);
    // Added to both the running and the final value, so that they meet at the end: with 5 of these
    // points and 20 from the reward, the number moves between 0 and 25.
    const int leaguePoints = _result->m_activeUserLeaguePoints;
    UpdateLeaguePoint(OnTheWay(reward.ComputeRewardLeaguePoint(p_share) + leaguePoints, _result->m_rewardLeaguePoint + leaguePoints));
    UpdateMissionPoint(OnTheWay(reward.ComputeRewardMissionPoint(p_share), _result->m_rewardMissionPoint), p_share >= kBonusShare);
    UpdateTrophiesPoint(OnTheWay(reward.ComputeRewardTrophiesPoint(p_share), _result->m_rewardTrophiesPoint));
}

void BattleResultDisplay::UpdatePrice(const Price& p_price, bool p_isBonus)
{
    const Ref<MultiResourcesDisplay>& display = p_isBonus ? m_bonusResourcesDisplay : m_resourcesDisplay;
    if (!display)
        return;
    // Compares the new amounts with the price still on display, so this has to come before
    // SetPrice. Only plates whose amount changes will bounce.
    for (const Money& money : p_price.m_values)
        for (const Ref<PriceContainer>& plate : display->m_priceContainers)
            if (money.m_value != display->m_price.Value(money.m_currency) && plate && plate->m_money &&
                plate->m_money->m_currency == money.m_currency)
                plate->Bounce();
    display->SetPrice(p_price, false, false, p_isBonus);
    if (const Ref<Text>& label = p_isBonus ? m_bonusLabel : m_resourcesLabel)
        label->Owner().SetActive(p_price.HasValue()); // the label appears with the first amount
}

void BattleResultDisplay::UpdateLeaguePoint(int p_points)
{
    if (!m_league)
        return;
    SetNumber(m_league, m_leagueValue, Quorvel::Utils::GroupNumberSeparated(p_points));
    ColorBySign(m_leagueValue, p_points);
}

void BattleResultDisplay::UpdateMissionPoint(int p_points, bool p_isBonus)
{
    if (!m_dailyMissionPoints)
        return;
    // The two numbers add up to p_points: with 16 points, 10 of them for a plain victory, the
    // texts are "+10" and "6". Without the second text, victory stays 0 and the main number holds
    // them all.
    const int victory =
        p_isBonus && m_dailyMissionPointsValueBonus && _result->m_reward ? _result->m_reward->ComputeRewardMissionPoint(kVictoryShare) : 0;
    if (victory > 0)
        m_dailyMissionPointsValueBonus->m_text = "+" + Quorvel::Utils::GroupNumberSeparated(victory);
    SetNumber(m_dailyMissionPoints, m_dailyMissionPointsValue, Quorvel::Utils::GroupNumberSeparated(p_points - victory));
}

void BattleResultDisplay::UpdateTrophiesPoint(int p_points)
{
    if (!m_trophiesPoints)
        return;
    SetNumber(m_trophiesPoints, m_trophiesPointsValue, Quorvel::Utils::GroupNumberSeparated(p_points));
    ColorBySign(m_trophiesPointsValue, p_points);
}

void BattleResultDisplay::ShowWholeReward()
{
    constexpr float kCountTime = 0.5f; ///< seconds for the last numbers
    if (_result)
        UpdateRewards(_result->CountedShare()); // also a defeat without any point costs trophies
    // Covers results below kBonusShare, for which no icon has scheduled the message.
    DisplayMessage();
    CallLater("EndCounting", kCountTime);
}

void BattleResultDisplay::EndCounting()
{
    // Cleared before ShowClose, whose && then skips HasGains. This also keeps a screen without a
    // result from reading it.
    _isCounting = false;
    ShowClose();
}

void BattleResultDisplay::DisplayMessage()
{
    // The delayed call and ShowWholeReward can both get here; the exchange lets only the first one
    // set the trigger.
    if (m_animator && !std::exchange(_textAnimation, true))
        m_animator->SetTrigger("TriggerMessage");
}

void BattleResultDisplay::OnPopupClose()
{
    // Sends "Exit" when the popup is closed by something other than GoOn, which sets the flag
    // before it closes the screen.
    if (!std::exchange(_isClosing, true))
        Quorvel::NotificationCenter::Notify(this, "Exit");
}

void BattleResultDisplay::ShowClose()
{
    OptionalParts::Show(m_close, true);
    // Without gains there is no count to wait for, so the next press closes the screen. With gains
    // the flag stays set, and that press shows the whole reward first.
    _isCounting = _isCounting && HasGains();
}

void BattleResultDisplay::Close()
{
    if (!_isCounting)
        return GoOn("Exit");
    // Turns the remaining icons at once. A skipped count publishes no end event, so the reward has
    // to be completed from here.
    if (auto* const points = Owner().GetComponentInChildren<ObjectivesDisplay>())
        points->TurnAll();
    ShowWholeReward();
}

void BattleResultDisplay::WatchAgain()
{
    GoOn("WatchAgain");
}

void BattleResultDisplay::GoOn(std::string_view p_notification)
{
    // Set before ClosePopup, because OnPopupClose checks the same flag and would otherwise send
    // "Exit" too, even after WatchAgain.
    if (std::exchange(_isClosing, true))
        return;
    AskForReview();
    PopupSystem::ClosePopup(Owner());
    Destroy(&Owner()); // ClosePopup ignores a screen that isn't in its stack
    Quorvel::NotificationCenter::Notify(this, p_notification);
}

void BattleResultDisplay::AskForReview() const
{
    // After a victory the current stage is already the next one.
    const auto& stage = Session::CampaignCurrent();
    // The current stage has to lie beyond the minimum: with a minimum of 5, stage 5 doesn't ask
    // and stage 6 may.
    if (!_result || _result->m_battleType != BattleType::Campaign || !_result->PlayerWin() || !stage ||
        stage->m_ordering <= SettingsContent::AskReviewMinStage() ||
        !SupportDeskManager::MayAskForReview(SettingsContent::AskReviewDelay()))
        return;
    // The chance is a fraction and the roll a percentage: a chance of 0.25 is compared as 25.
    if (static_cast<float>(Random::Range(0, 100)) <= SettingsContent::AskReviewChance() * 100)
        SupportDeskManager::AskForReview();
}
