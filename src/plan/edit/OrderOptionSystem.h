#pragma once
// Opens and closes the wheel that sets the time of a planned order, of its waypoint or of a hero's skill. Only the plan editor's
// scene has an OrderOptionSystem; elsewhere, Open does nothing.
#include "engine/object/Component.h"
#include "presentation/popup/Popup.h"

#include <boost/describe/enum.hpp>

class Timer;

enum class PopupState
{
    Closed = 0,
    Opening = 1,
    Open = 2,
    Closing = 3
};
BOOST_DESCRIBE_ENUM(PopupState, Closed, Opening, Open, Closing)

class OrderOptionSystem : public Component,
                          public Hears<OrderOptionSystem, BackButtonEvent>
{
public:
    std::shared_ptr<SceneObject> m_editOrderTemplate; ///< the wheel, with an OrderOption

    void Awake() override;
    void Update() override;
    void HandleEvent(const BackButtonEvent& p_event);

    /// Throws in scenes without an OrderOptionSystem.
    static PopupState State();
    static void Open(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint);
    static void Close();

    // --- The tutorial ---
    /// During the tutorial, keeps the wheel from opening. Markers that can't be dragged then ignore presses, too.
    static void Disable(bool p_disable);
    static bool Enabled() { return !_instance || !_instance->_disabled; }
    /// The wheel closes only while it shows this time; -1 allows every time.
    static void SetCloseOnlyTime(int p_time);

private:
    bool CanOpen() const;
    void Show(const std::shared_ptr<Timer>& p_timer, bool p_isWaypoint);
    void Enter(PopupState p_state);

    static constexpr float _timeTotal = 0.25f; ///< seconds that opening or closing takes
    static inline Ref<OrderOptionSystem> _instance;

    Ref<SceneObject> _editOrder; ///< the wheel, as long as it is seen
    std::shared_ptr<Timer> _timer;
    float _timeCurrent = 0;
    PopupState _state = PopupState::Closed;
    bool _disabled = false;
    int _closeOnlyTime = -1;

    BOOST_DESCRIBE_CLASS(OrderOptionSystem, (Component), (m_editOrderTemplate), (), ())
};
