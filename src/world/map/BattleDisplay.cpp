/*
 * Draws a battle's marker or, with m_useCurrent, the battle of the session. SetBattle is the way
 * in: it stores the battle and refreshes texts, image, animation, unlock and the icons of both
 * sides. Image and unlock depend on whether the battle lies above the clouds, and the side icons
 * on the session's state instead of the stored battle. From Start to OnDestroy, a notification
 * about a change of the leading side redraws these icons.
 */
#include "world/map/BattleDisplay.h"

#include "army/UnitData.h"
#include "battle/map/Objective.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/PVEStageData.h"
#include "world/map/WorldMapPopup.h"
#include "world/mission/DailyMissionStatusDisplay.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <utility>

namespace
{
constexpr const char* kLeaderChanges = "ChangeWinningSide";
constexpr float kPointPeriod = 0.25f; ///< seconds between two mission points
constexpr float kPointTurn = 10;      ///< degrees; a point turns by at most this times the number of other points

/// The last part of the asset's name, without folders, in lower case.
std::string AssetKey(const UnitData& p_unit)
{
    // "Units/Archer" gives "archer". Without a slash, rfind returns npos, and adding 1 wraps to 0,
    // so the whole name is kept.
    return boost::algorithm::to_lower_copy(p_unit.m_assetName.substr(p_unit.m_assetName.rfind('/') + 1));
}
} // namespace

void BattleDisplay::Start()
{
    // Registered before the early return, so markers without m_useCurrent listen too.
    Quorvel::NotificationCenter::AddObserver(kLeaderChanges, Quorvel::Observe<&BattleDisplay::BreakIcon>(this));
    if (!m_useCurrent)
        return;
    // Without an opponent's army, or in a practice, SetBattle gets null and leaves the texts
    // alone.
    const bool hasName = Session::OpponentArmyCurrent() && !Session::Practice();
    SetBattle(hasName ? Session::BattleCurrent() : nullptr, false, false, false);
    // A battle without a name, such as a practice, shows the map's name.
    if (const auto map = Session::MapCurrent(); map && m_name && m_name->m_text.empty())
        m_name->m_text = Quorvel::LanguageManager::GetStringForKey(map->m_nameKey);
}

void BattleDisplay::OnDestroy()
{
    // Must name the same notification and method as in Start, or the center would go on calling a
    // destroyed object.
    Quorvel::NotificationCenter::RemoveObserver(kLeaderChanges, Quorvel::Observe<&BattleDisplay::BreakIcon>(this));
}

void BattleDisplay::SetBattle(const std::shared_ptr<IBattle>& p_battle, bool p_aboveClouds, bool p_isNew, bool p_isOld)
{
    _battle = p_battle;
    _aboveCloud = p_aboveClouds;
    // A null battle skips the parts that dereference it. The icons below still run, since they
    // don't need it.
    if (_battle)
    {
        UpdateTexts(p_isOld);
        UpdateImage();
        // If a battle is marked both new and old, the appearance wins. The animator is enabled
        // first because DisableAnimator may have switched it off.
        if (m_animator && (p_isNew || p_isOld))
        {
            m_animator->SetEnabled(true);
            m_animator->Play(p_isNew ? "Appear_new" : "Disappear_old");
        }
        if (m_animator && p_isOld)
            ShowMissionPoints();
    }
    UpdateUnlock();
    UpdatePlayerIcon(false, false);
    UpdateBattleIcon();
    UpdateTeamIcon();
}

void BattleDisplay::UpdateTexts(bool p_isOld)
{
    const auto stage = std::dynamic_pointer_cast<CampaignStage>(_battle);
    const std::string name = stage ? Quorvel::LanguageManager::GetStringForKey(stage->m_nameKey) : _battle->GetName();
    // The name is blank above the clouds and on a disappearing marker, while opponent and map are
    // still written.
    OptionalParts::Write(m_name, _aboveCloud || p_isOld ? "" : name);
    OptionalParts::Write(m_opponentName, _battle->GetOpponentName());
    OptionalParts::Write(m_mapName, _battle->GetMapName());
}

void BattleDisplay::PlaceName(int p_line)
{
    constexpr float kLine = 30; ///< units
    if (p_line == _nameLine || !m_name)
        return;
    auto& place = *m_name->GetComponent<RectTransform>();
    place.SetAnchoredPosition(place.AnchoredPosition() - glm::vec2(0, kLine * static_cast<float>(p_line - _nameLine)));
    _nameLine = p_line;
}

// --- The kind of battle ---

bool BattleDisplay::IsCampaign() const
{
    return _battle && _battle->GetBattleType() == BattleType::Campaign;
}

void BattleDisplay::PlaceImage(bool p_isCampaign) const
{
    // Callers have to check m_imageTransform first.
    m_imageTransform->Owner().SetLocalPosition(p_isCampaign ? glm::vec3(7, 12, 0) : glm::vec3(0, 12, 0));
    m_imageTransform->Owner().SetLocalScale(glm::vec3(p_isCampaign ? 1.3f : 1.0f));
}

void BattleDisplay::UpdateImage()
{
    if (!m_image || !m_imageTransform)
        return;
    // An earlier call may have disabled the image in UpdateCampaignImage.
    m_image->SetEnabled(true);
    const BattleType type = _battle->GetBattleType();
    PlaceImage(type == BattleType::Campaign);
    if (type == BattleType::Campaign)
        return UpdateCampaignImage();
    m_image->m_sprite = type == BattleType::RaidPVP || type == BattleType::RaidPVE ? m_imagePlayer : m_imagePVE;
}

bool BattleDisplay::IsGreatMine(std::string_view p_building)
{
    // Finds the part anywhere in the name. An empty name gives false.
    return p_building.find("mine.freemium2") != p_building.npos || p_building.find("mine.freemium3") != p_building.npos;
}

void BattleDisplay::UpdateCampaignImage()
{
    const auto stage = std::dynamic_pointer_cast<CampaignStage>(_battle);
    // Sprites are set from general to special: the campaign's, then the boss's, then above the
    // clouds that of the hidden unlock. Below the clouds data is null, so the first two decide.
    m_image->m_sprite = m_imageCampaign;
    if (!stage)
        return;
    if (stage->m_masterlockLevel > 0)
        m_image->m_sprite = stage == Session::CampaignCurrent() ? m_imageBossBattle : m_imageBossBattleHidden;
    const auto data = _aboveCloud ? stage->Data() : nullptr;
    if (!data)
        return;
    // The first match wins. A hero or an additional campaign hides the image altogether. Otherwise
    // a great mine not yet unlocked goes before a turtle, and a turtle before a unit, whose sprite
    // is for example "unlock.hidden.archer".
    if (data->m_unlockHero || stage->m_isAdditionalCampaign)
        m_image->SetEnabled(false);
    else if (IsGreatMine(data->m_unlockBuilding) && !Session::CheckBuildingUnlocked(stage))
        m_image->m_sprite = SpriteCollection::Get("unlock.hidden." + data->m_unlockBuilding);
    else if (data->m_unlockTurtle)
        m_image->m_sprite = SpriteCollection::Get("unlock.hidden.turtle");
    else if (data->m_unlockUnit)
        m_image->m_sprite = SpriteCollection::Get("unlock.hidden." + AssetKey(*data->m_unlockUnit));
}

void BattleDisplay::AppearAfterCampaign()
{
    // Uses the campaign's place and scale whatever the type of the present battle.
    if (m_imageTransform)
        PlaceImage(true);
    if (!m_animator)
        return;
    m_animator->SetEnabled(true);
    m_animator->Play("Appear_new_campaign");
}

void BattleDisplay::UpdateUnlock()
{
    if (!_battle || !m_unlock)
        return;
    bool isShown = false;
    const auto show = [&](const std::shared_ptr<Sprite>& p_sprite, bool p_isShown)
    {
        OptionalParts::Draw(m_unlockImage, p_sprite);
        isShown = p_isShown;
    };
    const auto stage = std::dynamic_pointer_cast<CampaignStage>(_battle);
    // While the popup is about to confirm this very battle, data is null and the marker hides its
    // unlock.
    const auto data = stage && _battle != WorldMapPopup::BattleToConfirm() ? stage->Data() : nullptr;
    if (data)
    {
        const GlobalData& global = GlobalDataManager::Data();
        // The hero shop is the one unlock that also shows above the clouds.
        if (data->m_unlockTurtle)
            show(global.m_turtleIcon, !_aboveCloud);
        else if (data->m_unlockHeroShop)
            show(global.m_heroShopIcon, true);
        else if (data->m_unlockUnit)
            show(data->m_unlockUnit->ImageFull(), !_aboveCloud);
        else if (!data->m_unlockBuilding.empty() && !_aboveCloud && !Session::CheckBuildingUnlocked(stage))
            show(SpriteCollection::Get("unlock.building." + data->m_unlockBuilding), true);
        // Not part of the chain above: a hero replaces both the sprite and the visibility chosen
        // there. Above the clouds it therefore hides even the hero shop.
        if (data->m_unlockHero)
            show(data->m_unlockHero->m_iconHead, !_aboveCloud);
    }
    m_unlock->SetActive(isShown);
}

// --- The two sides ---

void BattleDisplay::UpdatePlayerIcon(bool p_activeIsBroken, bool p_passiveIsBroken)
{
    const auto player = [&](bool p_isBroken) { return p_isBroken ? m_spritePlayer_broken : m_spritePlayer; };
    const auto opponent = [&](bool p_isBroken)
    {
        if (Session::BattleIsPVP())
            return p_isBroken ? m_spritePVP_broken : m_spritePVP;
        return p_isBroken ? m_spritePVE_broken : m_spritePVE;
    };
    const UserState state = Session::State();
    // In these states the player's own side is the passive one, unless it is a practice. While the
    // player attacks, the active icon is the player's and the passive one the opponent's.
    const bool defends = state == UserState::WatchingReplay || state == UserState::EditingPassive || state == UserState::PlayingPassive;
    OptionalParts::Draw(m_passivePlayerIcon, Session::Practice() || !defends ? opponent(p_passiveIsBroken) : player(p_passiveIsBroken));
    OptionalParts::Draw(m_activePlayerIcon, state == UserState::PlayingActive ? player(p_activeIsBroken) : opponent(p_activeIsBroken));
}

void BattleDisplay::ShowFlag(const Ref<Image>& p_image) const
{
    const auto& battle = Session::BattleCurrent();
    if (p_image)
        p_image->Owner().SetActive(battle != nullptr); // the name takes the room of a hidden flag
    if (!battle)
        return;
    const BattleType type = battle->GetBattleType();
    // A raid on a scripted opponent gets the flag for PVP, as only campaign and ConquestPVE have
    // the skull.
    const bool isSkull = type == BattleType::Campaign || type == BattleType::ConquestPVE;
    OptionalParts::Draw(p_image, SpriteCollection::Get(isSkull ? "teamflag.skull" : "teamflag.pvp"));
}

void BattleDisplay::BreakIcon(const Quorvel::Notification&)
{
    const int active = Objective::NbObjective(ObjectiveOwner::PlayerActive),
              passive = Objective::NbObjective(ObjectiveOwner::PlayerPassive);
    // Exactly one side is broken, and a tie goes against the attacker: at 3 to 3 the active icon
    // breaks, while at 3 to 2 for the active side the passive one does.
    UpdatePlayerIcon(passive >= active, passive < active);
}

// --- The end of the marker ---

void BattleDisplay::ShowMissionPoints()
{
    // Takes the shared counter and resets it, so the next old marker doesn't show the same points
    // again. Four points start after 0, 0.25, 0.5 and 0.75 seconds, each turned by at most 30
    // degrees; a single point isn't turned.
    const int points = std::exchange(DailyMissionStatusDisplay::m_missionPointAnimated, 0);
    for (int i = 0; i < points; ++i)
        StartRoutine(MissionPointEffect(static_cast<float>(i) * kPointPeriod, points - 1));
}

Routine BattleDisplay::MissionPointEffect(float p_delay, int p_missionPointAnimated)
{
    co_await Seconds(p_delay);
    if (!m_raidSuccessEffect)
        co_return;
    // Placed beside the marker, not under it, so that Remove doesn't take the effect along.
    SceneObject& effect = Instantiate(*m_raidSuccessEffect, Owner().Parent());
    effect.SetLocalEuler({0, 0, Random::Decor::Range(-kPointTurn, kPointTurn) * static_cast<float>(p_missionPointAnimated)});
}

void BattleDisplay::DisableAnimator()
{
    // SetBattle and AppearAfterCampaign enable the animator again before they play.
    if (m_animator)
        m_animator->SetEnabled(false);
}

void BattleDisplay::Remove()
{
    // Destroys the whole marker object, not just this component, which leads to OnDestroy and the
    // end of the subscription.
    Destroy(&Owner());
}
