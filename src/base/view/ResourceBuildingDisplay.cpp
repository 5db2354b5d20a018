/*
 * Decides whether the player may have another mine or storage and sends the purchase, both as an
 * event to listeners and as a request. The type word from the subclass goes into the unlock key,
 * the sprite name and the request name, so changing it changes all three.
 */
#include "base/view/ResourceBuildingDisplay.h"

#include "core/look/SpriteCollection.h"
#include "events/SessionEvents.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>

bool ResourceBuildingDisplay::CanHave(const std::string& p_key, int p_index)
{
    constexpr std::string_view kStorage = "storage.";
    // "storage.Freemium2" also asks for "mine.Freemium2" with -1, so an unlocked mine in any slot
    // is enough.
    const bool isOfUse = !p_key.starts_with(kStorage) || User::BuildingIsUnlocked("mine." + p_key.substr(kStorage.size()), -1);
    return isOfUse && User::BuildingIsUnlocked(p_key, p_index);
}

void ResourceBuildingDisplay::HandleEvent(const BuyResourceBuildingEvent& p_event)
{
    // The next slot may be for sale now.
    if (p_event.m_type == GetBuildingType() && p_event.m_currency == m_currencyType)
        UpdateBuyButton();
}

void ResourceBuildingDisplay::HandleEvent(const UserUpdateEvent&)
{
    if (Session::UserCurrent()->IsTutorialDone())
        UpdateInteraction();
}

std::string ResourceBuildingDisplay::CurrencyName() const
{
    // A value without a described name gives an empty string.
    return boost::describe::enum_to_string(m_currencyType, "");
}

bool ResourceBuildingDisplay::IsUnlocked() const
{
    return CanHave(GetBuildingType() + "." + CurrencyName(), m_index);
}

std::shared_ptr<Sprite> ResourceBuildingDisplay::GetBuyButtonSprite() const
{
    // The whole name is lowered, as in "unlock.building.storage.freemium1".
    return SpriteCollection::Get(boost::algorithm::to_lower_copy("unlock.building." + GetBuildingType() + "." + CurrencyName()));
}

void ResourceBuildingDisplay::SendBuyNotification()
{
    NotificationSystem::Publish(BuyResourceBuildingEvent{GetBuildingType(), m_currencyType});
}

void ResourceBuildingDisplay::SendBuyRequest()
{
    // For a mine this sends "mines_buy". Unlike the event, the request also carries the slot.
    SendBuy(GetBuildingType() + "s_buy", Value::Of({{"index", m_index}, {"resource_type", CurrencyName()}}));
}
