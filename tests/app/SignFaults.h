#pragma once
// Finds signs over the camp and markers on the world map that overlap each other or another picture of the interface.
#include "base/view/LevelLabels.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasWalk.h"
#include "world/map/BattleDisplay.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/OpenOutpost.h"

#include <algorithm>
#include <fmt/format.h>
#include <set>
#include <string>
#include <vector>

namespace SignFaults
{
struct Picture
{
    Rect m_room;
    const SceneObject* m_object;
    const SceneObject* m_sign; ///< the sign or marker with this picture; null for other pictures
};

/// The sign or marker that the picture belongs to; null for none.
inline const SceneObject* SignOf(const SceneObject& p_picture, const Canvas& p_canvas)
{
    if (const auto* const battle = p_picture.GetComponentInParent<BattleDisplay>())
        return &battle->Owner();
    if (const auto* const outpost = p_picture.GetComponentInParent<OpenOutpost>())
        return &outpost->Owner();
    if (p_canvas.m_mode == CanvasMode::World)
        return &p_canvas.Owner();
    for (const SceneObject* part = &p_picture; part->Parent(); part = part->Parent())
        if (part->Parent()->GetComponent<LevelLabels>())
            return part;
    return nullptr;
}

inline std::vector<Picture> OnScreen()
{
    std::vector<Picture> pictures;
    const Rect screen{{0, 0}, Graphics::Size()};
    for (const Canvas* canvas : Canvas::InDrawingOrder())
    {
        const bool isInScene = canvas->m_mode == CanvasMode::World;
        if (isInScene && (!canvas->m_facesCamera || !canvas->IsShownBy(canvas->DrawingCamera())))
            continue;
        for (const VisibleGraphic& visible : CanvasWalk(*canvas).m_graphics)
        {
            const SceneObject& object = visible.m_graphic->Owner();
            const Rect room = visible.m_graphic->GetRect().ScreenRect();
            const SceneObject* const sign = SignOf(object, *canvas);
            const bool isScenery = !sign && object.GetComponentInParent<WorldMapPopup>();
            if (visible.m_alpha * visible.m_graphic->m_color.a > 0 && dynamic_cast<const Image*>(visible.m_graphic) && !isScenery &&
                room.Overlaps(screen))
                pictures.push_back({room, &object, sign});
        }
    }
    return pictures;
}

/// Whether two pictures overlap by more than their empty corners.
inline bool Overlap(const Rect& p_a, const Rect& p_b)
{
    const glm::vec2 shared = glm::min(p_a.Max(), p_b.Max()) - glm::max(p_a.m_min, p_b.m_min);
    const glm::vec2 free = glm::min(p_a.m_size, p_b.m_size) * 0.15f;
    return shared.x > free.x && shared.y > free.y;
}

/// A line for each sign and each thing that overlaps it.
inline std::set<std::string> Now()
{
    std::set<std::string> faults;
    const std::vector<Picture> pictures = OnScreen();
    for (const Picture& seen : pictures)
        for (const Picture& other : pictures)
            if (seen.m_sign && seen.m_sign != other.m_sign && Overlap(seen.m_room, other.m_room))
                faults.insert(fmt::format("{} lies below {}", seen.m_sign->Path(), (other.m_sign ? other.m_sign : other.m_object)->Path()));
    return faults;
}
} // namespace SignFaults
