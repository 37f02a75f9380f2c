#pragma once

#define OPENSSL_SUPPRESS_DEPRECATED // plain DES is exactly what is wanted here
#include <openssl/des.h>

#include <algorithm>
#include <string>
#include <string_view>

/// OpenSSL's DES over the whole blocks of a buffer: the yardstick for ours.
class OpenSslDes {
public:
    explicit OpenSslDes(std::string_view key)
    {
        DES_cblock bytes;
        std::copy_n(key.begin(), sizeof bytes, bytes);
        DES_set_key_unchecked(&bytes, &m_Schedule);
    }

    void encrypt(std::string& data)
    {
        for (size_t at = 0; at + sizeof(DES_cblock) <= data.size(); at += sizeof(DES_cblock)) {
            auto* block = reinterpret_cast<DES_cblock*>(&data[at]);
            DES_ecb_encrypt(block, block, &m_Schedule, DES_ENCRYPT);
        }
    }

private:
    DES_key_schedule m_Schedule;
};
