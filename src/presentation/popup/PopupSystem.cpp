/*
 * Keeps the open popups in s_stack and activates only the top one, with its own blur. Showing a
 * popup tells the covered one, sets the blur and pushes an entry; closing takes the entry out
 * before the object is told. An object shown by AddPopup is also in s_reused, so that Dismiss
 * hides it instead of destroying it. The messages to components run code that may open or close
 * popups, so the stack is read again after them.
 */
#include "presentation/popup/PopupSystem.h"

#include "core/event/NotificationSystem.h"
#include "engine/content/Assets.h"
#include "engine/object/Life.h"
#include "engine/object/Type.h"
#include "engine/object/World.h"
#include "presentation/camera/RenderAndBlur.h"
#include "presentation/popup/Popup.h"

#include <algorithm>
#include <vector>

namespace
{
// One showing of a popup. It doesn't keep the object alive, so it can outlast it until CleanStack
// runs.
struct Entry
{
    Ref<SceneObject> m_object;
    Ref<::Popup> m_popup; ///< null when the object carries none
    // Kept so that the screen can return to it once the popups above are gone.
    BlurMode m_blur;
};

std::vector<Entry> s_stack;             ///< the top one last
std::vector<Ref<SceneObject>> s_reused; ///< objects shown by AddPopup, one entry for each call

// Removes a single entry, so an object added twice can be taken twice.
bool TakeFrom(std::vector<Ref<SceneObject>>& p_objects, const SceneObject& p_object)
{
    const auto found = std::find(p_objects.begin(), p_objects.end(), &p_object);
    if (found == p_objects.end())
        return false;
    p_objects.erase(found);
    return true;
}

/// Calls the operation on all components that have it, even when one of them fails.
void Tell(const SceneObject& p_object, const char* p_operation)
{
    // Goes through a copy, so that the loop stays valid when an operation adds or removes
    // components.
    for (const auto& component : std::vector(p_object.Components()))
        if (component->GetType().FindOperation(p_operation, 0))
            Life::Guard(*component, p_operation, [&] { component->Call(p_operation); });
}
} // namespace

void PopupSystem::CleanStack()
{
    // Objects can be destroyed without a call to this class. A dead entry would still count as an
    // open popup.
    std::erase_if(s_stack, [](const Entry& p_each) { return !p_each.m_object; });
    std::erase_if(s_reused, [](const Ref<SceneObject>& p_each) { return !p_each; });
}

void PopupSystem::UpdatePopupDisplayed()
{
    // Dead entries must go first: if the last one were dead, no live object would be at the top
    // place, and all popups would be switched off.
    CleanStack();
    // By index, because objects that are switched on or off here may open or close popups themselves.
    for (std::size_t i = 0; i < s_stack.size(); ++i)
        if (const std::shared_ptr<SceneObject> object = s_stack[i].m_object.Lock())
            object->SetActive(i + 1 == s_stack.size());
    // Looked up after the loop, which may have changed the stack. The message comes with each
    // update, even if the top popup is the same as before.
    if (const std::shared_ptr<SceneObject> top = s_stack.empty() ? nullptr : s_stack.back().m_object.Lock())
        Tell(*top, "OnPopupFocus");
}

SceneObject* PopupSystem::CreatePopup(const std::shared_ptr<SceneObject>& p_template)
{
    return p_template && Assets::IsWhole(*p_template) ? &Instantiate(*p_template) : nullptr;
}

SceneObject* PopupSystem::CreateAndShowPopup(const std::shared_ptr<SceneObject>& p_template, BlurMode p_blur, bool p_disableCancel,
                                             bool p_closeAll)
{
    SceneObject* const popup = CreatePopup(p_template);
    // Ignores null, so a missing template shows nothing. Mind the order of the flags: ShowPopup
    // takes p_closeAll before p_disableCancel.
    ShowPopup(popup, p_blur, p_closeAll, p_disableCancel);
    return popup;
}

void PopupSystem::ShowPopup(SceneObject* p_object, BlurMode p_blur, bool p_closeAll, bool p_disableCancel)
{
    const Ref<SceneObject> object(p_object);
    if (!object)
        return;
    if (p_closeAll)
        CloseAllPopups();
    // The object may have been destroyed with the others. Showing it would leave the screen blurred.
    if (!object)
        return;
    ::Popup* const popup = p_object->GetComponent<::Popup>();
    if (popup)
    {
        popup->m_disableCancel = p_disableCancel;
        // A popup that was closed and kept is shown afresh. With the flag still set, it would
        // ignore the back key and skip its OnClose.
        popup->_isClosing = false;
    }
    // Told before the push, while it is still the last entry; UpdatePopupDisplayed switches it off
    // afterwards.
    if (const std::shared_ptr<SceneObject> covered = s_stack.empty() ? nullptr : s_stack.back().m_object.Lock())
        Tell(*covered, "OnPopupLoseFocus");
    RenderAndBlur::BlurScreen(p_blur);
    s_stack.push_back({object, popup, p_blur});
    UpdatePopupDisplayed();
    NotificationSystem::Publish(PopupDisplayedEvent());
}

void PopupSystem::AddPopup(SceneObject& p_object, BlurMode p_blur)
{
    p_object.SetActive(true);
    s_reused.emplace_back(p_object);
    ShowPopup(&p_object, p_blur, false, false);
}

/// Tells an object that it has left the stack, and hides or destroys it.
void PopupSystem::Dismiss(SceneObject& p_object)
{
    Tell(p_object, "OnPopupClose");
    if (TakeFrom(s_reused, p_object))
        p_object.SetActive(false);
    else
        Destroy(&p_object);
}

void PopupSystem::CloseTop(bool p_notify)
{
    if (!s_stack.empty())
    {
        const std::shared_ptr<SceneObject> object = s_stack.back().m_object.Lock();
        // Popped before Dismiss, so that code run by OnPopupClose finds the stack without this
        // entry.
        s_stack.pop_back();
        if (object)
            Dismiss(*object);
        // Blur reads the new top entry, and gives NoBlur when the stack is empty.
        RenderAndBlur::BlurScreen(Blur());
    }
    UpdatePopupDisplayed();
    if (p_notify)
        NotificationSystem::Publish(PopupDisplayedEvent());
}

void PopupSystem::ClosePopup(SceneObject& p_object)
{
    // By identity, because the popup may be destroyed already.
    const auto own = std::find_if(s_stack.rbegin(), s_stack.rend(),
                                  [&](const Entry& p_each) { return p_each.m_object.Identity() == static_cast<const Object*>(&p_object); });
    if (own == s_stack.rend())
        return;
    // Turns the reverse iterator into an index: with three entries and a match in the middle, the
    // distance to rend is 2 and the place is 1.
    CloseAt(static_cast<std::size_t>(s_stack.rend() - own) - 1);
    NotificationSystem::Publish(PopupDisplayedEvent());
}

// Needs a p_place below the stack's size. It publishes nothing, so that CloseAllPopups can close
// many popups with one event.
void PopupSystem::CloseAt(std::size_t p_place)
{
    const auto own = s_stack.begin() + static_cast<std::ptrdiff_t>(p_place);
    // Dead entries above don't cover the popup. They are dropped, so that CloseTop takes the right
    // one.
    if (std::none_of(own + 1, s_stack.end(), [](const Entry& p_each) { return bool(p_each.m_object); }))
    {
        s_stack.erase(own + 1, s_stack.end());
        return CloseTop(false);
    }
    // The popup is covered: the top one stays as it is, with its blur.
    const std::shared_ptr<SceneObject> object = own->m_object.Lock();
    s_stack.erase(own);
    if (object)
        Dismiss(*object);
}

void PopupSystem::ClosePopup(std::string_view p_name)
{
    SceneObject* const object = Popup(p_name);
    if (!object)
        return;
    // Bypasses Dismiss: the object isn't told, and is destroyed even when AddPopup has shown it.
    RemovePopup(object);
    Destroy(object);
    NotificationSystem::Publish(PopupDisplayedEvent());
}

void PopupSystem::CloseAllPopups()
{
    // Goes from the top down and skips locked popups. With three entries and only the middle one
    // locked, it closes place 2, starts over, passes place 1 and closes place 0.
    for (std::size_t place = s_stack.size(); place-- > 0;)
        if (const ::Popup* const popup = s_stack[place].m_popup.Get(); !popup || !popup->m_disableCancel)
        {
            CloseAt(place);
            place = s_stack.size(); // starts over, because closing may have opened others
        }
    NotificationSystem::Publish(PopupDisplayedEvent());
}

// Takes the object out of both lists but neither hides, destroys nor tells it; that is left to the
// caller.
void PopupSystem::RemovePopup(SceneObject* p_object)
{
    if (p_object)
    {
        const auto entry = std::find_if(s_stack.begin(), s_stack.end(), [&](const Entry& p_each) { return p_each.m_object == p_object; });
        if (entry != s_stack.end())
            s_stack.erase(entry);
        TakeFrom(s_reused, *p_object);
    }
    // Runs for null or an unknown object, too, so the top popup is activated in any case.
    UpdatePopupDisplayed();
}

SceneObject* PopupSystem::Popup(std::string_view p_name)
{
    CleanStack();
    // Searches from the bottom: of two popups with the same name, the lower one is found.
    for (const Entry& entry : s_stack)
        if (entry.m_popup && entry.m_popup->m_name == p_name)
            return entry.m_object.Get();
    return nullptr;
}

bool PopupSystem::PopupInStack(const ::Popup& p_popup)
{
    return std::ranges::any_of(s_stack,
                               [&](const Entry& p_each) { return p_each.m_popup.Identity() == static_cast<const Object*>(&p_popup); });
}

bool PopupSystem::PopupDisplayed(std::string_view p_name)
{
    // Looks at the top popup only, whereas Popup finds covered ones, too.
    const ::Popup* const top = CurrentPopupComponent();
    return top && top->m_name == p_name;
}

bool PopupSystem::DisplayingPopup()
{
    CleanStack();
    return !s_stack.empty();
}

bool PopupSystem::DisplayingBlockingPopup()
{
    CleanStack();
    // A covered popup blocks as well, whatever lies on top. An object without a Popup component
    // doesn't block.
    return std::ranges::any_of(s_stack, [](const Entry& p_each) { return p_each.m_popup && !p_each.m_popup->m_enableZoom; });
}

SceneObject* PopupSystem::CurrentPopup()
{
    return DisplayingPopup() ? s_stack.back().m_object.Get() : nullptr;
}
::Popup* PopupSystem::CurrentPopupComponent()
{
    // Null also when the top object carries no Popup.
    return DisplayingPopup() ? s_stack.back().m_popup.Get() : nullptr;
}
BlurMode PopupSystem::Blur()
{
    return DisplayingPopup() ? s_stack.back().m_blur : BlurMode::NoBlur;
}
SceneObject* PopupSystem::LastPopup()
{
    // Doesn't clean the stack, unlike CurrentPopup: it gives null when the last entry's object is
    // gone, even if live ones lie below.
    return s_stack.empty() ? nullptr : s_stack.back().m_object.Get();
}
