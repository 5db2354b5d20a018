#include "battle/display/BattleResultDisplay.h"

#include "army/UnitData.h"
#include "battle/display/BattleResultSentence.h"
#include "battle/display/BattleResultTitleDisplay.h"
#include "battle/flow/BattleResult.h"
#include "core/event/NotificationCenter.h"
#include "core/event/SendNotification.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "economy/PriceContainer.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/platform/PlayerPrefs.h"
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
constexpr float kVictoryShare = 0.5f; ///< of the capture points: a plain victory
constexpr float kBonusShare = 0.7f;

/// The number jumps when it changes.
void SetNumber(const Ref<SceneObject>& p_object, const Ref<Text>& p_text, const std::string& p_number)
{
    if (!p_text || p_text->m_text == p_number)
        return;
    p_text->m_text = p_number;
    if (auto* animator = p_object->GetComponent<Animator>())
        animator->CrossFade("ScaleUp", 0);
}

void ColorBySign(const Ref<Text>& p_text, int p_value)
{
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

/// How many of the secured capture points count for the plain rewards; those beyond them bring the bonus.
int PlainPoints(const BattleResult& p_result)
{
    int points = p_result.m_controlPointsSecured;
    while (points > 0 && static_cast<float>(points) / static_cast<float>(p_result.m_controlPointsTotal) >= kBonusShare)
        --points;
    return points;
}

/// A row in which nothing will appear leaves no gap.
void ShowRow(const Ref<MultiResourcesDisplay>& p_row, bool p_isEarned)
{
    if (p_row)
        p_row->Owner().SetActive(p_isEarned);
}

/// Only a time of day is kept. Text that is none counts as a prompt long ago.
int SecondsSinceReview(int p_never)
{
    int hours = 0, minutes = 0, seconds = 0;
    const std::string last = PlayerPrefs::GetString("LastAskForReview");
    if (std::sscanf(last.c_str(), "%2d:%2d:%2d", &hours, &minutes, &seconds) != 3)
        return p_never;
    return Quorvel::Utils::Timestamp(false) % Quorvel::Utils::DAY - (hours * 3600 + minutes * 60 + seconds);
}
} // namespace

void BattleResultDisplay::Awake()
{
    NotificationSystem::Subscribe(this);
}

void BattleResultDisplay::Start()
{
    NotificationSystem::Publish(BattleResultDisplayEvent());
}

void BattleResultDisplay::HandleEvent(const BattleResultObjectiveEvent& p_event)
{
    if (!_result || !_result->m_reward)
        return;
    const float share = static_cast<float>(p_event.m_index + 1) / static_cast<float>(_result->m_controlPointsTotal);
    UpdateRewards(share);
    if (share >= kBonusShare)
        CallLater("DisplayMessage", 1);
}

void BattleResultDisplay::HandleEvent(const BattleResultObjectiveEndEvent&)
{
    DisplayMessage();
}

void BattleResultDisplay::HandleEvent(const BackButtonEvent&)
{
    _isClosing = true;
    if (auto* notification = Owner().GetComponentInChildren<SendNotification>())
        notification->Send();
    Close();
}

void BattleResultDisplay::SetBattleResult(const std::shared_ptr<BattleResult>& p_result)
{
    _result = p_result;
    OptionalParts::Show(m_watchAgain, Session::State() == UserState::WatchingReplay);
    if (m_bonusResourcesDisplay)
        m_bonusResourcesDisplay->SetPrefixString("+");
    OptionalParts::Show(m_league, _result->m_reward && _result->m_rewardLeaguePoint + _result->m_activeUserLeaguePoints != 0);
    OptionalParts::Show(m_trophiesPoints, _result->m_reward && _result->m_rewardTrophiesPoint != 0);
    const int plain = PlainPoints(*_result);
    ShowRow(m_resourcesDisplay, plain > 0 && _result->m_rewardPrice.HasValue());
    ShowRow(m_bonusResourcesDisplay, plain < _result->m_controlPointsSecured && _result->m_rewardPrice.HasValue());
    UpdateRewards(0);
    UpdateUnlocks();
    UpdateInfo();
    UpdateTitle();
    const bool isPerfect = _result->m_controlPointsTotal > 1 && _result->m_controlPointsSecured == _result->m_controlPointsTotal;
    OptionalParts::Show(m_confettis, isPerfect && _result->PlayerWin());
}

void BattleResultDisplay::UpdateInfo()
{
    if (!m_info)
        return;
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
    const auto& lost = isScripted ? m_backgroundSkullWin : isActive ? m_backgroundPassiveOpponentWin : m_backgroundActiveOpponentWin;
    const auto& won = isActive ? m_backgroundActivePlayerWin : m_backgroundPassivePlayerWin;
    const auto& background = _result->PlayerWin() ? won : lost;
    if (!m_banner || !background)
        return;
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
    if (const auto& unit = _result->m_unlockUnit)
        show(LanguageManager::GetStringForKey("battleresult.unlockunit", {{"[UNIT]", unit->LocalizedNamePlural()}}), unit->ImageFull());
    else if (_result->m_unlockTurtle)
        show(LanguageManager::GetStringForKey("battleresult.unlockturtle"), data.m_turtleIcon);
    else if (_result->m_unlockHeroShop)
        show(LanguageManager::GetStringForKey("battleresult.unlockheroshop"), data.m_heroShopIcon);
    else if (const std::string& building = _result->m_unlockBuilding; !building.empty())
        show(LanguageManager::GetStringForKey("battleresult.unlock." + boost::algorithm::to_lower_copy(building)),
             SpriteCollection::Get("unlock.building." + building));
    if (const auto& hero = _result->m_unlockHero)
        ShowUnlock(m_unlockHero, m_unlockHeroText, m_unlockHeroImage,
                   LanguageManager::GetStringForKey("battleresult.unlockhero", {{"[UNIT]", hero->LocalizedName()}}), hero->m_iconHead);
}

void BattleResultDisplay::UpdateRewards(float p_share)
{
    const BattleReward reward = _result->m_reward.value_or(BattleReward());
    const bool isBonus = p_share >= kBonusShare;
    Price price = p_share > 0 ? reward.ComputeRewardPrice(p_share) : Price();
    if (isBonus)
        price.SubPrice(reward.ComputeRewardPrice(kVictoryShare));
    UpdatePrice(price, isBonus);
    UpdateLeaguePoint(reward.ComputeRewardLeaguePoint(p_share) + _result->m_activeUserLeaguePoints);
    UpdateMissionPoint(reward.ComputeRewardMissionPoint(p_share), isBonus);
    UpdateTrophiesPoint(reward.ComputeRewardTrophiesPoint(p_share));
}

void BattleResultDisplay::UpdatePrice(const Price& p_price, bool p_isBonus)
{
    const Ref<MultiResourcesDisplay>& display = p_isBonus ? m_bonusResourcesDisplay : m_resourcesDisplay;
    if (!display)
        return;
    for (const Money& money : p_price.m_values)
        for (const Ref<PriceContainer>& plate : display->m_priceContainers)
            if (money.m_value != display->m_price.Value(money.m_currency) && plate && plate->m_money &&
                plate->m_money->m_currency == money.m_currency)
                plate->Bounce();
    display->SetPrice(p_price, false, false, p_isBonus);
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
    const bool counts = p_points > 0 && _result->m_enableMissionPoint && Session::UserCurrent()->IsTutorialDone();
    m_dailyMissionPoints->SetActive(counts);
    if (!counts)
        return;
    const int victory = p_isBonus && m_dailyMissionPointsValueBonus ? _result->m_reward->ComputeRewardMissionPoint(kVictoryShare) : 0;
    if (p_isBonus && m_dailyMissionPointsValueBonus)
        m_dailyMissionPointsValueBonus->m_text = "+" + std::to_string(victory);
    SetNumber(m_dailyMissionPoints, m_dailyMissionPointsValue, std::to_string(p_points - victory));
}

void BattleResultDisplay::UpdateTrophiesPoint(int p_points)
{
    if (!m_trophiesPoints)
        return;
    const bool counts = p_points != 0 && Session::UserCurrent()->IsTutorialDone();
    m_trophiesPoints->SetActive(counts);
    if (!counts)
        return;
    SetNumber(m_trophiesPoints, m_trophiesPointsValue, std::to_string(p_points));
    ColorBySign(m_trophiesPointsValue, p_points);
}

void BattleResultDisplay::DisplayMessage()
{
    if (m_animator && !std::exchange(_textAnimation, true))
        m_animator->SetTrigger("TriggerMessage");
}

void BattleResultDisplay::OnPopupClose()
{
    if (!std::exchange(_isClosing, true))
        Quorvel::NotificationCenter::Notify(this, "Exit");
}

void BattleResultDisplay::Close()
{
    _isClosing = true;
    AskForReview();
    PopupSystem::ClosePopup(Owner());
    Destroy(&Owner()); // also when it was closed already
}

void BattleResultDisplay::AskForReview() const
{
    // After a victory the current stage is the next one already.
    const auto& stage = Session::CampaignCurrent();
    if (!_result || _result->m_battleType != BattleType::Campaign || !_result->PlayerWin() || !stage ||
        stage->m_ordering <= SettingsContent::AskReviewMinStage() || PlayerPrefs::HasKey("Application_rated"))
        return;
    const int delay = SettingsContent::AskReviewDelay();
    if (static_cast<float>(Random::Range(0, 100)) > SettingsContent::AskReviewChance() * 100 || SecondsSinceReview(delay + 1) < delay)
        return;
    SupportDeskManager::AskForReview();
    const int now = Quorvel::Utils::Timestamp(false) % Quorvel::Utils::DAY;
    PlayerPrefs::SetString("LastAskForReview", fmt::format("{:02}:{:02}:{:02}", now / 3600, now / 60 % 60, now % 60));
    PlayerPrefs::Save();
}
