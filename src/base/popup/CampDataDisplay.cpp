/*
 * Keeps a camp's data and level, draws its name and troop from them, and passes the unit and the
 * level on to the troop popup. SetCampData has to come first, since OpenUnitInfo does nothing
 * without data.
 */
#include "base/popup/CampDataDisplay.h"

#include "army/card/UnitDataDisplay.h"
#include "base/CampDataBase.h"
#include "base/popup/UnitInfoDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/pool/Prefabs.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/User.h"

void CampDataDisplay::SetCampData(const std::shared_ptr<CampData>& p_campData, const std::shared_ptr<CampEvolution>& p_campUpgrade)
{
    _campData = p_campData;
    _campUpgrade = p_campUpgrade;
    // Null data leaves the last name and picture on screen, while OpenUnitInfo stops reacting.
    if (_campData)
        UpdateDisplay();
}

void CampDataDisplay::UpdateDisplay()
{
    // Without a level the placeholder is replaced by itself and stays in the name. At level 4 it
    // becomes "4".
    const std::string level = _campUpgrade ? std::to_string(_campUpgrade->m_upgrade.m_level) : "[1]";
    OptionalParts::Write(m_name, Quorvel::LanguageManager::GetStringForKey(_campData->m_nameKey, {{"[1]", level}}));
    if (_campData->m_unit)
        OptionalParts::Draw(m_unitImage, _campData->m_unit->ImageFull());
}

void CampDataDisplay::OpenUnitInfo()
{
    if (!_campData || !_campData->m_unit || !Session::UserCurrent()->IsTutorialDone())
        return;
    UnitDataDisplay::OpenPopup(Prefabs::PopupTroopInfo(), _campData->m_unit, false,
                               [this](const SceneObject& p_window)
                               {
                                   // A window without these numbers still opens, just without the
                                   // camp's level.
                                   if (auto* const numbers = p_window.GetComponent<UnitInfoDisplay>())
                                       numbers->SetData(_campData->m_unit, _campUpgrade);
                               });
}
