#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

/// Everything about plain text. All texts are UTF-8.
namespace text {

/// Whole numbers keep all their digits, others get at most 14 without trailing zeros: 0.07 * 100 is "7".
std::string ofNumber(double number, int digits = 14);

template <class Part>
void append(std::string& out, const Part& part) {
    if constexpr (std::is_same_v<Part, char>)
        out += part;
    else if constexpr (std::is_same_v<Part, bool>)
        out += part ? "true" : "false";
    else if constexpr (std::is_integral_v<Part>)
        out += std::to_string(part);
    else if constexpr (std::is_same_v<Part, float>)
        out += ofNumber(part, 7);
    else if constexpr (std::is_floating_point_v<Part>)
        out += ofNumber(part);
    else if constexpr (std::is_convertible_v<const Part&, std::string_view>)
        out += std::string_view(part);
    else
        out += part.text();
}

/// Texts, numbers and ids in a row: of("icon_", 3, ".png").
template <class... Parts>
std::string of(const Parts&... parts) {
    std::string out;
    (append(out, parts), ...);
    return out;
}

/// The number that the whole text holds. Blanks around it don't matter.
std::optional<double> toNumber(std::string_view text);
std::optional<std::int64_t> toWhole(std::string_view text);

bool isUtf8(std::string_view text);
/// With "?" in the place of every byte that is no UTF-8.
std::string repaired(std::string_view text);
/// The number of characters. Bytes that are no UTF-8 count one each.
std::size_t length(std::string_view text);
std::vector<std::string> characters(std::string_view text);
/// At most so many bytes from the front, ending with a whole character.
std::string cut(std::string_view text, std::size_t bytes);

/// "a,b," has three pieces, the last one empty; so has the empty text one.
std::vector<std::string> split(std::string_view text, char separator);
std::string join(const std::vector<std::string>& pieces, std::string_view separator);
std::string trimmed(std::string_view text);
std::string replaced(std::string_view text, std::string_view what, std::string_view with);

/// Puts the arguments in the places of {1}, {2} and so on, in one pass: what an argument holds is never read
/// as a place. A place without argument stays as it is.
std::string fill(std::string_view pattern, const std::vector<std::string>& arguments);

/// Makes outside text harmless inside markup.
std::string escaped(std::string_view text);

/// A name or value of an address or a form body.
std::string percentEncoded(std::string_view text);
std::string percentDecoded(std::string_view text);

}  // namespace text
