#pragma once
// Shows in the scene how full the storages of a currency are.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"
#include "events/SessionEvents.h"

#include <memory>

class SpriteRenderer;
class Texture;

class BankDisplay : public Component,
                    public Hears<BankDisplay, BankUpdateEvent, StorageUpgradeEvent>
{
public:
    CurrencyType m_currency = CurrencyType::Freemium1;
    Ref<SpriteRenderer> m_spriteRenderer;
    std::shared_ptr<Texture> m_tier1, m_tier2, m_tier3, m_tier4; ///< from the emptiest to the fullest

    void Start() override;
    void HandleEvent(const BankUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const StorageUpgradeEvent&) { UpdateDisplay(); }

private:
    void UpdateDisplay();

    BOOST_DESCRIBE_CLASS(BankDisplay, (Component), (m_currency, m_spriteRenderer, m_tier1, m_tier2, m_tier3, m_tier4), (), ())
};
