#include "base/Redact.h"

#include "base/Text.h"

#include <algorithm>
#include <array>
#include <cctype>

namespace {

bool isSecret(std::string_view encodedName) {
    constexpr std::array<std::string_view, 9> secrets = {
        "pw",   "bind_pw", "session", "fid", "uid_code", "mb_device_code", "key", "purchasejson",
        "info",  // a receipt
    };
    std::string name = text::percentDecoded(encodedName);
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
    return name.find("token") != std::string::npos ||
           std::find(secrets.begin(), secrets.end(), name) != secrets.end();
}

}  // namespace

std::string redacted(std::string_view rest) {
    std::string out;
    while (!rest.empty()) {
        const auto end = std::min(rest.find_first_of("=&?#"), rest.size());
        const auto name = rest.substr(0, end);
        out += rest.substr(0, end + 1);
        rest.remove_prefix(std::min(end + 1, rest.size()));
        if (out.back() == '=' && isSecret(name)) {
            out += "***";
            rest.remove_prefix(std::min(rest.find('&'), rest.size()));
        }
    }
    return out;
}
