/*
 * Shows the plans of one map as buttons and turns the player's choices into changes of that list.
 * DisplayPopup stores which window is open in _popupPlanIndex, and UpdateDisplay derives the
 * visible parts from it. OpenPlan and CreatePlan act at once through Edit. CreateCopy and
 * EraseForGood go through Send; on the reply their handlers call EndRequest and, if it agrees,
 * AddCopy or RemoveErased. Send also remembers the kind of request, so that Retry can start it
 * again.
 */
#include "plan/edit/Multiplan.h"

#include "army/Army.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/PlanCreation.h"
#include "core/event/NotificationCenter.h"
#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/Button.h"
#include "net/RequestManager.h"
#include "plan/Zerkavon.h"
#include "plan/order/PlanEvents.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "world/Map.h"

#include <algorithm>

using OptionalParts::Show;
using Quorvel::LanguageManager;
using Quorvel::NotificationCenter;
using Quorvel::RequestManager;

namespace
{
constexpr const char* kRetry = "RetryMultiplanRequest";

// The higher option wins: with "multi_plan_3" the result is 3 even if "multi_plan_2" is absent;
// with neither it is 1.
int MostPlans()
{
    const auto& options = Session::UserCurrent()->OptionsUnlocked();
    if (std::ranges::count(options, "multi_plan_3") > 0)
        return 3;
    return std::ranges::count(options, "multi_plan_2") > 0 ? 2 : 1;
}

void Announce(EditMultiplanEvent::MultiplanMode p_mode)
{
    NotificationSystem::Publish(EditMultiplanEvent{p_mode});
}
} // namespace

// --- Start and end ---

void Multiplan::Start()
{
    const auto map = Session::MapCurrent();
    _zerkavon = User::GetZerkavon(map ? map->m_nameKey : "");
    NotificationSystem::Subscribe(this);
    NotificationCenter::AddObserver(kRetry, Quorvel::Observe<&Multiplan::Retry>(this));
    UpdateDisplay();
}

void Multiplan::OnDestroy()
{
    NotificationCenter::RemoveObserver(kRetry, Quorvel::Observe<&Multiplan::Retry>(this));
}

int Multiplan::PlanCount() const
{
    return static_cast<int>(_zerkavon->m_plans.size());
}

// --- What is shown ---

void Multiplan::UpdateDisplay()
{
    _maxPlan = MostPlans();
    Show(m_buttonPlanTools, _maxPlan == 1 && Tutorial::TutorialCompleted("first_conquest"));
    if (m_canvas)
        m_canvas->SetEnabled(_maxPlan > 1);
    UpdateButtons();
    UpdatePopups();
}

void Multiplan::UpdateButtons()
{
    const int count = PlanCount(), selected = Session::UserCurrent()->IndexPlanSelected();
    for (int i = 0; i < std::ssize(m_buttonsPlans); ++i)
    {
        const Ref<Button>& button = m_buttonsPlans[static_cast<std::size_t>(i)];
        button->Owner().SetActive(i < count);
        // A lone plan's button can't be pressed, so no window opens from it.
        button->m_interactable = count > 1;
        if (Image* const picture = button->GetComponent<Image>())
            picture->m_sprite = i == selected ? m_selected : m_normal;
        // Even a hidden button lends its position: with two plans and three buttons, button 2 is
        // hidden and m_add moves to its place. When each button has a plan, m_add keeps its old
        // position.
        if (i == count && m_add)
            m_add->GetComponent<RectTransform>()->SetAnchoredPosition(button->GetComponent<RectTransform>()->AnchoredPosition());
    }
    if (m_add)
        m_add->Owner().SetActive(count < _maxPlan);
}

void Multiplan::UpdatePopups()
{
    // kCreation is also above 0, so it must be excluded here, or the window for a new plan would
    // count as that of a plan. With -1 both flags are false and the windows are hidden.
    const bool isCreation = _popupPlanIndex == kCreation, isPlan = _popupPlanIndex >= 0 && !isCreation;
    const bool isSelected = _popupPlanIndex == Session::UserCurrent()->IndexPlanSelected();
    Ref<Button> opener = isCreation ? m_add : Ref<Button>();
    if (isPlan && _popupPlanIndex < std::ssize(m_buttonsPlans))
        opener = m_buttonsPlans[static_cast<std::size_t>(_popupPlanIndex)];
    // Only the height follows the button that opened the window; each window keeps its own
    // horizontal position.
    const float height = opener ? opener->GetComponent<RectTransform>()->AnchoredPosition().y : 0;
    for (const Ref<SceneObject>& popup : {m_popupOption, m_popupOptionSimple, m_popupCreate})
        if (RectTransform* const place = popup ? popup->GetComponent<RectTransform>() : nullptr)
            place->SetAnchoredPosition({place->AnchoredPosition().x, height});
    Show(m_popupCancel, _popupPlanIndex >= 0);
    Show(m_popupOption, isPlan && !isSelected);
    Show(m_popupOptionSimple, isPlan && isSelected);
    Show(m_popupCreate, isCreation);
}

void Multiplan::DisplayPopup(int p_index)
{
    _popupPlanIndex = p_index;
    UpdateDisplay();
}

void Multiplan::ClosePopup()
{
    DisplayPopup(-1);
}

void Multiplan::HandleEvent(const BackButtonEvent& p_event)
{
    const auto isVisible = [](const Ref<SceneObject>& p_popup) { return p_popup && p_popup->IsActive(); };
    const bool isOpen = isVisible(m_popupOption) || isVisible(m_popupOptionSimple) || isVisible(m_popupCreate);
    // While a request runs, the key is used up without any effect. Otherwise isOpen is tested
    // before Take, so that a press with no open window is left for other listeners.
    if (_loading)
        p_event.Take(); // the player waits for the server
    else if (isOpen && p_event.Take())
        ClosePopup();
}

// --- Without the server ---

void Multiplan::Edit(const std::shared_ptr<Army>& p_plan, int p_index)
{
    Session::UserCurrent()->SetIndexPlanSelected(p_index);
    Session::LoadUserOutpost(p_plan);
}

void Multiplan::OpenPlan()
{
    // kCreation lies past the last plan, so it gives null here and nothing is opened.
    const auto plan = _popupPlanIndex < PlanCount() ? User::GetPlan(_zerkavon->m_mapName, _popupPlanIndex) : nullptr;
    if (!plan)
        return;
    Announce(EditMultiplanEvent::MultiplanMode::Modification);
    Edit(plan, _popupPlanIndex);
}

void Multiplan::CreatePlan()
{
    Announce(EditMultiplanEvent::MultiplanMode::Creation);
    // Indexes start at 0, so the count before adding is the new plan's index: with two plans it is
    // 2.
    const int index = PlanCount();
    const auto plan = std::make_shared<Army>(Session::MapCurrent());
    plan->m_index = index;
    User::AddPlan(plan);
    Edit(plan, index);
}

// --- With the server ---

void Multiplan::CreateCopy()
{
    const auto& edited = Session::PlanEdited();
    if (!edited)
        return;
    const auto copy = Army::CopyArmy(edited, TeamPlayer::Passive);
    copy->m_index = PlanCount();
    const Value body = edited->JSON(true, 0, false);
    // The body is written from the edited plan and would carry that plan's index, so it is
    // replaced by the index of the copy.
    body.AsDictionary()->Set("index", copy->m_index);
    // The handler shares ownership of the bar and the copy, so both still exist when the reply
    // comes after the editor was closed.
    Send(RequestMultiplan::CreateCopy, "user_zerkavons_new", body,
         [bar = Share(*this), copy](const Value& p_reply, bool p_success)
         {
             if (bar->EndRequest(p_success))
                 bar->AddCopy(copy, p_reply["battle_plan_id"].ToText());
         });
}

void Multiplan::ErasePlan()
{
    // One plan must remain, so the last one can't be erased.
    if (_popupPlanIndex < 0 || _popupPlanIndex >= PlanCount() || PlanCount() < 2)
        return;
    const auto plan = _zerkavon->m_plans[static_cast<std::size_t>(_popupPlanIndex)];
    // The request names the plan by its id, so a plan without one can't be sent.
    if (plan->m_id.empty())
        return;
    // The plan itself is remembered, not its index: ClosePopup resets the index before the player
    // answers, and Retry needs the plan again later.
    _erased = *plan;
    const std::string question = LanguageManager::GetStringForKey("plan.erase.cfrm", {{"[N]", std::to_string(_popupPlanIndex + 1)}});
    ClosePopup();
    // The question holds only a weak reference to the bar: if the bar is gone when the player
    // confirms, nothing is erased.
    PopupInfoDisplay::DisplayConfirmLoss("plan.erase", question,
                                         [bar = Ref(*this)]
                                         {
                                             if (bar)
                                                 bar->EraseForGood();
                                         });
}

void Multiplan::EraseForGood()
{
    const auto plan = _erased.Lock();
    if (!plan)
        return;
    EditSquadSystem::Close(true); // the back key could do it later, and remove a half-made squad from the erased plan
    // The server would refuse a save of the erased plan, and the session would start over.
    const bool isUnsaved = plan->NeedsSave();
    // NeedsSave is read before this call, so that the reply can restore the mark that is cleared
    // here.
    plan->ClearDirty(Squad::ChangeCount());
    Send(RequestMultiplan::Delete, "user_zerkavons_delete", Value::Of({{"id", plan->m_id}}),
         [bar = Share(*this), plan, isUnsaved](const Value&, bool p_success)
         {
             if (isUnsaved)
                 plan->MarkChanged(); // the server may have refused to erase it
             if (bar->EndRequest(p_success))
                 bar->RemoveErased(plan);
         });
}

void Multiplan::Send(RequestMultiplan p_request, const char* p_name, const Value& p_body, const RequestHandler& p_handler)
{
    // A loading screen that is already up is kept, so a second request doesn't stack another over
    // it.
    if (const auto overlay = _loading ? nullptr : Prefabs::LoadingBattleResult())
        _loading = Instantiate(*overlay);
    _request = p_request;
    RequestManager::BatchEvent(p_name, p_body, p_handler);
    RequestManager::BatchSend();
}

/// Removes the loading screen. After a failure, shows an error if the editor is still open. Returns whether the server's change must still
/// be applied here.
bool Multiplan::EndRequest(bool p_success)
{
    Destroy(_loading.Get());
    // At most one error window is open at a time, however often a retry fails.
    if (!p_success && !_error && !IsDestroyed())
        _error = PopupSystem::CreateAndShowPopup(m_popupError, BlurMode::Normal, false, false);
    // When the plans were reloaded meanwhile, _zerkavon is no longer in use.
    return p_success && User::GetZerkavon(_zerkavon->m_mapName) == _zerkavon;
}

void Multiplan::AddCopy(const std::shared_ptr<Army>& p_copy, const std::string& p_id)
{
    Announce(EditMultiplanEvent::MultiplanMode::Creation);
    User::AddPlan(p_copy);
    if (IsDestroyed())
        User::UpdatePlanIndex(_zerkavon->m_mapName); // the player may have come back and made another plan
    PlanCreation::Finish(*p_copy, p_id);
    // If the editor was closed, the copy only joins the list, and the player isn't pulled back
    // into editing.
    if (!IsDestroyed())
        Edit(p_copy, p_copy->m_index);
}

void Multiplan::RemoveErased(const std::shared_ptr<Army>& p_plan)
{
    auto& plans = _zerkavon->m_plans;
    const auto place = std::ranges::find(plans, p_plan);
    // The plan may have left the list before the reply came; then there is nothing to remove.
    if (place == plans.end() || PlanCount() < 2)
        return;
    const int erased = static_cast<int>(place - plans.begin());
    User& user = *Session::UserCurrent();
    const int selected = user.IndexPlan(p_plan->m_map); // read before erasing: an index past the last plan is read as 0
    Announce(EditMultiplanEvent::MultiplanMode::Deletion);
    plans.erase(place);
    User::UpdatePlanIndex(_zerkavon->m_mapName);
    // The selection must stay on the same plan when an earlier one goes: erasing 0 while 2 is
    // selected gives 1. If the selected plan was the last, the clamp picks the new last one:
    // erasing 2 of three plans gives 1.
    const int index = std::clamp(erased < selected ? selected - 1 : selected, 0, PlanCount() - 1);
    user.SetIndexPlan(p_plan->m_map, index);
    // The erased plan must not stay open in the editor, so its neighbour is loaded instead.
    if (Session::State() == UserState::EditingPassive && Session::PlanEdited() == p_plan)
        Edit(plans[static_cast<std::size_t>(index)], index);
    if (!IsDestroyed())
        ClosePopup();
}

// The request is built anew, not repeated as it was: a copy is taken from the plan edited now,
// while an erasure again uses the plan in _erased. With CreateEmpty nothing happens.
void Multiplan::Retry(const Quorvel::Notification&)
{
    if (_request == RequestMultiplan::CreateCopy)
        CreateCopy();
    else if (_request == RequestMultiplan::Delete)
        EraseForGood();
}
