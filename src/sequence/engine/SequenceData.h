#pragma once
// A scripted sequence: an asset below data/Sequences. TriggerEventOnSequence finds a running one by the last part of its name; recorded
// commands and stored contexts refer to its id.
#include "engine/object/Asset.h"
#include "sequence/engine/ActionData.h"

#include <string>

class SequenceData : public DataAsset
{
public:
    std::string m_id;
    std::string m_comment;     ///< for other authors
    float m_onUpdateDelay = 0; ///< seconds between two "OnUpdate" events; 0: one each frame
    ActionData m_actions;

    std::string Name() const { return m_assetName.substr(m_assetName.rfind('/') + 1); }

    BOOST_DESCRIBE_CLASS(SequenceData, (DataAsset), (m_id, m_comment, m_onUpdateDelay, m_actions), (), ())
};
