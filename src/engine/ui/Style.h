#pragma once
// The interface's types of text: which fonts and sizes they use. One asset, assets/data/Style.json.
//
// See also the templates in assets/templates/ui/ and the pictures in assets/sprites/ui/.
#include "engine/object/Asset.h"

#include <string>
#include <vector>

struct TypeStyle
{
    std::string m_name;                  ///< such as "title"
    std::vector<std::string> m_families; ///< later ones provide the letters that the first one lacks
    std::string m_weight = "Regular";    ///< as the font files call it
    std::string m_boldWeight = "Bold";   ///< inside <b>
    float m_size = 24;                   ///< units
};
BOOST_DESCRIBE_STRUCT(TypeStyle, (), (m_name, m_families, m_weight, m_boldWeight, m_size))

class Style : public DataAsset
{
public:
    std::vector<TypeStyle> m_types; ///< the first one stands in for unknown names

    static const Style& Current();
    const TypeStyle& FindType(std::string_view p_name) const;

private:
    BOOST_DESCRIBE_CLASS(Style, (DataAsset), (m_types), (), ())
};
