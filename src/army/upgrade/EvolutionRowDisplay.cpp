/*
 * Fills one list row for an evolution line on top of what the base cell draws: each redraw writes
 * the texts, then the step dots, then the price. The price widget is made once in Awake, while
 * dots are created as longer lines arrive and kept for reuse, so one row can be given line after
 * line.
 */
#include "army/upgrade/EvolutionRowDisplay.h"

#include "army/upgrade/EvolutionDetails.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

void EvolutionRowDisplay::Awake()
{
    UnitEvolutionDisplay::Awake();
    if (m_priceRoom)
        _price = MultiResourcesDisplay::AddDisplayTo(*m_priceRoom, "MultiResourcesDisplayRow");
}

void EvolutionRowDisplay::UpdateDisplay()
{
    UnitEvolutionDisplay::UpdateDisplay();
    if (!_unitEvolution)
        return;
    Write(m_name, LanguageManager::GetStringForKey(_unitEvolution->NameKey()));
    Write(m_description, LanguageManager::GetStringForKey(_unitEvolution->DescriptionKey()));
    Write(m_gain, NextGain(*_unitEvolution));
    ShowSteps();
    ShowPrice();
}

void EvolutionRowDisplay::ShowSteps()
{
    const std::size_t steps = _unitEvolution->Evolutions().size();
    // Dots are added but not destroyed. After a line of 5 steps, a line of 3 leaves the last two
    // dots switched off below.
    while (m_steps && m_step && _dots.size() < steps)
        _dots.emplace_back(Instantiate(*m_step, m_steps.Get()).GetComponent<Image>());
    for (std::size_t step = 0; step < _dots.size(); ++step)
        if (_dots[step])
        {
            _dots[step]->Owner().SetActive(step < steps);
            // At level 2, the dots 0 and 1 count as reached.
            _dots[step]->m_sprite = static_cast<int>(step) < _unitEvolution->Level() ? m_stepReached : m_stepAhead;
        }
}

void EvolutionRowDisplay::ShowPrice()
{
    const UnitEvolution& line = *_unitEvolution;
    // This also guarantees that NextEvolution() is not null where the price is read below.
    const bool isForSale = line.NextEvolution() && !line.Locked() && !line.Upgrading();
    if (m_priceRoom)
        m_priceRoom->Owner().SetActive(isForSale);
    if (_price && isForSale)
        _price->SetPrice(line.NextEvolution()->m_upgrade.m_price);
}
