#pragma once
// The icon on the button of the defence log: one for the log of all maps, another for that of the map whose plan is edited.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"

#include <memory>

class Image;
class Sprite;

class DefenseLogMenuDisplay : public Component,
                              public Hears<DefenseLogMenuDisplay, WorldmapDisplayEvent>
{
public:
    Ref<Image> m_icon;
    std::shared_ptr<Sprite> m_global;
    std::shared_ptr<Sprite> m_filtered;

    void Start() override;
    void HandleEvent(const WorldmapDisplayEvent&) { UpdateDisplay(); }

    void UpdateDisplay();

private:
    BOOST_DESCRIBE_CLASS(DefenseLogMenuDisplay, (Component), (m_icon, m_global, m_filtered, UpdateDisplay), (), ())
};
