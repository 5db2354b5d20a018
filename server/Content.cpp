/*
 * Loads the server's tables in the constructor, so a missing or malformed file throws before the
 * server answers a request.
 */
#include "server/Content.h"

#include <sys/stat.h>

Server::Content::Content(const std::filesystem::path& p_folder, const std::filesystem::path& p_game)
    : m_account(ReadContentFile(p_folder / "account.json")), m_revisions(ReadContentFile(p_folder / "revisions.json")),
      m_world(ReadContentFile(p_folder / "world.json")), m_answers(ReadContentFile(p_folder / "answers.json")),
      m_firstPlan(ReadContentFile(p_folder / "first-plan.json")), m_game(p_game), m_neighbours(p_folder / "neighbours.json", m_game)
{
    // When stat fails, m_revision keeps its default of 0.
    struct stat file = {};
    if (stat((p_folder / "revisions.json").c_str(), &file) == 0)
        m_revision = static_cast<std::int32_t>(file.st_mtime);
}
