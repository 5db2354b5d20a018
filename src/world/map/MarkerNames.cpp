#include "world/map/MarkerNames.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "world/map/BattleDisplay.h"
#include "world/outpost/OpenOutpost.h"

#include <algorithm>

Rect MarkerNames::Letters(const Text& p_name)
{
    const auto& place = *p_name.GetComponent<RectTransform>();
    const TextLayout& letters = p_name.Layout();
    float width = 0, height = 0;
    for (const TextLine& line : letters.m_lines)
    {
        width = std::max(width, line.m_width);
        height += line.m_height;
    }
    const Rect room = place.ScreenRect();
    const glm::vec2 size = room.m_size * glm::vec2(width, height) / place.Size();
    return {room.Center() - size * 0.5f, size};
}

void MarkerNames::FindRoom(BattleDisplay& p_battle)
{
    const auto touches = [&](const Rect& p_room)
    {
        return std::ranges::any_of(_taken, [&](const Taken& p_taken)
                                   { return p_taken.m_marker != &p_battle.Owner() && p_taken.m_room.Overlaps(p_room); });
    };
    for (const int line : {0, 1})
    {
        p_battle.PlaceName(line);
        const Rect room = Letters(*p_battle.m_name);
        if (touches(room))
            continue;
        p_battle.m_name->SetEnabled(true);
        _taken.push_back({room, nullptr});
        return;
    }
    p_battle.m_name->SetEnabled(false);
}

void MarkerNames::FindAllTaken()
{
    _taken.clear();
    const auto take = [&](const auto& p_part, const SceneObject* p_marker)
    {
        if (p_part && p_part->IsActive())
            _taken.push_back({p_part->template GetComponent<RectTransform>()->ScreenRect(), p_marker});
    };
    for (const auto& battle : Owner().GetComponentsInChildren<BattleDisplay>())
        if (battle->m_image)
            take(&battle->m_image->Owner(), &battle->Owner());
    for (const auto& outpost : Owner().GetComponentsInChildren<OpenOutpost>())
    {
        for (const auto& text : {outpost->m_title, outpost->m_shieldText})
            if (text && text->Owner().IsActive())
                _taken.push_back({Letters(*text), nullptr});
        if (outpost->m_image)
            take(&outpost->m_image->Owner(), nullptr);
        take(outpost->m_underAttack, nullptr);
        take(outpost->m_harvestButton, nullptr);
    }
}

void MarkerNames::LateUpdate()
{
    FindAllTaken();
    // The campaign's comes first: it leads on.
    auto battles = Owner().GetComponentsInChildren<BattleDisplay>();
    std::ranges::stable_partition(battles, [](const auto& p_battle) { return p_battle->IsCampaign(); });
    for (const auto& battle : battles)
        if (battle->m_name && !battle->m_name->m_text.empty())
            FindRoom(*battle);
}
