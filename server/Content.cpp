#include "server/Content.h"

#include "engine/object/Json.h"
#include "engine/platform/FileReplace.h"

#include <fmt/format.h>
#include <stdexcept>
#include <sys/stat.h>

namespace
{
Value Read(const std::filesystem::path& p_file)
{
    const auto text = ReadFile(p_file);
    if (!text)
        throw std::runtime_error(fmt::format("{} can't be read", p_file.string()));
    JsonResult content = ReadJson(*text);
    if (!content)
        throw std::runtime_error(fmt::format("{}:{}: {}", p_file.string(), content.m_line, content.m_error));
    return std::move(content.m_value);
}
} // namespace

Server::Content::Content(const std::filesystem::path& p_folder)
    : m_account(Read(p_folder / "account.json")), m_revisions(Read(p_folder / "revisions.json")), m_world(Read(p_folder / "world.json")),
      m_answers(Read(p_folder / "answers.json"))
{
    struct stat file = {};
    if (stat((p_folder / "revisions.json").c_str(), &file) == 0)
        m_revision = static_cast<std::int32_t>(file.st_mtime);
}
