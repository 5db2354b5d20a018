/*
 * Reads a language's texts from an XML file in the Languages folder into a table. LoadLanguageXML
 * finds the file by its name and hands the text to ReadTable, which checks each entry before
 * storing it. A single mistake gives up the whole table, and the caller gets null.
 */
#include "core/language/LanguageSettings.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <filesystem>
#include <pugixml.hpp>

namespace Quorvel
{
namespace
{
/// Null, with p_problem, after any mistake: a partly read table would show keys in place of the missing texts.
std::shared_ptr<LanguageTable> ReadTable(const std::string& p_text, std::string& p_problem)
{
    pugi::xml_document document;
    // Whitespace is kept only when it is all that an element holds: a text of one space survives,
    // while the indentation between entries makes no nodes.
    if (const auto result = document.load_buffer(p_text.data(), p_text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single); !result)
    {
        p_problem = fmt::format("{} at byte {}", result.description(), result.offset);
        return nullptr;
    }
    const pugi::xpath_query innerText("string(.)");
    auto table = std::make_shared<LanguageTable>();
    for (const pugi::xml_node entry : document.document_element())
    {
        const std::string key = entry.attribute("key").value();
        // Loose text between the entries ends up here too, since it is no element and has no key.
        if (entry.type() != pugi::node_element || !entry.attribute("key"))
            p_problem = fmt::format("an entry without a key at byte {}", entry.offset_debug());
        else if (table->Has(key))
            p_problem = fmt::format("the key {} is there twice", key);
        if (!p_problem.empty())
            return nullptr;
        // Joins the text of nested elements: "Hello <b>you</b>" is stored as "Hello you".
        table->Set(key, innerText.evaluate_string(entry));
    }
    return table;
}
} // namespace

std::shared_ptr<LanguageTable> LanguageSettings::LoadLanguageXML(const std::string& p_language) const
{
    const std::string& name = p_language.empty() ? m_selectedLanguage : p_language;
    // With the error code, a folder that can't be opened gives an empty loop instead of an
    // exception.
    std::error_code error;
    // Searches the folder instead of opening a path with the name: a stored name can never lead out of it.
    for (const auto& file : std::filesystem::directory_iterator(Assets::Folder() / "Languages", error))
    {
        if (file.path().stem() != name || file.path().extension() != ".xml")
            continue;
        const auto text = Assets::ReadText(file.path());
        std::string problem = text ? "" : "can't be read";
        auto table = text ? ReadTable(*text, problem) : nullptr;
        if (!table)
            Log::Error("{}: {}", Assets::ShortPath(file.path()), problem);
        // Ends the search even when the table is null, so a damaged file counts as no table.
        return table;
    }
    return nullptr;
}

std::vector<std::string> LanguageSettings::Languages()
{
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(Assets::Folder() / "Languages", error))
        if (file.path().extension() == ".xml")
            names.push_back(file.path().stem());
    // The order in which a folder lists its files is unspecified.
    std::ranges::sort(names);
    return names;
}
} // namespace Quorvel
