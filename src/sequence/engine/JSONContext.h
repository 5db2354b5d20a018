#pragma once
// Converts the contexts of sequences to the form that a battle's recording stores, and back.
//
// What comes back differs in places: for example, positions have one decimal, texts that look like vectors are vectors, decimals are
// doubles, and units, groups and scene objects are texts.
#include "engine/object/Value.h"

#include <memory>
#include <string_view>

class JSONContext
{
public:
    static constexpr std::string_view kSequenceIdKey = "@seqId:"; ///< prefix of the id of a sequence's asset

    /// A copy of the context that WriteJson can store.
    static std::shared_ptr<Dictionary> GetDictionary(const Dictionary& p_context);
    static Value GetValue(const Value& p_value);
    /// A new context from a stored one.
    static std::shared_ptr<Dictionary> ParseDictionary(const Dictionary& p_stored);
    static Value ParseValue(const Value& p_stored);
};
