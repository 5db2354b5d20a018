#pragma once
// A conversation as an asset. No code shows it: the lessons take their lines from sequences.
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <vector>

class Sprite;

struct DialogStep
{
    std::shared_ptr<Sprite> m_portraitLeft;
    std::shared_ptr<Sprite> m_portraitRight;
    std::string m_text;
    std::string m_event;

    BOOST_DESCRIBE_CLASS(DialogStep, (), (m_portraitLeft, m_portraitRight, m_text, m_event), (), ())
};

class Dialog : public DataAsset
{
public:
    std::vector<DialogStep> m_steps;

    BOOST_DESCRIBE_CLASS(Dialog, (DataAsset), (m_steps), (), ())
};
