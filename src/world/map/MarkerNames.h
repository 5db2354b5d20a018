#pragma once
// Places the names of the world map's markers so that they don't touch. Belongs on the parent of the slots.
//
// A name that would touch another name or marker is hidden, but a battle's name tries the line below first. Names that a button or plate of
// the screen covers, even partly, are hidden, too.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"
#include "events/WorldmapEvents.h"

#include <cstdint>
#include <optional>
#include <vector>

class BattleDisplay;
class Canvas;
class OpenOutpost;
class Text;

class MarkerNames : public Component,
                    public Hears<MarkerNames, WorldmapUpdateEvent>
{
public:
    void Start() override;
    /// Places the names again when the map, its markers, or what covers them has changed.
    void LateUpdate() override;
    /// The markers may be new. Places their names before the next frame is drawn.
    void HandleEvent(const WorldmapUpdateEvent&) { _seen.reset(); }

    /// How often the names have been placed.
    int Looks() const { return _looks; }
    /// The box around the letters on the screen, in pixels.
    static Rect Letters(const Text& p_name);
    /// The boxes of the screen's buttons and plates over the map, in pixels, with a gap around them.
    std::vector<Rect> Covers() const;

private:
    struct Taken
    {
        Rect m_room;
        const SceneObject* m_marker; ///< marker that this room belongs to, whose name may touch it; null for a name
    };
    /// A hash that changes when the map moves or zooms, the screen's size changes, or a battle marker's animation starts or ends. Pressing
    /// a marker doesn't change it.
    std::uint64_t Place() const;
    /// Like Place(), but also changes when something on or above the map appears or disappears, or a canvas changes its size.
    std::uint64_t Scene() const;
    void PlaceNames();
    void TakeRoom(const OpenOutpost& p_outpost);
    void ShowTitle(const OpenOutpost& p_outpost);
    void FindRoom(BattleDisplay& p_battle);
    bool Touches(const Rect& p_room, const SceneObject& p_marker) const;
    bool IsCovered(const Rect& p_room) const;

    Ref<Canvas> _map, _interface;       ///< _interface lies above the map and the open scene
    std::uint64_t _laidOut = 0;         ///< hash of Place() and of both canvases at the last check
    std::optional<std::uint64_t> _seen; ///< Scene() when the names were last placed; none when they must be placed again
    int _looks = 0;
    std::vector<Rect> _covers;
    std::vector<Taken> _taken; ///< room of pictures, placed names, and other parts of outposts

    BOOST_DESCRIBE_CLASS(MarkerNames, (Component), (), (), ())
};
