#pragma once
// Base of bolts and tubes: a mesh along an arc between two points. It may grow from one to the other, fade, and end.
//
// An effect of the mode Thunder or Tube has one, and FxBehaviour sets its ends; it can also connect two objects of a scene. The mesh is
// shown by the object's MeshRenderer, whose material needs a "_Color".
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <optional>

class Mesh;

class FxArcMesh : public Component
{
public:
    bool m_isStatic = false; ///< at the start, connects the places of m_src_tr and m_dst_tr
    Ref<SceneObject> m_src_tr, m_dst_tr;

    bool m_isRelativeToDistance = false; ///< m_bendHeight is for each metre between the ends
    float m_bendHeight = 0;              ///< metres
    float m_maxBendHeight = 1;           ///< relative: shorter bolts and longer tubes count as this long
    float m_bendAngle = 0;               ///< degrees by which the arc leans to the side

    float m_tubeRadius = 1;
    AnimationCurve m_thicknessVariation{{{0, 1}}}; ///< factor for the radius, from end to end

    float m_lifeTime = 0;   ///< seconds; 0: stays until other code ends it
    float m_fadingTime = 0; ///< seconds that it fades at its end
    bool m_destroyAtEnd = true;
    bool m_isMoving = false; ///< grows from its source to its destination
    float m_speed = 0.05f;   ///< metres per second by which it grows

    void Start() override;
    void Update() override;

    // The two ends, in world coordinates.
    const glm::vec3& Src() const { return _worldSrc; }
    const glm::vec3& Dst() const { return _worldDst; }
    void SetSrc(const glm::vec3& p_place) { _worldSrc = p_place; }
    void SetDst(const glm::vec3& p_place) { _worldDst = p_place; }

    /// Builds the mesh between its present ends, and starts its growth and its life.
    void Init();
    /// How far the mesh has grown, 0 to 1.
    float CurvecurrentProgress() const { return _curveCurrentProgress; }
    Routine FadeTo(float p_alpha, float p_time);

protected:
    virtual int PointCount() const = 0;
    /// The factor for m_bendHeight when m_isRelativeToDistance is set.
    virtual float RelativeTo(float p_distance) const = 0;
    /// Makes the mesh from _points.
    virtual void BuildMesh() = 0;

    /// A point of the arc with its directions, in local coordinates.
    struct Point
    {
        glm::vec3 m_position, m_normal, m_tangent;
        glm::vec3 m_side; ///< the normal turned by 90 degrees around the tangent
    };
    std::vector<Point> _points;
    Mesh& OwnMesh() const;

private:
    Routine Move();
    Routine WaitTillDeath();
    void UpdatePositions();
    void ComputePointsNormalsTangents();

    glm::vec3 _worldSrc{0}, _worldDst{0};
    glm::vec3 _src{0}, _dst{0}, _mid{0}; ///< local; _mid is half the vector from _src to _dst
    float _distance = 0, _modifiedBendHeight = 0;
    float _curveCurrentProgress = 0;
    bool _built = false;
    std::optional<Color> _color; ///< the material's colour before it faded

    BOOST_DESCRIBE_CLASS(FxArcMesh, (Component),
                         (m_isStatic, m_src_tr, m_dst_tr, m_isRelativeToDistance, m_bendHeight, m_maxBendHeight, m_bendAngle, m_tubeRadius,
                          m_thicknessVariation, m_lifeTime, m_fadingTime, m_destroyAtEnd, m_isMoving, m_speed),
                         (), ())
};
