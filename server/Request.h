#pragma once
// A request as the server has received it.
#include <boost/algorithm/string/predicate.hpp>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Server
{
struct Request
{
    std::string m_method;
    std::string m_path;
    std::string m_head; ///< request line and headers, byte for byte, up to and with the empty line
    std::vector<std::pair<std::string, std::string>> m_headers;
    std::string m_body;
    int m_refusal = 0; ///< HTTP status to answer with when the request is broken, too long or incomplete; else 0

    /// The value of the first header of this name; empty without one.
    std::string Header(std::string_view p_name) const
    {
        for (const auto& [name, value] : m_headers)
            if (boost::iequals(name, p_name))
                return value;
        return {};
    }
};
} // namespace Server
