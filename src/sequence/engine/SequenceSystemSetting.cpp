/*
 * Resolves the function names in sequence calls to the library classes that hold them. Init walks
 * the asset's four class lists and fills one name index plus a sorted list per kind. Both fill on
 * the first request that finds them empty, so a later change of the class lists takes effect only
 * after another Init.
 */
#include "sequence/engine/SequenceSystemSetting.h"

#include "engine/content/Assets.h"
#include "engine/object/Type.h"
#include "engine/platform/Log.h"

#include <algorithm>

std::shared_ptr<SequenceSystemSetting> SequenceSystemSetting::Instance()
{
    return Assets::Load<SequenceSystemSetting>("SequenceSystemSetting");
}

const Operation* SequenceSystemSetting::FindFunction(std::string_view p_name)
{
    const auto setting = Instance();
    if (!setting)
        return nullptr;
    const auto& classes = setting->EffectMethodToClass();
    const auto found = classes.find(p_name);
    // Init indexes only classes that Type::Find knows, so the type isn't null here.
    return found == classes.end() ? nullptr : Type::Find(found->second)->FindOperation(p_name);
}

void SequenceSystemSetting::Init()
{
    _methodToClass.clear();
    // Must keep the order of ActionMethodType, since the same index selects the list in
    // _methodLists.
    const std::vector<std::string>* const classLists[] = {&m_classListCondition, &m_classListEffect, &m_classListTarget,
                                                          &m_classListGeneric};
    for (std::size_t kind = 0; kind < _methodLists.size(); ++kind)
    {
        _methodLists[kind].clear();
        for (const std::string& name : *classLists[kind])
        {
            // An unknown class adds nothing. The index spans all kinds: a class named in two lists
            // appears under the first kind only, and its static functions are logged as double.
            const Type* const type = Type::Find(name);
            for (const Operation& function : type ? type->m_operations : std::vector<Operation>())
                if (!function.m_isStatic)
                    continue;
                else if (!_methodToClass.emplace(function.m_name, name).second)
                    Log::Error("Double definition of {}", function.m_name);
                else
                    _methodLists[kind].push_back(fmt::format("{}/{}", name, function.m_name));
        }
        std::ranges::sort(_methodLists[kind]);
    }
}

const std::vector<std::string>& SequenceSystemSetting::GetMethodList(ActionMethodType p_kind)
{
    // TriggerFilterMethod is 4, but the lists end at 3, so it is lowered to GenericMethod.
    const auto& list = _methodLists[static_cast<std::size_t>(std::min(p_kind, ActionMethodType::GenericMethod))];
    if (list.empty())
        Init();
    return list;
}

const std::map<std::string, std::string, std::less<>>& SequenceSystemSetting::EffectMethodToClass()
{
    if (_methodToClass.empty())
        Init();
    return _methodToClass;
}
