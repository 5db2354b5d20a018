#pragma once
// The packaged settings of the languages, and the reader of their tables.
#include "engine/object/Asset.h"
#include "engine/object/Value.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel
{
/// Texts by key, in the order of the file. Every value is a text.
using LanguageTable = Dictionary;

class LanguageSettings : public DataAsset
{
public:
    std::string m_selectedLanguage; ///< loaded when no language is named; empty: the default language

    // For the export of keys to another build tool. Nothing in the game reads them.
    bool m_exportToXcode = false;
    std::vector<std::string> m_filterKeysExportedToXcode;
    std::vector<std::string> m_keys;

    /// Loads assets/Languages/<language>.xml. Null when there is none, or, with a log line, when any of it is damaged.
    std::shared_ptr<LanguageTable> LoadLanguageXML(const std::string& p_language) const;
    /// The names of all tables in alphabetical order.
    static std::vector<std::string> Languages();

private:
    BOOST_DESCRIBE_CLASS(LanguageSettings, (DataAsset), (m_selectedLanguage, m_exportToXcode, m_filterKeysExportedToXcode, m_keys), (), ())
};
} // namespace Quorvel
