/*
 * Finds a modifier by name in an index that is built on first use; an unknown name or an absent
 * table gives null.
 */
#include "army/MutagenDataBase.h"

#include "core/GlobalDataManager.h"

Mutagen MutagenDataBase::Mutagen(std::string_view p_mutagenName)
{
    const std::shared_ptr<MutagenDataBase>& table = GlobalDataManager::Data().m_mutagenDataBase;
    if (!table)
        return nullptr;
    // The index holds copies, and the last of several equal names wins.
    if (table->_mutagens.empty())
        for (const MutagenData& mutagen : table->m_mutagens)
            table->_mutagens.insert_or_assign(mutagen.m_name, std::make_shared<const MutagenData>(mutagen));
    const auto found = table->_mutagens.find(p_mutagenName);
    return found == table->_mutagens.end() ? nullptr : found->second;
}
