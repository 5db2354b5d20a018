#pragma once
// The bar of the plan editor with the plans of the map. The player can open another plan, create an empty one or a copy of the edited one,
// and erase one. The bar appears once the player may have several plans.
//
// The server copies and erases plans first; the screen is covered until its reply comes. The change also takes effect for a player who has
// left the editor meanwhile.
#include "core/event/Notification.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/object/Value.h"
#include "events/LeagueEvents.h"
#include "events/TutorialState.h"
#include "net/ParseManager.h"
#include "presentation/popup/Popup.h"

#include <vector>

class Army;
class Button;
class Canvas;
class Sprite;
class Zerkavon;

class Multiplan : public Component,
                  public Hears<Multiplan, TutorialStateUpdateEvent, LeagueResultEvent, BackButtonEvent>
{
public:
    static constexpr int kCreation = 100; ///< instead of a plan's index: opens the window for a new plan

    Ref<Canvas> m_canvas;
    std::shared_ptr<Sprite> m_normal;
    std::shared_ptr<Sprite> m_selected;
    std::vector<Ref<Button>> m_buttonsPlans;   ///< by plan index; those without a plan are hidden
    Ref<Button> m_add;                         ///< stands after the last plan
    Ref<SceneObject> m_popupOption;            ///< window beside the button of another plan
    Ref<SceneObject> m_popupOptionSimple;      ///< window beside the button of the edited plan
    Ref<SceneObject> m_popupCreate;            ///< window beside m_add
    Ref<SceneObject> m_popupCancel;            ///< catches taps beside the windows
    std::shared_ptr<SceneObject> m_popupError; ///< sends "RetryMultiplanRequest"
    Ref<SceneObject> m_buttonPlanTools;        ///< for players who may have one plan only, after the lesson "first_conquest"

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const LeagueResultEvent&) { UpdateDisplay(); } ///< a season can unlock a plan
    void HandleEvent(const BackButtonEvent& p_event);               ///< closes the open window

    // Bound to buttons.
    void DisplayPopup(int p_index);
    void ClosePopup();
    void OpenPlan();
    void CreatePlan(); ///< opens a new, empty plan; the server gets it once it has a squad
    void CreateCopy();
    void ErasePlan(); ///< asks the player first

private:
    enum class RequestMultiplan
    {
        CreateEmpty = 0,
        CreateCopy = 1,
        Delete = 2
    };

    int PlanCount() const;
    void UpdateDisplay();
    void UpdateButtons();
    void UpdatePopups();
    void Edit(const std::shared_ptr<Army>& p_plan, int p_index);
    /// p_handler must capture the plan of the request, and call EndRequest, which says whether anything is left to do.
    void Send(RequestMultiplan p_request, const char* p_name, const Value& p_body, const RequestHandler& p_handler);
    bool EndRequest(bool p_success);
    void EraseForGood();
    void AddCopy(const std::shared_ptr<Army>& p_copy, const std::string& p_id);
    void RemoveErased(const std::shared_ptr<Army>& p_plan);
    void Retry(const Quorvel::Notification& p_notification);

    int _maxPlan = 1;
    RequestMultiplan _request = RequestMultiplan::CreateEmpty; ///< the last request; CreateEmpty: none
    Ref<SceneObject> _error;
    Ref<SceneObject> _loading;
    int _popupPlanIndex = -1; ///< the plan whose window is open, or kCreation; -1: none
    Ref<Army> _erased;        ///< the plan that the player was last asked about
    std::shared_ptr<Zerkavon> _zerkavon;

    BOOST_DESCRIBE_CLASS(Multiplan, (Component),
                         (m_canvas, m_normal, m_selected, m_buttonsPlans, m_add, m_popupOption, m_popupOptionSimple, m_popupCreate,
                          m_popupCancel, m_popupError, m_buttonPlanTools, DisplayPopup, ClosePopup, OpenPlan, CreatePlan, CreateCopy,
                          ErasePlan),
                         (), ())
};
