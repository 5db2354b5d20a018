/*
 * Holds the choices and texts of a guild's form. The Switch methods move a choice by a step,
 * redraw it and tell the owner through a callback; a step of 0 only redraws, which Start and the
 * setters use. Awake picks a random banner and symbol, so that Start has something to draw. The
 * counts come from the server's content and may still be 0.
 */
#include "social/guild/GuildConfigDisplay.h"

#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"
#include "engine/object/PlainText.h"
#include "engine/platform/Random.h"
#include "engine/ui/widget/InputField.h"
#include "session/content/ContentRevisionSystem.h"
#include "session/content/LeagueContent.h"
#include "social/guild/GuildBannerDisplay.h"
#include "social/guild/GuildUnlock.h"

#include <algorithm>

namespace
{
/// The next index, which wraps around at both ends. Unchanged when p_count is 0: the server's content hasn't arrived yet.
int Step(int p_current, int p_step, int p_count)
{
    if (p_count < 1)
        return p_current;
    // The remainder keeps the sign of the dividend. With 5 entries, a step of 1 from 4 gives 0,
    // and a step of -1 from 0 gives -1, which becomes 4.
    const int next = (p_current + p_step) % p_count;
    return next < 0 ? p_count - 1 : next;
}

/// The text as other players will see it.
std::string TextOf(const Ref<InputField>& p_input)
{
    return p_input ? PlainText(p_input->m_text) : "";
}
} // namespace

void GuildConfigDisplay::Awake()
{
    const GuildContent& guilds = ContentRevisionSystem::m_guildData;
    // The upper bound stays at 1 or more, even while the count is still 0.
    _currentBannerId = Random::Range(0, std::max(guilds.MaxBannerCount(), 1));
    _currentSymbolId = Random::Range(0, std::max(guilds.MaxSymbolCount(), 1));
}

void GuildConfigDisplay::Start()
{
    if (m_priceContainer)
        m_priceContainer->UpdateWithFirst(ContentRevisionSystem::m_guildData.GuildCreationPrice());
    SwitchBanner(0);
    SwitchSymbol(0);
    SwitchCondition(0);
    GuildNameEdit();
}

// --- The choices ---

void GuildConfigDisplay::SwitchBanner(int p_switch)
{
    const int count = ContentRevisionSystem::m_guildData.MaxBannerCount();
    _currentBannerId = Step(_currentBannerId, p_switch, count);
    for (const Ref<GuildBannerDisplay>& display : {m_bannerDisplay, m_bannerSelectionDisplay})
        if (display && count > 0)
            display->SetBanner(_currentBannerId);
    // Also called for a step of 0, so the owner hears of the first drawing and of ids that were
    // set.
    if (OnBannerEdit)
        OnBannerEdit();
}

void GuildConfigDisplay::SwitchSymbol(int p_switch)
{
    const int count = ContentRevisionSystem::m_guildData.MaxSymbolCount();
    _currentSymbolId = Step(_currentSymbolId, p_switch, count);
    for (const Ref<GuildBannerDisplay>& display : {m_bannerDisplay, m_bannerSelectionDisplay})
        if (display && count > 0)
            display->SetSymbol(_currentSymbolId);
    if (OnBannerEdit)
        OnBannerEdit();
}

void GuildConfigDisplay::SwitchCondition(int p_switch)
{
    const auto& leagues = LeagueContent::Leagues();
    const int last = static_cast<int>(leagues.size()) - 1;
    if (last < 1)
        return;
    // Runs through 1 to last and skips index 0. With 5 leagues last is 4: a step of 1 from 4 gives
    // 5 % 4 = 1, from 3 it gives 0, which becomes 4, and a step of -1 from 1 also ends at 4.
    const int next = (_leagueFilterIndex + p_switch) % last;
    _leagueFilterIndex = next <= 0 ? last : next;
    OptionalParts::Write(m_textLeagueFilter, GuildUnlock::ConditionText(LeagueFilterNameKey()));
    if (OnConditionEdit)
        OnConditionEdit();
}

void GuildConfigDisplay::SetBannerID(int p_id)
{
    _currentBannerId = p_id;
    // Draws the banner and brings the id into range: with 5 banners, 7 becomes 2.
    SwitchBanner(0);
}

void GuildConfigDisplay::SetSymbolID(int p_id)
{
    _currentSymbolId = p_id;
    SwitchSymbol(0);
}

std::string GuildConfigDisplay::LeagueFilterNameKey() const
{
    const auto& leagues = LeagueContent::Leagues();
    // A negative index turns into a huge one, so the single comparison below covers both ends.
    const auto index = static_cast<std::size_t>(_leagueFilterIndex);
    return index < leagues.size() ? leagues[index]->m_name : "";
}

void GuildConfigDisplay::SetLeagueFilterNameKey(const std::string& p_nameKey)
{
    // Index 1 is the lowest choice, "any league", also for a guild that requires the first league or an unknown one.
    _leagueFilterIndex = std::max(LeagueContent::IndexOf(LeagueContent::Reward(p_nameKey)), 1);
    SwitchCondition(0);
}

// --- The texts ---

std::string GuildConfigDisplay::Name() const
{
    return TextOf(m_inputFieldName);
}

std::string GuildConfigDisplay::Message() const
{
    return TextOf(m_inputFieldMessage);
}

void GuildConfigDisplay::SetMessage(const std::string& p_message)
{
    if (m_inputFieldMessage)
        m_inputFieldMessage->SetText(p_message);
}

void GuildConfigDisplay::GuildNameEdit()
{
    // Counts the letters of Name(), the text after PlainText, and not those of the raw input.
    if (OnNameEdit)
        OnNameEdit(CountLetters(Name()) >= MIN_NAME_LENGTH);
}

void GuildConfigDisplay::GuildMessageEdit()
{
    if (OnMessageEdit)
        OnMessageEdit();
}
