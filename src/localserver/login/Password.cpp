/*
 * Derives a salted PBKDF2 digest as Base64 text; the same uid and password give the same string,
 * which a login can compare.
 */
#include "localserver/login/Password.h"

#include <openssl/evp.h>

#include <array>
#include <stdexcept>

namespace localserver {

std::string passwordDigest(const std::string& uid, const std::string& password) {
    constexpr int rounds = 10'000;  // a few milliseconds: every test of the game logs in
    // With the uid in the salt, equal passwords of two players give different digests.
    const std::string salt = "account " + uid;
    std::array<unsigned char, 32> digest;
    if (!PKCS5_PBKDF2_HMAC(password.data(), int(password.size()),
                           reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), rounds,
                           EVP_sha256(), int(digest.size()), digest.data()))
        throw std::runtime_error("no digest of a password");
    // 32 bytes become 44 characters and a closing zero, which the returned length leaves out.
    std::array<unsigned char, 2 * digest.size()> base64;
    return {base64.data(), base64.data() + EVP_EncodeBlock(base64.data(), digest.data(), int(digest.size()))};
}

}  // namespace localserver
