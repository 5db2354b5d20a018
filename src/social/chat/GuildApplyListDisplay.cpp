/*
 * Keeps a single cell in step with the first entry of GuildApplyListContainer. Start, each fixed
 * step and most of the events it hears lead to UpdateApplyDisplay, which hides the container or
 * creates, refills or destroys the cell. An answer takes another path: GuildApplyEvent plays the
 * accept or decline state, during which UpdateApplyDisplay leaves the cell alone. The clip then
 * reports through OnCellAnimationEnd, which moves on to the next request or removes the cell.
 */
#include "social/chat/GuildApplyListDisplay.h"

#include "core/widget/OptionalParts.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "social/GuildApplyListContainer.h"
#include "social/chat/GameChat.h"
#include "social/chat/GuildApplyCellDisplay.h"
#include "social/chat/MessageCellDisplay.h"

namespace
{
constexpr const char* kNew = "NewGuildApply";
constexpr const char* kAccepted = "AcceptGuildApply";
constexpr const char* kDeclined = "DeclineGuildApply";
} // namespace

void GuildApplyListDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateApplyDisplay(true);
}

bool GuildApplyListDisplay::IsGuildRoomShown() const
{
    const auto* const chat = GetComponent<GameChat>();
    const bool isLoading = chat && chat->m_loading && chat->m_loading->IsActive();
    return GameChat::currentChatType == ChatType::GuildChatType && !isLoading;
}

bool GuildApplyListDisplay::IsAnswerShown() const
{
    if (!_applyCellAnimator || !_applyCellAnimator->IsInitialized())
        return false;
    const std::string& state = _applyCellAnimator->CurrentState();
    return state == kAccepted || state == kDeclined;
}

void GuildApplyListDisplay::UpdateApplyDisplay(bool p_animated)
{
    const bool isShown = IsGuildRoomShown();
    OptionalParts::Show(m_applyListContainer, isShown);
    // Refilling the cell during an answer's animation would put another request's name under the
    // answer just given.
    if (!isShown || IsAnswerShown())
        return;
    const auto& requests = GuildApplyListContainer::GuildApplyList();
    if (requests.empty())
        return Destroy(_applyCellObject.Get()); // no request is left for this player to answer
    if (!_applyCellObject)
        CreateCell();
    if (p_animated)
        Play(kNew);
    // Both components need the same request: this one writes the name, the next keeps the request
    // for its buttons.
    _applyCellObject->GetComponent<MessageCellDisplay>()->UpdateWithApply(*requests.front());
    _applyCellObject->GetComponent<GuildApplyCellDisplay>()->UpdateWithApply(requests.front());
}

void GuildApplyListDisplay::CreateCell()
{
    SceneObject& cell = Instantiate(*m_applyCellTemplate, m_applyListContainer.Get());
    _applyCellObject = cell;
    _applyCellAnimator = cell.GetComponent<Animator>();
    // Holds a Ref and not a plain pointer, because the cell may report after this component is
    // gone.
    cell.GetComponent<GuildApplyCellDisplay>()->OnAnimationEnd = [self = Ref(*this)](const std::string& p_animationEvent)
    {
        if (self)
            self->OnCellAnimationEnd(p_animationEvent);
    };
}

void GuildApplyListDisplay::Play(const char* p_state) const
{
    if (!_applyCellAnimator)
        return;
    _applyCellAnimator->SetEnabled(true);
    // UpdateApplyDisplay asks for kNew at each fixed step. Without this check the animation would
    // start over every time.
    if (_applyCellAnimator->CurrentState() != p_state)
        _applyCellAnimator->Play(p_state);
}

void GuildApplyListDisplay::HandleEvent(const GuildApplyEvent& p_event)
{
    if (_applyCellObject)
        Play(p_event.m_accept ? kAccepted : kDeclined);
    else
        UpdateApplyDisplay(true);
}

void GuildApplyListDisplay::OnCellAnimationEnd(const std::string& p_animationEvent)
{
    if (GuildApplyListContainer::GuildApplyList().empty())
        return Destroy(_applyCellObject.Get());
    // Events of other clips don't move on to the next request.
    if (p_animationEvent != "Accept" && p_animationEvent != "Decline")
        return;
    Play(kNew); // or IsAnswerShown() would hold back the next request
    UpdateApplyDisplay(true);
}
