#pragma once
// Keeps the names below the world map's markers apart. Stands on the object that holds the slots.
//
// Where one would touch another, or a picture, that of a battle steps a line lower. When it finds no room there either, it
// waits until the player comes nearer. What belongs to an outpost stays where it is.
#include "engine/object/Component.h"
#include "engine/ui/Rect.h"

#include <vector>

class BattleDisplay;
class Text;

class MarkerNames : public Component
{
public:
    void LateUpdate() override;

    /// The box around the letters on the screen, in pixels.
    static Rect Letters(const Text& p_name);

private:
    void FindRoom(BattleDisplay& p_battle);
    void FindAllTaken();

    struct Taken
    {
        Rect m_room;
        const SceneObject* m_marker; ///< whose own name may touch it; null for a name
    };
    std::vector<Taken> _taken; ///< in this frame, by pictures, names, and what else is written below outposts

    BOOST_DESCRIBE_CLASS(MarkerNames, (Component), (), (), ())
};
