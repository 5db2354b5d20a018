/*
 * Checks the text cipher and the gzip helper: what goes in must come back unchanged, and damaged
 * input must throw instead of giving a wrong result.
 */
#include "core/storage/CryptoSystem.h"

#include "core/CoreFixture.h"
#include "core/storage/GzipUtil.h"

class CryptoTest : public CoreFixture
{
};

// The expected text was made by another program: AES-256 in ECB mode, of the text in UTF-16.
TEST_F(CryptoTest, MatchesTheReferenceCipher)
{
    EXPECT_EQ(CryptoSystem::Encryption("{}"), "HQ/p+Ebj3TlFMFbUbZ/cpw==");
}

TEST_F(CryptoTest, TextsComeBackInWholeBlocks)
{
    // UTF-16 text is padded by at least one byte to blocks of 16, then written as Base64. Seven
    // letters are 14 bytes, one block and 24 characters; eight fill 16 bytes, so padding needs a
    // second block and 32 bytes give 44 characters. The explicit size of 2 keeps the null
    // character in the last text.
    const std::pair<std::string, std::size_t> texts[] = {
        {"", 24}, {"1234567", 24}, {"12345678", 44}, {"é € \U0001F600", 24}, {std::string("\0x", 2), 24}};
    for (const auto& [text, length] : texts)
    {
        const std::string encrypted = CryptoSystem::Encryption(text);
        EXPECT_EQ(encrypted.size(), length) << text;
        EXPECT_EQ(CryptoSystem::Decryption(encrypted), text);
    }
}

TEST_F(CryptoTest, DamagedDataAndWrongKeysFail)
{
    const std::string good = CryptoSystem::Encryption("some text of the player");
    // The good text has 64 characters for 48 bytes. Without the last four, 45 bytes are left,
    // which is no whole number of blocks; 24 times 'A' gives 18 bytes and fails likewise.
    const std::string damaged[] = {"",
                                   "=",
                                   "====",
                                   good.substr(0, good.size() - 4),
                                   good.substr(1),
                                   good + "\n",
                                   "\xFF" + good.substr(1),
                                   "AA==",
                                   std::string(24, 'A')};
    for (const std::string& text : damaged)
        EXPECT_THROW(CryptoSystem::Decryption(text), CryptoError) << text;
    // A lead byte with nothing after it is not valid UTF-8.
    EXPECT_THROW(CryptoSystem::Encryption("\xC3"), CryptoError);
    EXPECT_THROW(CryptoSystem::EncryptionWithKey("text", "short"), CryptoError);
    CryptoSystem::Instance().m_keyLocal.clear();
    EXPECT_THROW(CryptoSystem::Encryption("text"), CryptoError);
}

TEST_F(CryptoTest, GzipFilesComeBackWholeOrFail)
{
    std::string text;
    for (int i = 0; i < 5000; ++i)
        text += std::to_string(i * 7919) + " é,";
    const auto file = m_folder / "replay.gz";
    // The old file is longer than the packed text, so a write that did not cut it off would leave
    // a tail behind.
    WriteBytes(file, std::string(100'000, 'x'));
    Quorvel::GzipUtil::CompressToFile(text, file);
    EXPECT_EQ(Quorvel::GzipUtil::UncompressFromFile(file), text);

    const std::string packed = ReadBytes(file);
    std::string changed = packed;
    // One flipped bit in the middle must be noticed too, not only a missing end.
    changed[packed.size() / 2] ^= 1;
    for (const std::string& damaged : {std::string(), packed.substr(0, 5), packed.substr(0, packed.size() - 1), changed, text})
        EXPECT_THROW(Quorvel::GzipUtil::Uncompress(damaged), std::runtime_error);
    EXPECT_THROW(Quorvel::GzipUtil::UncompressFromFile(m_folder / "none"), std::runtime_error);
}
