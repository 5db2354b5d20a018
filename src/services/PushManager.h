#pragma once
// Registers the device for the server's push messages.
#include <string>

class PushManager
{
public:
    /// In which the device was last registered; kept in "pref.dat". Empty: never.
    static const std::string& Language() { return _language; }
    static void SetLanguage(const std::string& p_language) { _language = p_language; }

private:
    static inline std::string _language;
};
