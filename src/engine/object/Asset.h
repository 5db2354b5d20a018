#pragma once
// Something that is loaded by name and shared: sprites, meshes, materials, sounds, data files. Fields of the form
// std::shared_ptr<T> take such names in content; a SceneObject or component there means a template.
#include "engine/object/Object.h"

#include <boost/describe/class.hpp>
#include <string>

class Asset : public Object
{
public:
    std::string m_assetName; ///< as it is found by; set by the loader
};

/// An asset that is a class of settings: a JSON file {"type": "LanguageSettings", "m_default": "English", ...}.
class DataAsset : public Asset
{
    BOOST_DESCRIBE_CLASS(DataAsset, (), (), (), ())
};
