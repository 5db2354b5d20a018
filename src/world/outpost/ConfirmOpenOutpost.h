#pragma once
// The popup beside the player's own outpost on the world map. Shows what its mine produces, and opens its plan.
#include "engine/object/Component.h"

#include <memory>

class Image;
class Outpost;
class Text;

class ConfirmOpenOutpost : public Component
{
public:
    Ref<SceneObject> m_conquestFreemium; ///< hidden when nothing is produced
    Ref<Text> m_conquestFreemiumProd;    ///< production per hour
    Ref<Image> m_conquestFreemiumIcon;
    Ref<SceneObject> m_conquestLeague; ///< always hidden, because outposts produce no league points; may be absent
    Ref<Text> m_name;                  ///< name of the outpost; may be absent

    /// Call it right after creating the popup.
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost);
    /// Bound to its button: opens the plan, except during the tutorial.
    void Open();

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(ConfirmOpenOutpost, (Component),
                         (m_conquestFreemium, m_conquestFreemiumProd, m_conquestFreemiumIcon, m_conquestLeague, m_name, Open), (), ())
};
