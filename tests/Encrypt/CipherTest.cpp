/*
 * Compares ciphertexts and digests with fixed answers, and Sol with OpenSslDes on random data. The
 * generator has a fixed seed, so a length that fails will fail again.
 */
#include "CmDefine.h"
#include "OpenSslDes.h"
#include "Sol.h"

#include <gtest/gtest.h>

#include <random>

TEST(Sol, EnciphersTheTextbookBlock)
{
    std::vector<uint8_t> block = {0x01, 0x23, 0x45, 0x67, 0x89, 0xab, 0xcd, 0xef};
    Sol("\x13\x34\x57\x79\x9b\xbc\xdf\xf1").EncryptData(block);
    EXPECT_EQ(block, (std::vector<uint8_t>{0x85, 0xe8, 0x13, 0x54, 0x0f, 0x0a, 0xb4, 0x05}));
}

TEST(Sol, AgreesWithOpenSslAtEveryLengthAndLeavesTheTail)
{
    std::mt19937 random(1);
    const auto randomBytes = [&](size_t count) {
        std::string bytes(count, 0);
        std::generate(bytes.begin(), bytes.end(), random);
        return bytes;
    };
    // Covers each remainder of the 8-byte block, 0 included, with and without whole blocks before
    // it.
    for (size_t length = 0; length < 300; ++length) {
        const std::string key = randomBytes(8), plain = randomBytes(length);
        std::string ours = plain, theirs = plain;
        Sol(key).EncryptData(ours);
        OpenSslDes(key).encrypt(theirs);
        ASSERT_EQ(ours, theirs) << length;

        Sol(key).DecryptData(ours);
        ASSERT_EQ(ours, plain) << length;
    }
}

TEST(Cm, GivesTheKnownDigestsHoweverTheInputIsCut)
{
    // MD5 pads with at least nine bytes: 55 bytes just fill one block of 64, while 56 need a
    // second.
    const std::pair<std::string, const char*> cases[] = {
        {"", "d41d8cd98f00b204e9800998ecf8427e"},
        {"a", "0cc175b9c0f1b6a831c399e269772661"},
        {"message digest", "f96b697d7cb7938d525a2f31aaf161d0"},
        {std::string(55, 'a'), "ef1772b6dff9a122358552954ad0df65"},
        {std::string(56, 'a'), "3b0c8ac703f828b04c6c197006d17218"},
        {std::string(200, '\xff'), "d9d210da21772381c487e43b353da8bc"},
    };
    for (const auto& [text, digest] : cases) {
        Cm md5;
        // Cut at a third: 200 bytes go in as 66 and 134, a single byte as an empty piece and 1.
        md5.Update(text.substr(0, text.size() / 3));
        md5.Update(text.substr(text.size() / 3));
        EXPECT_EQ(md5.Final(), digest) << text.size();
    }
}
