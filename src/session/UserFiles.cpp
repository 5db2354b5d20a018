// The two local files of the player: "user.dat" and "pref.dat". Every value in them is a text.
#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/object/NumberText.h"
#include "net/AuthenticationSystem.h"
#include "net/RequestManager.h"
#include "services/PushManager.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/debug/DebugMode.h"

namespace
{
// Uses the encrypted form, which must stay the same as the one LoadLocal reads.
void Write(const std::string& p_file, const Value& p_object)
{
    // Tools and tests may run without a folder for local files.
    if (PathManager::IsInitialized())
        LocalFile::Write(p_file, p_object, LocalFile::Form::Encrypted);
}
} // namespace

std::string User::DataPath()
{
    return PathManager::PersistentDataPath() + "user.dat";
}

std::string User::DataPathPref()
{
    return PathManager::PersistentDataPath() + "pref.dat";
}

void User::SaveLocal(bool p_withCredentials) const
{
    if (!p_withCredentials && !AuthenticationSystem::HasCredentials())
        return;
    // The file is written whole, so a credential that is unknown now also disappears from the
    // file. With both unknown, an empty dictionary replaces the old content; CleanAuth relies on
    // this to forget them.
    Value credentials = Value::NewDictionary();
    if (!AuthenticationSystem::UserID().empty())
        credentials.Set("id", AuthenticationSystem::UserID());
    if (!AuthenticationSystem::UserPassword().empty())
        credentials.Set("password", AuthenticationSystem::UserPassword());
    Write(DataPath(), credentials);
}

void User::SaveUserPref() const
{
    if (!PathManager::IsInitialized())
        return;
    Value preferences = Value::NewDictionary();
    if (!PushManager::Language().empty())
        preferences.Set("language", PushManager::Language());
    if (!_upgradeEnds.empty())
    {
        Value upgrades = Value::NewList();
        // Gives entries like "forge:1200". LoadUserPref splits at the colon and skips an entry
        // with a second one, so a name with a colon would be lost.
        for (const auto& [name, end] : _upgradeEnds)
            upgrades.Add(name + ":" + std::to_string(end));
        // The list is stored as JSON text, because each value in the file is a text.
        preferences.Set("upgrades", WriteJson(upgrades));
    }
    preferences.Set("chat", std::to_string(m_chatTimestamp));
    if (!m_chatMessage.empty())
        preferences.Set("chatmessage", m_chatMessage);
    preferences.Set("globalchat", std::to_string(m_globalChatTimestamp));
    // The key's presence is itself the flag: loading sets m_replayNew when it finds a number here.
    // During the tutorial the key is left out, so the flag doesn't outlast the session.
    if (m_replayNew && IsTutorialDone())
        preferences.Set("attacks", std::to_string(m_replayNewFilter)); // the server won't call them new again
    // Stores the enumerator's name rather than its number, so the values can be renumbered but a
    // renamed state is no longer recognised on loading.
    preferences.Set("tuto", boost::describe::enum_to_string(_tutoState, ""));
    // An empty token is left out, and so vanishes from the rewritten file.
    if (const std::string& token = Quorvel::RequestManager::Instance().Token(); !token.empty())
        preferences.Set("token", token);
    preferences.Set("lastNew", std::to_string(_lastNewRead));
    Write(DataPathPref(), preferences);
}

void User::LoadLocal()
{
    const Value credentials = LocalFile::Read(DataPath(), LocalFile::Form::Encrypted);
    // A missing id or password leaves the one already in AuthenticationSystem unchanged.
    if (credentials["id"].IsText())
        AuthenticationSystem::SetUserID(credentials["id"].AsText());
    if (credentials["password"].IsText())
        AuthenticationSystem::SetUserPassword(credentials["password"].AsText());

    LoadUserPref(LocalFile::Read(DataPathPref(), LocalFile::Form::Encrypted));
}

void User::LoadUserPref(const Value& p_preferences)
{
    // An unknown or missing name leaves the state as it is, and the debug step then doesn't apply
    // either. The field is set directly, since SetTutoState would save and publish a change while
    // the file is still being read.
    if (boost::describe::enum_from_string(p_preferences["tuto"].AsText().c_str(), _tutoState) && DebugMode::BypassTutorial())
        _tutoState = DebugMode::TutorialStep();
    if (p_preferences["language"].IsText())
        PushManager::SetLanguage(p_preferences["language"].AsText());
    // A timestamp that is missing or no number keeps its present value.
    m_chatTimestamp = Reading::TryInteger(p_preferences, "chat").value_or(m_chatTimestamp);
    m_chatMessage = p_preferences["chatmessage"].AsText();
    m_globalChatTimestamp = Reading::TryInteger(p_preferences, "globalchat").value_or(m_globalChatTimestamp);
    const auto attacks = Reading::TryInteger(p_preferences, "attacks");
    m_replayNew = attacks.has_value();
    m_replayNewFilter = attacks.value_or(m_replayNewFilter);
    if (p_preferences["token"].IsText())
        Quorvel::RequestManager::Instance().SetToken(p_preferences["token"].AsText());
    _lastNewRead = Reading::Long(p_preferences, "lastNew", _lastNewRead);

    // SaveUserPref omits this key for an empty list. Without it the upgrades in memory stay; with
    // it the file's list replaces them.
    if (!p_preferences.Has("upgrades"))
        return;
    _upgradeEnds.clear();
    for (const Value& upgrade : ReadJson(p_preferences["upgrades"].AsText()).m_value.Items())
    {
        const std::string& text = upgrade.AsText();
        const std::size_t colon = text.find(':');
        // Names contain no colon.
        if (colon == std::string::npos || text.find(':', colon + 1) != std::string::npos)
            continue;
        // For "forge:1200" the colon is at 5, which gives the name "forge" and the end 1200. An
        // entry whose end is no number is skipped.
        if (const auto end = ReadNumber<int>(std::string_view(text).substr(colon + 1)))
            _upgradeEnds.emplace_back(text.substr(0, colon), *end);
    }
}

// Changes memory only; the file keeps the old marks until the next SaveUserPref.
void User::ForgetSeen()
{
    m_chatTimestamp = m_globalChatTimestamp = 0;
    m_chatMessage.clear();
    m_replayNew = false;
}

// Each secret is emptied before its file is saved, because the save functions read it back from
// RequestManager and AuthenticationSystem. With both arguments false, the files stay untouched and
// only the signed-in mark is cleared.
void User::CleanAuth(bool p_token, bool p_credentials)
{
    if (p_token)
    {
        Quorvel::RequestManager::Instance().SetToken({});
        SaveUserPref();
    }
    if (p_credentials)
    {
        AuthenticationSystem::SetUserID({});
        AuthenticationSystem::SetUserPassword({});
        SaveLocal();
    }
    AuthenticationSystem::SetIsAuthenticate(false);
}
