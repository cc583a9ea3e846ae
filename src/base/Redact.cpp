#include "base/Redact.h"

#include "base/Text.h"

#include <algorithm>
#include <array>
#include <cctype>

namespace {

std::string plain(std::string_view encoded) {
    std::string text = text::percentDecoded(encoded);
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

/// A record with a token in it, such as an account in the phone's own words.
bool holdsToken(std::string_view encodedValue) {
    return plain(encodedValue).find("token\"") != std::string::npos;
}

bool isSecret(std::string_view encodedName) {
    constexpr std::array<std::string_view, 12> secrets = {
        "pw",    "bind_pw", "bind_uid", "session", "fid", "uid_code", "mb_device_code", "key", "purchasejson",
        "info",              // a receipt
        "title", "content",  // of a letter
    };
    const std::string name = plain(encodedName);
    return name.find("token") != std::string::npos ||
           std::find(secrets.begin(), secrets.end(), name) != secrets.end();
}

/// Guests and accounts of other services have their id for a password, so it stands under other names too.
/// Some logins send it as the code of the device.
std::string_view passwordIn(std::string_view address) {
    for (const std::string_view mark : {"&pw=", "?pw=", "&mb_device_code="})
        if (const auto at = address.find(mark); at != address.npos) {
            address.remove_prefix(at + mark.size());
            return address.substr(0, address.find('&'));
        }
    return {};
}

}  // namespace

std::string redacted(std::string_view rest) {
    const std::string_view password = passwordIn(rest);
    std::string out;
    while (!rest.empty()) {
        const auto end = std::min(rest.find_first_of("=&?#"), rest.size());
        const auto name = rest.substr(0, end);
        out += rest.substr(0, end + 1);
        rest.remove_prefix(std::min(end + 1, rest.size()));
        const auto value = rest.substr(0, rest.find('&'));
        const bool isPassword = !password.empty() && value == password;
        if (out.back() == '=' && (isSecret(name) || holdsToken(value) || isPassword)) {
            out += "***";
            rest.remove_prefix(value.size());
        }
    }
    return out;
}
