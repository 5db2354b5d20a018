/*
 * Gives each event the smallest refresh that covers it. A changed balance touches one currency, a
 * popup only the visibility of two parts, and a league update only the trophies. Changes of the
 * user or of a storage redraw everything.
 */
#pragma once
// Shows the player's name and guild, the trophies with the progress to the next league, and the balances with the capacity of the storages.
// Updates when its data changes.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"
#include "events/SessionEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "social/League.h"

class GuildDisplay;
class Slider;
class Text;

class UserDisplay : public Component,
                    public Hears<UserDisplay, BankUpdateEvent, UserUpdateEvent, StorageUpgradeEvent, LeagueUpdateEvent, PopupDisplayedEvent>
{
public:
    // Each may be null.
    Ref<Text> m_userName;
    Ref<GuildDisplay> m_guildDisplay;
    Ref<SceneObject> m_trophiesContainer;
    Ref<Text> m_trophies;
    Ref<Slider> m_trophiesSlider;
    Ref<Text> m_freemium, m_freemium2, m_freemium3, m_premium;
    Ref<Slider> m_freemiumSlider, m_freemium2Slider, m_freemium3Slider;

    void Start() override;
    void HandleEvent(const BankUpdateEvent& p_event) { UpdateCurrency(p_event.m_currency); }
    void HandleEvent(const UserUpdateEvent&) { UpdateDisplay(); }
    // An upgraded storage can change a gauge's upper end, not just its value.
    void HandleEvent(const StorageUpgradeEvent&) { UpdateDisplay(); }
    void HandleEvent(const LeagueUpdateEvent&) { UpdateLeague(); }
    void HandleEvent(const PopupDisplayedEvent&) { ShowParts(); }

    // Needs a current user, which it reads without a null check.
    void UpdateDisplay();

private:
    void ShowParts() const;
    void UpdateLeague();
    void UpdateCurrency(CurrencyType p_currency);
    // The caller checks first that the gauge exists.
    static void ShowGauge(Slider& p_gauge, CurrencyType p_currency, int p_value);

    // A widget added above must be listed here too, or code that walks the described members won't
    // find it.
    BOOST_DESCRIBE_CLASS(UserDisplay, (Component),
                         (m_userName, m_guildDisplay, m_trophiesContainer, m_trophies, m_trophiesSlider, m_freemium, m_freemium2,
                          m_freemium3, m_premium, m_freemiumSlider, m_freemium2Slider, m_freemium3Slider),
                         (), ())
};
