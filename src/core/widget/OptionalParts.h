#pragma once
// Shows, hides and fills parts that a template may lack. Missing parts are skipped.
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

namespace OptionalParts
{
inline void Show(const Ref<SceneObject>& p_object, bool p_visible)
{
    if (p_object)
        p_object->SetActive(p_visible);
}

inline void Write(const Ref<Text>& p_label, const std::string& p_text)
{
    if (p_label)
        p_label->m_text = p_text;
}

inline void Draw(const Ref<Image>& p_image, const std::shared_ptr<Sprite>& p_sprite)
{
    if (!p_image)
        return;
    p_image->m_sprite = p_sprite;
    p_image->SetEnabled(p_sprite != nullptr);
}
} // namespace OptionalParts
