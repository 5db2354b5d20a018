#pragma once
// Keeps the names below the world map's markers apart, and shows none that could be read only in part. Stands on the object that
// holds the slots.
//
// Where one would touch another, or a picture, that of a battle steps a line lower. When it finds no room there either, it
// waits until the player comes nearer. What belongs to an outpost stays where it is. Below the screen's buttons and plates
// names hide until the map has moved on.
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
    /// Looks again once the map has moved, or its markers and what lies over them are others.
    void LateUpdate() override;
    /// All markers are new, and shall not be seen as they come.
    void HandleEvent(const WorldmapUpdateEvent&) { _seen.reset(); }

    /// Another number whenever it has looked again.
    int Looks() const { return _looks; }
    /// The box around the letters on the screen, in pixels.
    static Rect Letters(const Text& p_name);
    /// What lies over the map on the screen, with the gap around it that names keep free; in pixels.
    std::vector<Rect> Covers() const;

private:
    struct Taken
    {
        Rect m_room;
        const SceneObject* m_marker; ///< whose own name may touch it; null for a name
    };
    /// Another number once the map has moved, or a marker that comes has grown. One that is pressed only shrinks for a moment.
    std::uint64_t Place() const;
    /// Once anything on it or over it has come or gone, too. What only bobs doesn't count.
    std::uint64_t Scene() const;
    void PlaceNames();
    void TakeRoom(const OpenOutpost& p_outpost);
    void ShowTitle(const OpenOutpost& p_outpost);
    void FindRoom(BattleDisplay& p_battle);
    bool Touches(const Rect& p_room, const SceneObject& p_marker) const;
    bool IsCovered(const Rect& p_room) const;

    Ref<Canvas> _map, _interface;       ///< the second one lies over both the map and the scene below
    std::uint64_t _laidOut = 0;         ///< both, when they last changed in any way
    std::optional<std::uint64_t> _seen; ///< at which names were last placed
    int _looks = 0;
    std::vector<Rect> _covers;
    std::vector<Taken> _taken; ///< by pictures, names, and what else is written below outposts

    BOOST_DESCRIBE_CLASS(MarkerNames, (Component), (), (), ())
};
