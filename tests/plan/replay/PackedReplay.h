#pragma once
// A recording as other players' games upload it.
#include "core/storage/CryptoSystem.h"
#include "core/storage/GzipUtil.h"
#include "engine/platform/FileReplace.h"

/// Compresses and encrypts the text. Leaves a file in p_folder.
inline std::string PackReplay(const std::string& p_text, const std::filesystem::path& p_folder)
{
    Quorvel::GzipUtil::CompressToFile(p_text, p_folder / "packed");
    return CryptoSystem::EncryptionBytes(ReadFile(p_folder / "packed").value());
}
