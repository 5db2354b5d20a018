/*
 * Explains a piece of terrain when it is tapped: the object's tag leads to a setting, and the
 * setting fills a popup made from a template. The open popup is shared by all pieces, so opening
 * one closes the last.
 */
#include "battle/map/MapArea.h"

#include "battle/map/MapAreaDisplay.h"
#include "core/pool/Prefabs.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavMesh.h"
#include "engine/object/World.h"
#include "presentation/input/ElementInteraction.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

namespace
{
constexpr float kInfoHeight = 0.5f;
constexpr float kNearMesh = 0.5f;
} // namespace

const MapAreaSetting* MapArea::FindSetting(std::string_view p_tag)
{
    const auto& areas = GlobalDataManager::Data().m_areas;
    // The tag must match the enumerator's name exactly, including upper and lower case.
    const auto found = std::ranges::find_if(areas, [&](const MapAreaSetting& p_each)
                                            { return p_tag == boost::describe::enum_to_string(p_each.m_ID, ""); });
    return found == areas.end() ? nullptr : &*found;
}

void MapArea::Start()
{
    // Decided once at the start: finishing the tutorial later does not enable the tap on a piece
    // that has already started.
    if (m_interaction)
        m_interaction->Enable(Session::State() == UserState::EditingPassive && Session::UserCurrent()->IsTutorialDone());
}

void MapArea::DisplayInfo()
{
    const MapAreaSetting* const setting = FindSetting(Owner().m_tag);
    const std::shared_ptr<SceneObject> popup = Prefabs::MapAreaInfo();
    if (!setting || !popup)
        return;
    glm::vec3 place = Map::MapPositionFromInput(Input::MousePosition());
    place.y = kInfoHeight;
    // All checks come before CleanPopup, so a tap that shows nothing leaves the open popup in
    // place.
    if (!NavMesh::SamplePosition(place, kNearMesh))
        return;
    CleanPopup();
    SceneObject& info = Instantiate(*popup);
    info.SetPosition(place);
    _info = info;
    if (MapAreaDisplay* const display = info.GetComponent<MapAreaDisplay>())
        display->Init(*setting);
}

void MapArea::CleanPopup()
{
    Destroy(_info.Get());
    _info = nullptr;
}
