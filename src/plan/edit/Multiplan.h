#pragma once
// The bar of the plan editor with the plans of the map: the player opens another one, makes one more, empty or like the one he
// edits, or erases one. It appears once he may have several.
//
// A copy and an erasure are the server's first; while it answers, the screen is covered. Whoever leaves all the same has the plans
// that the server says.
#include "core/event/Notification.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/object/Value.h"
#include "events/LeagueEvents.h"
#include "events/TutorialState.h"
#include "net/ParseManager.h"

#include <vector>

class Army;
class Button;
class Canvas;
class Sprite;
class Zerkavon;

class Multiplan : public Component,
                  public Hears<Multiplan, TutorialStateUpdateEvent, LeagueResultEvent>
{
public:
    static constexpr int kCreation = 100; ///< in place of a plan's index: the window for a new plan

    Ref<Canvas> m_canvas;
    std::shared_ptr<Sprite> m_normal;
    std::shared_ptr<Sprite> m_selected;
    std::vector<Ref<Button>> m_buttonsPlans; ///< one for each index
    Ref<Button> m_add;                       ///< stands after the last plan
    // Windows beside the button that opened them.
    Ref<SceneObject> m_popupOption;       ///< of another plan
    Ref<SceneObject> m_popupOptionSimple; ///< of the plan that is edited
    Ref<SceneObject> m_popupCreate;
    Ref<SceneObject> m_popupCancel;            ///< catches the finger beside them
    std::shared_ptr<SceneObject> m_popupError; ///< sends "RetryMultiplanRequest"
    Ref<SceneObject> m_buttonPlanTools;        ///< for players who may have one plan only

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const TutorialStateUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const LeagueResultEvent&) { UpdateDisplay(); } ///< a season can unlock a plan

    // Bound to buttons.
    void DisplayPopup(int p_index);
    void ClosePopup();
    void OpenPlan();
    void CreatePlan(); ///< an empty one, which the server knows once it has a squad
    void CreateCopy();
    void ErasePlan();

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
    /// The answer's handler brings the plan that it is about, and first lets EndRequest say whether there is something to do.
    void Send(RequestMultiplan p_request, const char* p_name, const Value& p_body, const RequestHandler& p_handler);
    bool EndRequest(bool p_success);
    void AddCopy(const std::shared_ptr<Army>& p_copy, const std::string& p_id);
    void RemoveErased(const std::shared_ptr<Army>& p_plan);
    void Retry(const Quorvel::Notification& p_notification);

    int _maxPlan = 1;
    RequestMultiplan _request = RequestMultiplan::CreateEmpty; ///< the last one
    Ref<SceneObject> _error;
    Ref<SceneObject> _loading;
    int _popupPlanIndex = -1; ///< whose window is open
    std::shared_ptr<Zerkavon> _zerkavon;

    BOOST_DESCRIBE_CLASS(Multiplan, (Component),
                         (m_canvas, m_normal, m_selected, m_buttonsPlans, m_add, m_popupOption, m_popupOptionSimple, m_popupCreate,
                          m_popupCancel, m_popupError, m_buttonPlanTools, DisplayPopup, ClosePopup, OpenPlan, CreatePlan, CreateCopy,
                          ErasePlan),
                         (), ())
};
