#pragma once
// Shows the news: the list with its cells, and the badge with the number of unread items.
#include "core/event/NotificationSystem.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"

#include <memory>

class Image;
class NewObject;
class Text;

/// One item of the list.
class NewDisplay : public Component
{
public:
    Ref<SceneObject> Button; ///< opens the item's link; hidden when the item lacks a link or a name for the button
    Ref<Text> ButtonName;
    Ref<Text> Title;
    Ref<Text> Description;
    Ref<Text> DateLabel; ///< may be absent
    Ref<Image> Background;
    Ref<Image> Icon;
    Color NormalColor;
    Color AlternateColor; ///< for every second row

    void InitNew(int p_id, const std::shared_ptr<NewObject>& p_newObject);
    void OnButtonClick();

private:
    std::shared_ptr<NewObject> _data;

    BOOST_DESCRIBE_CLASS(NewDisplay, (Component),
                         (Button, ButtonName, Title, Description, DateLabel, Background, Icon, NormalColor, AlternateColor, OnButtonClick),
                         (), ())
};

/// The list of news. Closing it marks everything as read.
class NewPopupDisplay : public Component,
                        public Hears<NewPopupDisplay, NewsUpdatedEvent>
{
public:
    std::shared_ptr<SceneObject> m_cell; ///< template with a NewDisplay
    Ref<SceneObject> CellParent;

    void Start() override;
    void OnDestroy() override;
    void HandleEvent(const NewsUpdatedEvent&) { UpdateList(); }

    void UpdateList();

private:
    BOOST_DESCRIBE_CLASS(NewPopupDisplay, (Component), (m_cell, CellParent), (), ())
};

class NewsBadgeDisplay : public Component,
                         public Hears<NewsBadgeDisplay, NewsUpdatedEvent>
{
public:
    Ref<Text> NotificationBadgeCount;
    Ref<Image> NotificationBadge;

    void Start() override;
    void HandleEvent(const NewsUpdatedEvent&) { UpdateDisplay(); }

    void UpdateDisplay();

private:
    BOOST_DESCRIBE_CLASS(NewsBadgeDisplay, (Component), (NotificationBadgeCount, NotificationBadge), (), ())
};
