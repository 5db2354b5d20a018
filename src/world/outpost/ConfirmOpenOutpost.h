#pragma once
// The popup beside an own outpost of the world map: what its mine produces, and the way to its plan.
#include "engine/object/Component.h"

#include <memory>

class Image;
class Outpost;
class Text;

class ConfirmOpenOutpost : public Component
{
public:
    Ref<SceneObject> m_conquestFreemium; ///< hidden when nothing is produced
    Ref<Text> m_conquestFreemiumProd;    ///< in an hour
    Ref<Image> m_conquestFreemiumIcon;
    Ref<SceneObject> m_conquestLeague; ///< points of the league, which outposts don't bring; may be absent
    Ref<Text> m_name;                  ///< of the outpost; may be absent

    /// Right after it was made.
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost);
    /// Bound to its button: opens the plan.
    void Open();

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(ConfirmOpenOutpost, (Component),
                         (m_conquestFreemium, m_conquestFreemiumProd, m_conquestFreemiumIcon, m_conquestLeague, m_name, Open), (), ())
};
