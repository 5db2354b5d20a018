#pragma once
// Opens a popup. Bind a button's m_onClick to Open.
#include "engine/object/Component.h"
#include "presentation/camera/BlurMode.h"

#include <memory>

class OpenPopup : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< its template
    BlurMode m_blurMode = BlurMode::Normal;

    virtual void Open();

private:
    BOOST_DESCRIBE_CLASS(OpenPopup, (Component), (m_popup, m_blurMode, Open), (), ())
};
