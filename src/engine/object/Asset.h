#pragma once
// Something that is loaded by name and shared: sprites, meshes, materials, animations, data files. Content writes the name into fields of
// type std::shared_ptr<T>; when T is SceneObject or a component, it names a template.
#include "engine/object/Object.h"

#include <boost/describe/class.hpp>
#include <string>

class Asset : public Object
{
public:
    std::string m_assetName; ///< the name that content uses; an asset made by code can have any name or none
};

/// An asset that is a JSON file of data: {"type": "LanguageSettings", "m_selectedLanguage": "English"}.
class DataAsset : public Asset
{
    BOOST_DESCRIBE_CLASS(DataAsset, (), (), (), ())
};
