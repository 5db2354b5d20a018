#pragma once
// Facts about the device that the game runs on.
#include <boost/describe/enum.hpp>
#include <string>

/// Languages that a device can be set to. The game's settings list their languages in this order; any other language comes last.
enum class DeviceLanguage
{
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    Chinese,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese,
    ChineseSimplified,
    ChineseTraditional,
    Unknown
};
BOOST_DESCRIBE_ENUM(DeviceLanguage, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English,
                    Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean,
                    Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish,
                    Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified, ChineseTraditional, Unknown)

struct DeviceLocale
{
    std::string m_language; ///< "pt"; empty when the device names none
    std::string m_country;  ///< "BR"; may be empty
};

class Device
{
public:
    static DeviceLocale Locale();
    static DeviceLanguage Language();
    static std::string OperatingSystem(); ///< "Linux 6.1.0"
    static std::string Model();           ///< processor, such as "x86_64", when the maker gives no name
    /// Empty where the platform gives none.
    static std::string AdvertisingId();
};
