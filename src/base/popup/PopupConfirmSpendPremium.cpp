#include "base/popup/PopupConfirmSpendPremium.h"

#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"

#include <boost/algorithm/string/replace.hpp>

PopupConfirmSpendPremium* PopupConfirmSpendPremium::Create()
{
    SceneObject* const popup =
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupConfirmSpendPremium"), BlurMode::Normal, false, false);
    return popup ? popup->GetComponent<PopupConfirmSpendPremium>() : nullptr;
}

void PopupConfirmSpendPremium::UpdateWith(int p_premiumPrice, const std::string& p_title, const std::string& p_description,
                                          const std::string& p_button)
{
    _premiumPrice = p_premiumPrice;
    const std::string price = std::to_string(p_premiumPrice);
    if (m_premiumPrice)
        m_premiumPrice->m_text = price;
    if (m_title)
        m_title->m_text = p_title;
    if (m_description)
        m_description->m_text = boost::replace_all_copy(p_description, "[NB]", price);
    if (m_button && !p_button.empty())
        m_button->m_text = p_button;
}
