/*
 * Keeps a marker in step with its outpost. SetMap looks the outpost up and UpdateDisplay redraws
 * the marker from it, while Update refreshes only the shield and the harvest button in each frame.
 * The outpost itself carries two flags, for the conquest animation and for the league points; the
 * marker clears each one as it plays it, so that a later marker doesn't repeat it. Taps arrive in
 * Open, which harvests or opens a popup.
 */
#include "world/outpost/OpenOutpost.h"

#include "base/Mine.h"
#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/look/ColorPalette.h"
#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "events/BuildingEvents.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/map/WorldMapPopup.h"

#include <cmath>
#include <glm/common.hpp>

using namespace OptionalParts;
using Quorvel::LanguageManager;

namespace
{
constexpr int kPopupOffset = 30;       ///< units above the marker's slot
constexpr float kLeaguePointDelay = 1; ///< seconds after the marker shows the conquest
constexpr float kLeaguePointEdge = 40; ///< pixels that league points keep from the edges of the screen
constexpr float kPermanentSize = 1.2f;
constexpr float kPermanentTitle = -5; ///< units; lower, because the picture is larger

// An object without a RectTransform counts as being at (0, 0, 0).
glm::vec3 OnScreen(const SceneObject& p_object)
{
    const auto* const rect = p_object.GetComponent<RectTransform>();
    return rect ? glm::vec3(rect->ScreenRect().Center(), 0) : glm::vec3(0);
}

// Two lessons already let the player attack. In the others, a tap on an outpost that isn't the
// player's only closes the popup that was open.
bool MayAttackOutposts(TutorialState p_state)
{
    return p_state == TutorialState::Step03_Worldmap || p_state == TutorialState::Step04_ActiveCapture || p_state == TutorialState::Done;
}
} // namespace

void OpenOutpost::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void OpenOutpost::Update()
{
    UpdateShieldDisplay();
    // The mine's event may come exactly at the harvest threshold, but a harvest needs more.
    UpdateHarvestButton();
}

void OpenOutpost::SetMap(const std::shared_ptr<Map>& p_map)
{
    _map = p_map;
    // WorldmapUpdateEvent passes in the same map again, so the lookup is repeated here to pick up
    // an outpost that has changed or appeared since.
    _outpost = StagesContainer::OutpostOn(p_map);
    UpdateDisplay();
    if (_outpost && _outpost->Mine())
        Draw(m_harvestIcon, Money::Icon(_outpost->Mine()->m_type));
}

void OpenOutpost::SetLockedByCampaign()
{
    // Must be set before UpdateDisplay runs, which would otherwise draw the normal icon over this
    // one and switch the shield on.
    _lockedByCampaign = true;
    Draw(m_icon, m_aboveCloudsSprite);
    if (m_icon)
        m_icon->m_raycastTarget = true; // takes the taps instead of m_image, which is switched off
    if (m_image)
        m_image->SetEnabled(false);
    if (m_title)
        m_title->SetEnabled(false);
    UpdateDisplay();
}

// --- Display ---

double OpenOutpost::ShieldLeft() const
{
    // A locked marker reports 0 even if its outpost has a shield, so the animator's "Shield" stays
    // off for it.
    return _outpost && !_lockedByCampaign ? _outpost->Shield() : 0;
}

// Returns a reference to one of its arguments, so pass sprites that outlive the call, such as
// members. Needs an outpost: the callers run after UpdateDisplay has checked for one.
const std::shared_ptr<Sprite>& OpenOutpost::ByOwner(const std::shared_ptr<Sprite>& p_player, const std::shared_ptr<Sprite>& p_nobody,
                                                    const std::shared_ptr<Sprite>& p_other) const
{
    const OutpostOwner owner = _outpost->Owner();
    return owner == OutpostOwner::Me ? p_player : owner == OutpostOwner::OtherPlayer ? p_other : p_nobody;
}

void OpenOutpost::UpdateDisplay()
{
    if (!_outpost)
        return;
    UpdateAnimator();
    const bool isPermanent = _outpost->Permanent();
    if (!_lockedByCampaign)
        Draw(m_icon, isPermanent ? m_iconPerma : m_iconShared);
    if (m_image)
    {
        const OutpostOwner owner = _outpost->Owner();
        // While the campaign locks the outpost, a rival's ownership isn't revealed by the colour:
        // it gets "UnitOpponent" instead of "UnitPVP".
        const bool isRival = owner == OutpostOwner::OtherPlayer && !_lockedByCampaign;
        m_image->m_color = ColorPalette::Get(owner == OutpostOwner::Me ? "UnitPlayer" : isRival ? "UnitPVP" : "UnitOpponent");
        m_image->Owner().SetLocalScale(glm::vec3(isPermanent ? kPermanentSize : 1));
    }
    if (m_title)
    {
        m_title->m_text = _outpost->OwnerName();
        auto& place = *m_title->GetComponent<RectTransform>();
        // Only the height changes; x keeps the value from the layout.
        place.SetAnchoredPosition({place.AnchoredPosition().x, isPermanent ? kPermanentTitle : 0});
    }
    UpdateHarvestButton();
    // A shield takes precedence: with 30 seconds of it left, the sign stays hidden even if
    // UnderAttack() is true.
    Show(m_underAttack, _outpost->UnderAttack() && _outpost->Shield() <= 0 && !_lockedByCampaign);
    UpdateUnderAttackDisplay();
    UpdateShieldDisplay();
    UpdateShieldIcon();
    // UpdateDisplay can run again while the routine waits and the flag is still set. The test of
    // IsRunning keeps a second routine from starting.
    if (IsNewConquest() && !_leaguePoints.IsRunning())
        _leaguePoints = StartRoutine(SendLeaguePoints());
}

void OpenOutpost::UpdateAnimator()
{
    // Leaving here keeps the outpost's animation flag set, so the conquest can still be played
    // once a marker has an animator and isn't locked.
    if (!m_animator || _lockedByCampaign)
        return;
    m_animator->SetBool("Shield", ShieldLeft() > 0);
    if (!_outpost->ShieldAnimation())
        return;
    // Without this, each later UpdateDisplay would trigger the conquest again.
    _outpost->SetShieldAnimation(false);
    m_animator->SetTrigger("TriggerConquest");
}

void OpenOutpost::UpdateHarvestButton()
{
    if (!_outpost)
        return;
    const auto& mine = _outpost->Mine();
    // The button depends on AvailableHarvest, but Harvest asks CanHarvest, so a visible button can
    // still lead to a refusal.
    const bool isReady = mine && _outpost->Owner() == OutpostOwner::Me && mine->AvailableHarvest();
    Show(m_harvestButton, isReady);
    constexpr Color kFull{1, 0.45f, 0.4f, 1};
    if (m_harvestBackgroundImage && isReady)
        m_harvestBackgroundImage->m_color = Session::UserCurrent()->Bank().IsFull(mine->m_type) ? kFull : Color{1, 1, 1, 1};
}

void OpenOutpost::UpdateUnderAttackDisplay()
{
    if (_lockedByCampaign)
        return;
    Write(m_underAttackText, LanguageManager::GetStringForKey("outpost.underattack", {{"[PLAYER1]", _outpost->AttackedBy()}}));
    Draw(m_underAttackImage, ByOwner(m_underAttackPlayer, m_underAttackPVE, m_underAttackPVP));
}

void OpenOutpost::UpdateShieldDisplay()
{
    if (!_outpost)
        return;
    const double left = ShieldLeft();
    if (m_animator)
        m_animator->SetBool("Shield", left > 0);
    // This runs in each frame, but the text is written only when the whole second changes: 59.8
    // and 59.1 both become 59 and cause one write. The initial -1 matches no shield, so the first
    // one is written even with less than a second left. After the shield ends, the last text
    // stays.
    if (const int seconds = static_cast<int>(left); left > 0 && seconds != _lastShield)
    {
        _lastShield = seconds;
        Write(m_shieldText, TimerDisplay::StringForTime(left, true, false));
    }
}

void OpenOutpost::UpdateShieldIcon()
{
    if (!_lockedByCampaign)
        Draw(m_shieldImage, ByOwner(m_shieldPlayer, m_shieldPVE, m_shieldPVP));
}

// --- After a conquest ---

bool OpenOutpost::IsNewConquest() const
{
    return _outpost && _outpost->LeaguePointAnimation();
}

/// If the marker is destroyed first, the outpost's next marker sends the points.
Routine OpenOutpost::SendLeaguePoints()
{
    co_await Seconds(kLeaguePointDelay);
    // Popups and fades can hide the player's bar, to which the points fly.
    co_await Until([] { return !PopupSystem::DisplayingPopup() && !CameraFade::Loading(); });
    // Asked again, because during the waits the points may have been sent or SetMap may have
    // changed the outpost.
    if (IsNewConquest())
        LeaguePointAnimation();
}

void OpenOutpost::LeaguePointAnimation()
{
    if (!_outpost)
        return;
    _outpost->SetLeaguePointAnimation(false);
    const glm::vec3 edge(kLeaguePointEdge, kLeaguePointEdge, 0), screen(glm::vec2(Graphics::Size()), 0);
    // On a screen of 1920 by 1080, a marker at (-200, 500) sends its points from (40, 500), and
    // one at (2500, 1100) from (1880, 1040).
    NotificationSystem::Publish(LeaguePointCollectEvent{glm::clamp(OnScreen(Owner()), edge, screen - edge)});
}

// --- Taps ---

void OpenOutpost::Open()
{
    WorldMapPopup::ClosePoiPopup();
    if (!_outpost)
        return;
    if (_outpost->Owner() != OutpostOwner::Me)
    {
        // For a locked outpost the last argument is true, whatever CanAttack() returns.
        if (MayAttackOutposts(Session::UserCurrent()->TutoState()))
            WorldMapPopup::OpenConfirmBattle(Owner(), _outpost->GetMapName(), _outpost, kPopupOffset,
                                             _outpost->CanAttack() || _lockedByCampaign);
    }
    else if (_outpost->Mine() && _outpost->Mine()->CanHarvest())
        Harvest();
    else
        WorldMapPopup::OpenConfirmOutpost(Owner(), _outpost, kPopupOffset);
}

void OpenOutpost::Harvest()
{
    const auto mine = _outpost ? _outpost->Mine() : nullptr;
    if (!mine)
        return;
    // Open checks this before it calls, but the harvest button calls Harvest directly, so a
    // refusal is handled here: the event goes out and the player sees the message for this
    // currency.
    if (!mine->CanHarvest())
    {
        NotificationSystem::Publish(MineHarvestFailedEvent{_outpost->GetMapName(), mine->m_type});
        Tutorial::DisplayError(Money::FullKey(mine->m_type), true);
        return;
    }
    // Read before UpdateDisplay, which can hide the button.
    const glm::vec3 origin = OnScreen(m_harvestButton ? *m_harvestButton : Owner());
    // The order matters: the mine is harvested first, so that UpdateDisplay draws its new state,
    // and the event follows with the quantity actually taken.
    const int quantity = mine->Harvest();
    UpdateDisplay();
    NotificationSystem::Publish(MineHarvestEvent{origin, quantity, mine, _outpost->GetMapName()});
}

void OpenOutpost::ShowShield()
{
    if (_outpost)
        WorldMapPopup::OpenShieldInfo(Owner(), kPopupOffset, _outpost);
}
