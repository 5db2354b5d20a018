#pragma once
// Asks the device for the folder of the local files, and moves in files that older versions kept outside.
//
// Stands in the first scene. Start-up code waits for IsInitialized() before it touches a file: until then the path may be only "/". Without
// an answer from the device the game goes on waiting.
#include "engine/object/Component.h"

#include <string>

class PathManager : public Component
{
public:
    void Start() override;

    /// Whether the local files can be used: their folder is known, and old files have been moved in.
    static bool IsInitialized() { return _isInitialized; }
    /// The folder of the local files, with its final "/".
    static const std::string& PersistentDataPath() { return _persistentDataPath; }
    /// For tests: sets the folder at once, or forgets it when p_folder is empty.
    static void SetPersistentDataPath(const std::string& p_folder);

private:
    Routine Initialize();
    void OnInternalFolder(const std::string& p_folder);
    void OnExternalFolder(const std::string& p_folder);
    /// Moves one old file into the folder, as far as the permissions allow, unless it is there already.
    void CheckFile(const std::string& p_name) const;

    static inline std::string _persistentDataPath = "/";
    static inline bool _isInitialized = false;
    std::string _externalDataPath = "/";
    bool _iinitialized = false;
    bool _einitialized = false;

    BOOST_DESCRIBE_CLASS(PathManager, (Component), (), (), ())
};
