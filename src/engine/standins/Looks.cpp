#include "engine/standins/Looks.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::pair<std::string_view, Look> looks[] = {
    {"plate", look::plate},       {"frame", look::frame},   {"bar", look::bar},       {"line", look::line},
    {"rim", look::rim},           {"icon", look::icon},     {"symbol", look::symbol}, {"arrow", look::arrow},
    {"digits", look::digits},     {"glow", look::glow},     {"figure", look::figure}, {"bust", look::bust},
    {"portrait", look::portrait}, {"clear", [](Board&) {}},
};

}  // namespace

Look findLook(std::string_view name) {
    const auto found = std::find_if(std::begin(looks), std::end(looks),
                                    [name](const auto& entry) { return entry.first == name; });
    return found == std::end(looks) ? nullptr : found->second;
}
