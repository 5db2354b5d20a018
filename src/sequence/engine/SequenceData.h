#pragma once
// A scripted sequence, an asset. Running sequences are known by its asset name, recorded commands by its id.
#include "engine/object/Asset.h"

#include <string>

class SequenceData : public DataAsset
{
public:
    std::string m_id;

    BOOST_DESCRIBE_CLASS(SequenceData, (DataAsset), (m_id), (), ())
};
