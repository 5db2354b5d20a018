#pragma once
// The popup of the forge, with all troops. Selecting a troop opens its training.
#include "core/event/NotificationSystem.h"
#include "core/list/CellSelectionEvent.h"
#include "engine/object/Component.h"

class ForgeCampPopupDisplay : public Component,
                              public Hears<ForgeCampPopupDisplay, CellSelectionEvent>
{
public:
    void Awake() override { NotificationSystem::Subscribe(this); }
    void Start() override;
    void HandleEvent(const CellSelectionEvent& p_event);

    /// Called by the information button.
    void OpenInfo();

private:
    BOOST_DESCRIBE_CLASS(ForgeCampPopupDisplay, (Component), (OpenInfo), (), ())
};
