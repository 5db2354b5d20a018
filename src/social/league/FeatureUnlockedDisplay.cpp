/*
 * Fills a title, a text and an icon by keys made from the feature's key. For "team" these are
 * "featureunlocked.title.team", "featureunlocked.text.team" and, for the icon,
 * "featureunlocked.team".
 */
#include "social/league/FeatureUnlockedDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"

void FeatureUnlockedDisplay::SetFeatureUnlocked(const std::string& p_feature)
{
    const auto text = [&](const char* p_part) { return Quorvel::LanguageManager::GetStringForKey(p_part + p_feature); };
    OptionalParts::Write(m_title, text("featureunlocked.title."));
    OptionalParts::Write(m_text, IconQuads::WriteQuadsClass(text("featureunlocked.text.")));
    OptionalParts::Draw(m_icon, SpriteCollection::Get("featureunlocked." + p_feature));
}
