/*
 * Fills the popup once, in SetOutpost, and keeps the outpost so that Open can load its plan later.
 */
#include "world/outpost/ConfirmOpenOutpost.h"

#include "base/Mine.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "session/Session.h"
#include "world/Outpost.h"
#include "world/OutpostData.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

void ConfirmOpenOutpost::SetOutpost(const std::shared_ptr<Outpost>& p_outpost)
{
    _outpost = p_outpost;
    const auto& mine = p_outpost->Mine();
    // A missing mine, or a mine without a current level, counts as a production of 0, which hides
    // the production part and ends the method early.
    const auto level = mine ? mine->EvolutionCurrent() : nullptr;
    const float production = level ? level->m_productionRate : 0;
    Show(m_conquestLeague, false);
    Show(m_conquestFreemium, production > 0);
    Write(m_name, LanguageManager::GetStringForKey(p_outpost->GetMapName()));
    if (production <= 0)
        return;
    // A production above 0 implies a level and so a mine, which is why mine isn't tested again.
    Draw(m_conquestFreemiumIcon, Money::Icon(mine->m_type));
    // The cast drops the fraction: 1250.8 is shown as 1250, with its digits grouped.
    Write(m_conquestFreemiumProd,
          LanguageManager::GetStringForKey("production.hour.short",
                                           {{"[1]", Quorvel::Utils::GroupNumberSeparated(static_cast<int>(production))}}));
}

void ConfirmOpenOutpost::Open()
{
    if (_outpost && _outpost->Data() && Session::UserCurrent()->IsTutorialDone())
        Session::LoadUserOutpost(_outpost->Data()->m_map);
}
