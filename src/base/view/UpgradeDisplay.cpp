/*
 * Changes the look of a building with its level. SetLevel stores the target and either applies it
 * at once or starts an effect, in which case the change waits for the "CampDisplayUpdate"
 * notification. ChangeLevel then switches parts or creates a model, measures the roof for the
 * upgrade sign and tells the listeners at the end of the frame.
 */
#include "base/view/UpgradeDisplay.h"

#include "base/view/CampNode.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationCenter.h"
#include "core/look/APC.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "world/map/OpenWorldmap.h"

#include <algorithm>

using Quorvel::NotificationCenter;
using Quorvel::Observe;

namespace
{
constexpr char kNewModelAppears[] = "CampDisplayUpdate";
} // namespace

void UpgradeDisplay::Awake()
{
    NotificationCenter::AddObserver(kNewModelAppears, Observe<&UpgradeDisplay::Upgrade>(this));
}

void UpgradeDisplay::OnDestroy()
{
    // Names the same method and object as in Awake, so that no notification reaches a destroyed
    // display.
    NotificationCenter::RemoveObserver(kNewModelAppears, Observe<&UpgradeDisplay::Upgrade>(this));
}

void UpgradeDisplay::SetLevel(int p_newLevel, bool p_animated)
{
    _upgradingToLevel = p_newLevel;
    // Without an effect object there is nothing to wait for, so the level changes at once.
    if (!p_animated || !m_UpgradeFXObject)
        return ChangeLevel();
    if (!OpenWorldmap::WorldmapDisplayed() && !OpenWorldmap::ShouldDisplayWorldMap())
        AudioGlobalEmitter::PostEvent("Action_BuildUp", &Owner());
    // Set before the effect exists, so that a notification sent during its creation would still
    // count.
    _upgrading = true;
    Instantiate(*m_UpgradeFXObject, &Owner()).SetLocalPosition({0, 0, 0});
}

void UpgradeDisplay::Upgrade(const Quorvel::Notification&)
{
    // The notification names no building and reaches each observing display. Only one that waits
    // for its effect reacts, and clearing the flag makes it react once.
    if (!std::exchange(_upgrading, false))
        return;
    ChangeLevel();
    m_onUpgrade.Run();
}

void UpgradeDisplay::ChangeLevel()
{
    // An unchanged level neither rebuilds the model nor tells the listeners.
    if (m_level == _upgradingToLevel)
        return;
    m_level = _upgradingToLevel;
    UpdateDisplay();
    MeasureRoof();
    if (!m_onDisplayChange.IsEmpty())
        StartRoutine(TellDisplayChange());
}

Routine UpgradeDisplay::TellDisplayChange()
{
    // Listeners run after the frame's other work, not in the middle of SetLevel.
    co_await EndOfFrame();
    m_onDisplayChange.Run();
}

void UpgradeDisplay::UpdateDisplay()
{
    if (m_modeInstantiate)
        return CreateModel();
    // Children without a CampNode, such as the upgrade sign, keep their state.
    for (const std::shared_ptr<SceneObject>& part : Owner().Children())
        if (const auto* const node = part->GetComponent<CampNode>())
            part->SetActive(node->HasLevel(m_level));
}

void UpgradeDisplay::CreateModel()
{
    Destroy(_model.Get());
    const std::string name = m_prefix + "_" + std::to_string(m_level);
    // Prefix "hq" and level 3 would look for "hq_3". Without such a template, the building has no
    // model.
    const auto model = Assets::HasTemplate(name) ? Assets::LoadTemplate(name) : nullptr;
    _model = model ? &Instantiate(*model, &Owner()) : nullptr;
    if (_model)
        _model->SetLocalPosition({0, 0, 0});
}

void UpgradeDisplay::MeasureRoof()
{
    constexpr float kOverTheRoof = 0.6f;
    // The model that CreateModel has just destroyed may still be among the children, so destroyed
    // parts are skipped.
    for (const auto& part : Owner().GetComponentsInChildren<ModelRenderer>())
        if (part->m_model && !part->IsDestroyed())
        {
            const glm::vec3 top = Owner().ToLocal(part->Owner().ToWorld({0, part->m_model->Top(), 0}));
            // The sign only ever rises: at height 3, a roof top at 2 gives 2.6 and changes
            // nothing, while a top at 4 lifts it to 4.6.
            m_upgradeSignPos.y = std::max(m_upgradeSignPos.y, top.y + kOverTheRoof);
        }
    if (_upgradeSignInstance)
        _upgradeSignInstance->SetLocalPosition(m_upgradeSignPos);
}

void UpgradeDisplay::UpdateUpgradeSign(bool p_enable)
{
    // Made on the first call, even if that call hides it.
    if (!_upgradeSignInstance && m_upgradeSignTemplate)
    {
        _upgradeSignInstance = Instantiate(*m_upgradeSignTemplate, &Owner());
        _upgradeSignInstance->SetLocalPosition(m_upgradeSignPos);
        _upgradeSignAnimator = _upgradeSignInstance->GetComponentInChildren<Animator>(true);
    }
    // The animator is touched only when the visibility changes, so repeated calls with the same
    // value cost little.
    if (_upgradeSignAnimator && p_enable != _isVisible)
    {
        _upgradeSignAnimator->SetEnabled(true);
        _upgradeSignAnimator->SetBool(APC::Instance().BOOL_IS_VISIBLE, p_enable);
    }
    _isVisible = p_enable;
}
