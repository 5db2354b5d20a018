#pragma once
// A modifier ("mutagen") of one named unit stat. Evolutions, army levels and effects in battle name such records, and a unit's
// VariableBundle applies them. Bundles share the records of MutagenDataBase: AddMutagen and RemoveMutagen compare pointers.
#include <boost/describe.hpp>
#include <memory>
#include <string>

class Value;

struct MutagenData
{
    /// Enable and Disable act on boolean stats, the others on numbers.
    enum class MutagenMode
    {
        Add = 0,
        Sub = 1,
        Enable = 2,
        Disable = 3,
        Set = 4
    };

    std::string m_name;
    int m_rank = 0;             ///< for Set, Enable and Disable: the highest rank wins, then the last one added; below 0 has no effect
    std::string m_variableName; ///< the stat that it changes
    MutagenMode m_mode = MutagenMode::Add;
    float m_value = 0; ///< for Add, Sub and Set

    /// {"name_key": ..., "effect": {"rank": ..., "param": ..., "action": ..., "value": ...}}
    Value SerializeToDictionnary() const;

    BOOST_DESCRIBE_NESTED_ENUM(MutagenMode, Add, Sub, Enable, Disable, Set)
    BOOST_DESCRIBE_CLASS(MutagenData, (), (m_name, m_rank, m_variableName, m_mode, m_value), (), ())
};

using Mutagen = std::shared_ptr<const MutagenData>;
