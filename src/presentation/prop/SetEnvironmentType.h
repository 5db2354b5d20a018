#pragma once
// Fits props to the look of the map, forest or desert: creates them in Awake, or only changes materials.
//
// SetType can change the look later.
#include "engine/object/Component.h"
#include "presentation/EnvironmentType.h"

#include <memory>
#include <vector>

class Material;
class Renderer;
class SplineShape;

enum class PropsType
{
    Static = 0,      ///< replaces all children by the props
    Dynamic = 1,     ///< replaces the first child's children; the props' Lofts follow m_path
    MaterialSwap = 2 ///< changes the materials of m_renderer; needs m_path, too
};
BOOST_DESCRIBE_ENUM(PropsType, Static, Dynamic, MaterialSwap)

/// Kinds of props, for people who build scenes. The game doesn't read them.
enum class PropsCategory
{
    Buildings = 0,
    Cliff = 1,
    Dirt = 2,
    Grass = 3,
    Mud = 4,
    Props = 5,
    Walls = 6,
    Water = 7,
    Ground = 8,
    PropsComp = 9
};
BOOST_DESCRIBE_ENUM(PropsCategory, Buildings, Cliff, Dirt, Grass, Mud, Props, Walls, Water, Ground, PropsComp)

struct EnvironmentElement
{
    EnvironmentType m_type = EnvironmentType::None;
    std::shared_ptr<SceneObject> m_prefab; ///< a template; may be absent
    std::vector<std::shared_ptr<Material>> m_materials;

    BOOST_DESCRIBE_CLASS(EnvironmentElement, (), (m_type, m_prefab, m_materials), (), ())
};

class SetEnvironmentType : public Component
{
public:
    PropsType m_propsType = PropsType::Static;
    PropsCategory m_propsCategory = PropsCategory::Buildings;
    Ref<SplineShape> m_path;
    std::vector<EnvironmentElement> m_environmentelements;
    Ref<Renderer> m_renderer; ///< renderer that gets the new materials

    void Awake() override;

    void SetType(EnvironmentType p_type);

    // The steps of SetType.
    void CleanUpProp();
    void UpdateProp(EnvironmentType p_type);
    void UpdatePath();
    void UpdateMaterials(EnvironmentType p_type);
    void InstantiateProp(int p_index);

private:
    Ref<SceneObject> _transform; ///< the container of the props

    BOOST_DESCRIBE_CLASS(SetEnvironmentType, (Component),
                         (m_propsType, m_propsCategory, m_path, m_environmentelements, m_renderer, SetType), (), ())
};
