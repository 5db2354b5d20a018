/*
 * Gives the room on the screen to markers and names in a fixed order, and names that come later
 * have to give way. LateUpdate compares hashes and calls PlaceNames only when Scene() differs from
 * the last one or HandleEvent has cleared it. PlaceNames then refills _covers and _taken, which
 * IsCovered and Touches read, so both describe the latest pass. Names are hidden by disabling the
 * text and not the object, which leaves the hash of MixShown unchanged.
 */
#include "world/map/MarkerNames.h"

#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/Text.h"
#include "presentation/camera/ClearView.h"
#include "world/map/BattleDisplay.h"
#include "world/map/OpenWorldmap.h"
#include "world/outpost/OpenOutpost.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace
{
/// Adds the active objects to the hash, but not their positions.
void MixShown(std::uint64_t& p_hash, const SceneObject& p_object)
{
    // The address stands for the object, so showing one object in place of another changes the
    // hash. An inactive child is skipped with all that lies below it.
    Fingerprints::Mix(p_hash, reinterpret_cast<std::uintptr_t>(&p_object));
    for (std::size_t i = 0; i < p_object.ChildCount(); ++i)
        if (const SceneObject& child = p_object.ChildAt(i); child.IsActiveSelf())
            MixShown(p_hash, child);
}
} // namespace

void MarkerNames::Start()
{
    NotificationSystem::Subscribe(this);
    if (const auto* const place = GetComponent<RectTransform>())
        _map = place->GetCanvas();
    if (const auto opener = World::Current().FindComponent<OpenWorldmap>())
        _interface = opener->GetComponent<Canvas>();
}

// --- What covers the names ---

std::vector<Rect> MarkerNames::Covers() const
{
    constexpr float kGap = 8; ///< units between a name and what covers the map
    std::vector<Rect> covers;
    for (const auto& canvas : {_map, _interface})
        if (canvas)
            std::ranges::copy(ClearView::Covers(*canvas, Owner(), kGap), std::back_inserter(covers));
    return covers;
}

bool MarkerNames::IsCovered(const Rect& p_room) const
{
    return std::ranges::any_of(_covers, [&](const Rect& p_cover) { return p_cover.Overlaps(p_room); });
}

bool MarkerNames::Touches(const Rect& p_room, const SceneObject& p_marker) const
{
    // A name's entry has a null marker, which never equals &p_marker, so it blocks the names of
    // all markers. A marker's own pictures don't block its name.
    return std::ranges::any_of(_taken,
                               [&](const Taken& p_taken) { return p_taken.m_marker != &p_marker && p_taken.m_room.Overlaps(p_room); });
}

void MarkerNames::TakeRoom(const OpenOutpost& p_outpost)
{
    if (const auto& shield = p_outpost.m_shieldText; shield && shield->Owner().IsActive())
        _taken.push_back({Letters(*shield), &p_outpost.Owner()});
    if (p_outpost.m_image)
        _taken.push_back({p_outpost.m_image->GetRect().ScreenRect(), &p_outpost.Owner()});
    for (const auto& part : {p_outpost.m_underAttack, p_outpost.m_harvestButton})
        if (part && part->IsActive())
            _taken.push_back({part->GetComponent<RectTransform>()->ScreenRect(), &p_outpost.Owner()});
}

// --- Names ---

void MarkerNames::ShowTitle(const OpenOutpost& p_outpost)
{
    if (!p_outpost.m_title)
        return;
    const Rect room = Letters(*p_outpost.m_title);
    const bool isFree = !Touches(room, p_outpost.Owner());
    p_outpost.m_title->SetEnabled(isFree && !IsCovered(room));
    // A title that touches something takes no room, so it doesn't push later names away. A free
    // one takes its room even when it is covered.
    if (isFree)
        _taken.push_back({room, nullptr});
}

void MarkerNames::FindRoom(BattleDisplay& p_battle)
{
    for (const int line : {0, 1})
    {
        // The name must move before it is measured, since Letters reads its place on the screen.
        p_battle.PlaceName(line);
        const Rect room = Letters(*p_battle.m_name);
        if (Touches(room, p_battle.Owner()))
            continue;
        // A name under a button keeps its room, so that the others don't change their lines while the map moves.
        p_battle.m_name->SetEnabled(!IsCovered(room));
        _taken.push_back({room, nullptr});
        return;
    }
    p_battle.m_name->SetEnabled(false);
}

void MarkerNames::PlaceNames()
{
    _covers = Covers();
    _taken.clear();
    std::vector<BattleDisplay*> battles;
    std::vector<OpenOutpost*> outposts;
    for (const auto& slot : Owner().Children())
        for (std::size_t i = 0; i < slot->ChildCount(); ++i)
        {
            const SceneObject& marker = slot->ChildAt(i);
            if (marker.IsDestroyed() || !marker.IsActive())
                continue;
            if (auto* const battle = marker.GetComponent<BattleDisplay>())
                battles.push_back(battle);
            if (auto* const outpost = marker.GetComponent<OpenOutpost>())
                outposts.push_back(outpost);
        }
    // All pictures take their room before the first name is tried. Otherwise a name could settle
    // where a later marker's picture lies.
    for (const BattleDisplay* battle : battles)
        if (battle->m_image)
            _taken.push_back({battle->m_image->GetRect().ScreenRect(), &battle->Owner()});
    for (const OpenOutpost* outpost : outposts)
        TakeRoom(*outpost);
    for (const OpenOutpost* outpost : outposts)
        ShowTitle(*outpost);
    // The campaign's battle comes first: it is the player's next goal.
    std::ranges::stable_partition(battles, [](const BattleDisplay* p_battle) { return p_battle->IsCampaign(); });
    // Earlier names win the room. The stable partition leaves the other battles in the order of
    // their slots, so an unchanged map gives the same result again.
    for (BattleDisplay* battle : battles)
        if (battle->m_name && !battle->m_name->m_text.empty())
            FindRoom(*battle);
}

std::uint64_t MarkerNames::Place() const
{
    const SceneObject* const map = Owner().Parent();
    std::uint64_t hash = map ? HashAll(map->LocalPosition(), map->LocalScale(), _map ? _map->PixelSize() : glm::vec2(0)) : 0;
    // Only whether an animator is enabled counts, so a running clip doesn't by itself change this
    // hash in each frame.
    for (std::size_t i = 0; i < Owner().ChildCount(); ++i)
        for (std::size_t j = 0; j < Owner().ChildAt(i).ChildCount(); ++j)
            if (const auto* const grows = Owner().ChildAt(i).ChildAt(j).GetComponent<Animator>())
                Fingerprints::Mix(hash, HashAll(i, grows->IsEnabled()));
    return hash;
}

std::uint64_t MarkerNames::Scene() const
{
    std::uint64_t hash = Place();
    for (const auto& canvas : {_map, _interface})
        if (canvas)
        {
            // The canvases' scale and size count, because they adapt to their camera or to a new screen only after the names were placed.
            Fingerprints::Mix(hash, HashAll(canvas->Owner().LocalScale(), canvas->GetRect().Size()));
            MixShown(hash, canvas->Owner());
        }
    return hash;
}

void MarkerNames::LateUpdate()
{
    // A map that has just begun to move gets its layout only at the end of the frame, so Place() counts, too.
    const std::uint64_t laidOut = HashAll(Place(), _map ? _map->LaidOut() : 0, _interface ? _interface->LaidOut() : 0);
    // This check spares the walk through both canvases in Scene(). The exchange stores the new
    // value even when _seen is empty, and an empty _seen never equals scene below, so the names
    // are then placed in any case.
    if (std::exchange(_laidOut, laidOut) == laidOut && _seen)
        return; // nothing has changed, as in most frames
    const std::uint64_t scene = Scene();
    if (std::exchange(_seen, scene) == scene)
        return;
    ++_looks;
    PlaceNames();
}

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
    // Scales the letters from the layout's units to pixels: in a box of 200 by 50 units that
    // covers 100 by 25 pixels, letters of 80 by 20 units get 40 by 10 pixels. Neither side of
    // place.Size() may be 0.
    const glm::vec2 size = room.m_size * glm::vec2(width, height) / place.Size();
    return {room.Center() - size * 0.5f, size};
}
