#pragma once
// Fills the GroundPatch on its object with props: a wood with trees, a slope with rocks. They are the same in every run.
//
// Places outside the ground's picture or under a later patch of the same ground stay empty, so roads stay free.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <memory>
#include <vector>

class Model;

class PropScatter : public Component
{
public:
    std::vector<std::shared_ptr<Model>> m_models; ///< a random one for each place; a model that is named twice comes twice as often
    float m_spacing = 3;                          ///< rough distance in metres between two places
    float m_margin = 0.5f;                        ///< metres left free at the patch's border
    float m_share = 1;                            ///< share of the places that get a prop
    glm::vec2 m_scale{1, 1.4f};                   ///< smallest and largest
    int m_seed = 1;

    void Awake() override;

private:
    void Put(const glm::vec2& p_place);

    BOOST_DESCRIBE_CLASS(PropScatter, (Component), (m_models, m_spacing, m_margin, m_share, m_scale, m_seed), (), ())
};
