#pragma once
// Holds one sprite in a template of its own ("SpriteLink/" + name), so that big pictures are loaded only when they show.
// Kept for content: no template holds one yet.
#include "engine/object/Component.h"

class Sprite;

class SpriteLink : public Component
{
public:
    std::shared_ptr<Sprite> m_sprite;

private:
    BOOST_DESCRIBE_CLASS(SpriteLink, (Component), (m_sprite), (), ())
};
