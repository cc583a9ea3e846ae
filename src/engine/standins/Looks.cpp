#include "engine/standins/Looks.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::pair<std::string_view, Look> looks[] = {
    {"plate", look::plate},       {"badge", look::badge},     {"rim", look::rim},
    {"bar", look::bar},           {"bow", look::bow},         {"frame", look::frame},
    {"panel", look::panel},       {"outline", look::outline}, {"line", look::line},
    {"dialog", look::dialog},     {"ribbon", look::ribbon},   {"tail", look::tail},
    {"band", look::band},         {"shade", look::shade},     {"hole", look::hole},
    {"gradient", look::gradient}, {"box", look::box},         {"disc", look::disc},
    {"icon", look::icon},         {"sign", look::sign},       {"word", look::word},
    {"arrow", look::arrow},       {"digits", look::digits},   {"glow", look::glow},
    {"figure", look::figure},     {"bust", look::bust},       {"portrait", look::portrait},
    {"building", look::building}, {"tile", look::tile},       {"diamond", look::diamond},
    {"diamonds", look::diamonds}, {"ground", look::ground},   {"fortress", look::fortress},
    {"gate", look::gate},         {"level", look::level},     {"scaffold", look::scaffold},
    {"flame", look::flame},       {"town", look::town},       {"padlock", look::padlock},
    {"numeral", look::numeral},   {"card", look::card},       {"item", look::item},
    {"clear", [](Board&) {}},
};

}  // namespace

Look findLook(std::string_view name) {
    const auto found = std::find_if(std::begin(looks), std::end(looks),
                                    [name](const auto& entry) { return entry.first == name; });
    return found == std::end(looks) ? nullptr : found->second;
}

Rect Board::middle(float share) const {
    const float side = std::min(box.width, box.height) * share;
    return {box.centre().x - side / 2, box.centre().y - side / 2, side, side};
}
