#include "engine/standins/Looks.h"

#include "engine/standins/Emblems.h"
#include "engine/standins/Letters.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::pair<std::string_view, Look> looks[] = {
    {"plate", look::plate},       {"badge", look::badge},       {"rim", look::rim},
    {"bar", look::bar},           {"bow", look::bow},           {"frame", look::frame},
    {"panel", look::panel},       {"outline", look::outline},   {"line", look::line},
    {"rule", look::rule},         {"corner", look::corner},     {"ribbon", look::ribbon},
    {"tail", look::tail},         {"band", look::band},         {"shade", look::shade},
    {"hole", look::hole},         {"gradient", look::gradient}, {"box", look::box},
    {"disc", look::disc},         {"icon", look::icon},         {"sign", look::sign},
    {"word", look::word},         {"arrow", look::arrow},       {"digits", look::digits},
    {"glow", look::glow},         {"figure", look::figure},     {"bust", look::bust},
    {"portrait", look::portrait}, {"building", look::building}, {"tile", look::tile},
    {"diamond", look::diamond},   {"diamonds", look::diamonds}, {"ground", look::ground},
    {"fortress", look::fortress}, {"gate", look::gate},         {"level", look::level},
    {"scaffold", look::scaffold}, {"flame", look::flame},       {"town", look::town},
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

bool Board::hasSign() const {
    return !wanted.sign.empty() || std::any_of(wanted.words.begin(), wanted.words.end(), findEmblem);
}

void Board::drawSign(const Rect& square, Color color) {
    const auto word = std::find_if(wanted.words.begin(), wanted.words.end(), findEmblem);
    if (wanted.sign.empty() && word != wanted.words.end()) return findEmblem(*word)(sketch, square, color);
    const std::string sign = wanted.sign.empty() ? "◆" : wanted.sign;
    letters.fit(image, sign, square,
                Paint::vertical(square.y, lighter(color, 0.45f), square.top(), darker(color, 0.12f)));
}
