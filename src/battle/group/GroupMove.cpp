// Groups do not move yet.
#include "battle/group/GroupMove.h"

void GroupMove::Start() {}
void GroupMove::Update() {}

glm::vec3 GroupMove::Centroid() const
{
    return _centroid;
}

float GroupMove::Radius()
{
    return _radius;
}

glm::vec3 GroupMove::Orientation() const
{
    return _orientation;
}

glm::vec3 GroupMove::OffsetFromNavMesh(const glm::vec3&, int) const
{
    return glm::vec3(0);
}
