#include "army/MutagenDataBase.h"

#include "engine/content/Assets.h"

Mutagen MutagenDataBase::Mutagen(std::string_view p_mutagenName)
{
    const auto table = Assets::Load<MutagenDataBase>("Mutagens");
    if (!table)
        return nullptr;
    if (table->_mutagens.empty())
        for (const MutagenData& mutagen : table->m_mutagens)
            table->_mutagens.insert_or_assign(mutagen.m_name, std::make_shared<const MutagenData>(mutagen));
    const auto found = table->_mutagens.find(p_mutagenName);
    return found == table->_mutagens.end() ? nullptr : found->second;
}
