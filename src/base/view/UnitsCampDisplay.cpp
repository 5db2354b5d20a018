/*
 * Shows units on their training places and plays the start and end of each training through a
 * sequence. UpdateTimer starts the units not shown yet, and _heroSequencePlayed remembers who
 * stands where, so that the end goes to the same place as the start. A training that ends while
 * the place can't be seen leaves a mark with the user, and a routine started by later events or
 * display updates plays it then. The sequence context has to exist before the first unit is shown.
 */
#include "base/view/UnitsCampDisplay.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/view/UpgradeDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"

#include <algorithm>

void UnitsCampDisplay::Start()
{
    // Made before anything else here, because TriggerRing writes into it without a check. Without
    // a parent object, the entry holds an empty value.
    _sequenceContext = Value::Of({{"unit_parent", m_heroUpgradeParent ? Value(Share(*m_heroUpgradeParent)) : Value()}}).AsDictionary();
    if (CanPlaySequence())
        PlaySequence();
    BuildingDisplay::Start();
    Focus();
}

void UnitsCampDisplay::PlaySequence()
{
    SequenceSystem::PlaySequence(m_heroUpgradeSequence, _sequenceContext, *this, Owner(), nullptr);
}

void UnitsCampDisplay::HandleEvent(const WorldmapDisplayEvent& p_event)
{
    // The event also comes when the map opens, but only its closing can bring the camp into view.
    if (!p_event.m_isDisplayed)
        Focus();
}

void UnitsCampDisplay::HandleEvent(const PopupDisplayedEvent&)
{
    // Popups decide whether the place can be seen, so this may be the moment to play waiting
    // marks.
    ShowDelayedAnimation();
    UpdateAvailableUpgradeDisplay();
}

void UnitsCampDisplay::FocusCamera(const char* p_name)
{
    SequenceSystem::PlaySequence(GlobalDataManager::Data().m_sequenceNewCamp, Value::Of({{"cameraFocus", p_name}}).AsDictionary(), *this,
                                 Owner(), nullptr);
}

SceneObject* UnitsCampDisplay::OpenGround(std::string_view p_template)
{
    SceneObject* const popup = PopupSystem::CreateAndShowPopup(Assets::LoadTemplate(p_template), BlurMode::NoBlur, false, false);
    if (popup)
        AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace", &Owner());
    return popup;
}

// --- Look ---

int UnitsCampDisplay::GetCurrentBuildingLevel() const
{
    return Session::UserCurrent()->MasterLockLevel();
}

/// Popups that allow zooming leave the place visible.
bool UnitsCampDisplay::CanShowUpgrade() const
{
    return !OpenWorldmap::WorldmapDisplayed() && !PopupSystem::DisplayingBlockingPopup();
}

void UnitsCampDisplay::UpdateUpgradeDisplay(bool p_animated)
{
    BuildingDisplay::UpdateUpgradeDisplay(p_animated);
    UpdateAvailableUpgradeDisplay();
    ShowDelayedAnimation();
}

void UnitsCampDisplay::UpdateAvailableUpgradeDisplay()
{
    if (!m_upgradeDisplay || !IsUnlocked() || CanBuy())
        return;
    const auto canLearn = [this](const std::shared_ptr<UnitData>& p_unit)
    {
        // The unit must be of this place's kind, owned, not in training (its ring is below 0) and
        // ready for an upgrade. Roster errors other than NoUnit don't rule it out.
        return p_unit->m_isHero == m_displayHeroes && !HasAny(Roster::HasUnit(p_unit), RosterError::NoUnit) &&
               UnitEvolutionsContainer::GetRingForUnit(p_unit) < 0 && UnitEvolutionsContainer::CanUpgradeUnit(p_unit);
    };
    // CanUpgrade is asked first, which spares the search through all units when it says no.
    m_upgradeDisplay->UpdateUpgradeSign(UnitEvolutionsContainer::CanUpgrade() && std::ranges::any_of(Session::AllUnits(), canLearn));
}

// --- Running trainings ---

UnitsCampDisplay::Trainings UnitsCampDisplay::GetUpgradingEvolution() const
{
    return UnitEvolutionsContainer::GetUpgradingEvolution(m_displayHeroes, !m_displayHeroes);
}

void UnitsCampDisplay::UpdateTimer()
{
    const Trainings trainings = GetUpgradingEvolution();
    // Runs again in each update; units already shown are skipped by StartHeroUpgradeAnimation.
    for (const auto& training : trainings)
        StartHeroUpgradeAnimation(training->UnitData());
    // With two trainings, or for a unit without a next evolution, the timer is hidden.
    const auto next = trainings.size() == 1 && m_showTimer ? trainings.front()->NextEvolution() : nullptr;
    if (!next)
        return HideTimer();
    const auto& unit = trainings.front()->UnitData();
    ShowTimer(trainings.front()->UpgradeTimeLeft(), next->m_upgrade.m_duration, unit->m_iconHead, !unit->m_isHero);
}

/// The unit's training place. For a unit that has left it, the first that shows no unit; -1 when there is none.
int UnitsCampDisplay::FindRing(const std::shared_ptr<UnitData>& p_unit) const
{
    const int own = UnitEvolutionsContainer::GetRingForUnit(p_unit);
    // Only the places usable now are searched, so their number must not exceed the array's size.
    // With two usable places and the first one taken, the result is 1; with both taken, it is -1.
    // The unit's own place wins even if another unit is still shown there.
    const auto usable = _heroSequencePlayed.begin() + UnitEvolutionsContainer::GetMaxConcurrentEvolution();
    const auto free = std::find(_heroSequencePlayed.begin(), usable, nullptr);
    return own >= 0 ? own : free == usable ? -1 : static_cast<int>(free - _heroSequencePlayed.begin());
}

void UnitsCampDisplay::TriggerRing(const char* p_event, std::size_t p_ring, const UnitData& p_unit)
{
    // One context serves all places, so it must describe this unit before the event goes out. A
    // unit without a model gives an empty value.
    _sequenceContext->Set("unit_prefab", p_unit.m_model.empty() ? Value() : Value(p_unit.m_model.front()));
    if (p_ring < m_evolutionRingPosition.size())
        _sequenceContext->Set("unit_position", m_evolutionRingPosition[p_ring]);
    SequenceSystem::TriggerEvent(*this, p_event + std::to_string(p_ring));
}

void UnitsCampDisplay::StartHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit)
{
    // A unit that is already shown gets -1, so it can't stand on two places.
    const int ring = std::ranges::count(_heroSequencePlayed, p_unit) > 0 ? -1 : FindRing(p_unit);
    // For -1 the cast gives a huge index, so ring must be tested before the array is read.
    const auto index = static_cast<std::size_t>(ring);
    if (ring < 0 || _heroSequencePlayed[index])
        return;
    _heroSequencePlayed[index] = p_unit;
    TriggerRing("StartUpgrade", index, *p_unit);
}

void UnitsCampDisplay::EndHeroUpgradeAnimation(const std::shared_ptr<UnitData>& p_unit)
{
    const auto shown = std::ranges::find(_heroSequencePlayed, p_unit);
    if (shown == _heroSequencePlayed.end())
        return;
    // Frees the place for the next unit. p_unit must not be a reference to this array element, or
    // it would be null in the next line; ShownTrainee therefore returns a copy.
    shown->reset();
    TriggerRing("EndUpgrade", static_cast<std::size_t>(shown - _heroSequencePlayed.begin()), *p_unit);
}

// --- Trainings that have ended ---

void UnitsCampDisplay::HandleEvent(const HeroUpgradeEvent& p_event)
{
    // An event without m_finish, or about the other kind of unit, only refreshes the sign.
    if (p_event.m_finish && p_event.m_unit->m_isHero == m_displayHeroes)
        UnitUpgradeCompleted(p_event.m_unit);
    UpdateAvailableUpgradeDisplay();
}

void UnitsCampDisplay::UnitUpgradeCompleted(const std::shared_ptr<UnitData>& p_unit)
{
    const auto user = Session::UserCurrent();
    // ShowUpgradeCompleted looks for marks by the same prefix and name key, so both must build
    // them alike.
    const std::string mark = GetAnimationUpgradeName() + p_unit->m_nameKey;
    // Out of sight, only the mark is left, and the unit stays on its place until this method runs
    // again.
    if (!CanShowUpgrade())
        return user->AddAnimationUpgradeData(mark, -1);
    // Removing the mark keeps the routine from showing the same end twice.
    user->RemoveAnimationUpgrade(mark);
    Tutorial::DisplayInfo(
        Quorvel::LanguageManager::GetStringForKey(HintKey(), {{"[L]", std::to_string(UnitEvolutionsContainer::GetUnitLevel(p_unit))},
                                                              {"[TROOPS_NAME]", p_unit->LocalizedNamePlural()},
                                                              {"[HERO_NAME]", p_unit->LocalizedName()}}),
        false, std::nullopt, true, false);
    AudioGlobalEmitter::PostEvent("Action_HeroUp", &Owner());
    EndHeroUpgradeAnimation(p_unit);
}

void UnitsCampDisplay::ShowDelayedAnimation()
{
    // One routine plays all marks, so a second one must not run beside it. Without a name there is
    // no prefix to find them by.
    if (!_delayed.IsRunning() && !GetAnimationUpgradeName().empty())
        _delayed = StartRoutine(ShowUpgradeCompleted());
}

/// Shows trainings that ended unseen, one after the other, as if they ended now.
Routine UnitsCampDisplay::ShowUpgradeCompleted()
{
    constexpr float kGlimpse = 0.5f;
    const std::string prefix = GetAnimationUpgradeName();
    std::shared_ptr<UnitData> unit;
    // Visibility is checked in each round. If the place gets hidden during the pause,
    // UnitUpgradeCompleted stores the mark again and the loop ends here; otherwise it removes the
    // mark, which lets the loop move on.
    while (CanShowUpgrade() && Session::UserCurrent()->ShouldTriggerUnitAnimationUpgrade(prefix, unit))
    {
        // A unit no longer in training takes the first free place. If there is none, the player
        // still gets the text.
        StartHeroUpgradeAnimation(unit);
        co_await Seconds(kGlimpse);
        // Asked again because a HeroUpgradeEvent may have removed the mark during the pause.
        if (Session::UserCurrent()->ShouldTriggerAnimationUpgrade(prefix + unit->m_nameKey))
            UnitUpgradeCompleted(unit);
        else
            EndHeroUpgradeAnimation(unit); // its end was shown meanwhile
    }
}
