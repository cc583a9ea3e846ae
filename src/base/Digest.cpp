/*
 * Computes MD5 through OpenSSL and returns it as hexadecimal text. Files go through in pieces of
 * 64 KiB, so their size doesn't matter for memory.
 */
#include "base/Digest.h"

#include <openssl/evp.h>
#include <array>
#include <fstream>
#include <memory>

namespace {

// Good for one digest: `finish` closes the context, and nothing may be added afterwards.
class Md5 {
public:
    Md5() : context_(EVP_MD_CTX_new()) { EVP_DigestInit_ex(context_.get(), EVP_md5(), nullptr); }

    void add(std::string_view bytes) { EVP_DigestUpdate(context_.get(), bytes.data(), bytes.size()); }

    std::string finish() {
        std::array<unsigned char, 16> digest{};
        EVP_DigestFinal_ex(context_.get(), digest.data(), nullptr);
        std::string text;
        // The upper half of a byte comes first: 0x3f gives "3f".
        for (const unsigned char byte : digest)
            (text += "0123456789abcdef"[byte >> 4]) += "0123456789abcdef"[byte & 15];
        return text;
    }

private:
    struct Free {
        void operator()(EVP_MD_CTX* context) const { EVP_MD_CTX_free(context); }
    };
    std::unique_ptr<EVP_MD_CTX, Free> context_;
};

}  // namespace

std::string md5(std::string_view bytes) {
    Md5 digest;
    digest.add(bytes);
    return digest.finish();
}

std::optional<std::string> md5OfFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return std::nullopt;
    Md5 digest;
    std::array<char, 1 << 16> piece;
    // The last, shorter piece already makes the read fail, so the byte count decides.
    while (file.read(piece.data(), piece.size()), file.gcount() > 0)
        digest.add({piece.data(), static_cast<std::size_t>(file.gcount())});
    // Reaching the end sets other flags; `bad` means a real read error.
    return file.bad() ? std::nullopt : std::optional(digest.finish());
}
