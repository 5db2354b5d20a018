#pragma once
// The classes whose functions sequences may call, by the kind of step, and lists of these functions. A data asset, "SequenceSystemSetting".
#include "engine/object/Asset.h"

#include <array>
#include <boost/describe/enum.hpp>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct Operation;

enum class ActionMethodType
{
    ConditionMethod,
    EffectMethod,
    TargetMethod,
    GenericMethod,
    TriggerFilterMethod ///< the same functions as GenericMethod
};
BOOST_DESCRIBE_ENUM(ActionMethodType, ConditionMethod, EffectMethod, TargetMethod, GenericMethod, TriggerFilterMethod)

class SequenceSystemSetting : public DataAsset
{
public:
    std::vector<std::string> m_classListCondition;
    std::vector<std::string> m_classListEffect;
    std::vector<std::string> m_classListTarget;
    std::vector<std::string> m_classListGeneric;

    /// All functions of a kind as "Class/Function", sorted.
    const std::vector<std::string>& GetMethodList(ActionMethodType p_kind);
    /// The class of each function, by the function's name.
    const std::map<std::string, std::string, std::less<>>& EffectMethodToClass();
    /// Rebuilds the method lists and EffectMethodToClass after a change of the lists above. Of two functions with one name the first
    /// counts; the other is logged as an error.
    void Init();

    static std::shared_ptr<SequenceSystemSetting> Instance();
    /// The function of this name in the asset's classes; null when there is none.
    static const Operation* FindFunction(std::string_view p_name);

private:
    std::array<std::vector<std::string>, 4> _methodLists; ///< by kind
    std::map<std::string, std::string, std::less<>> _methodToClass;

    BOOST_DESCRIBE_CLASS(SequenceSystemSetting, (DataAsset),
                         (m_classListCondition, m_classListEffect, m_classListTarget, m_classListGeneric), (), ())
};
