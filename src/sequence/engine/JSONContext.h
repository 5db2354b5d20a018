#pragma once
// Contexts of recorded sequences: the form in which a battle's recording keeps them, and the way back.
//
// What comes back is a little different: positions have one decimal, texts that look like vectors are vectors, numbers are
// 64 bits wide, and units, groups and scene objects are texts. Recordings are compared and stored in this very form.
#include "engine/object/Value.h"

#include <memory>
#include <string_view>

class JSONContext
{
public:
    static constexpr std::string_view kSequenceIdKey = "@seqId:"; ///< before the id of a sequence's asset

    /// A new dictionary that WriteJson can store.
    static std::shared_ptr<Dictionary> GetDictionary(const Dictionary& p_context);
    static Value GetValue(const Value& p_value);
    /// A new context.
    static std::shared_ptr<Dictionary> ParseDictionary(const Dictionary& p_stored);
    static Value ParseValue(const Value& p_stored);
};
