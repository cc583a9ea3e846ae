/*
 * Connects the names of looks with the functions that draw them. A caller gets a plain function
 * pointer from findLook and calls it with a Board, which carries the request, the shared helpers
 * and the image to draw on. The search goes through the table from the start, so its order matters
 * only if a name occurs twice: then the first entry wins.
 */
#include "engine/standins/Looks.h"

#include <algorithm>
#include <utility>

namespace {

// A new look needs its declaration in the header and an entry here, or findLook will not know it.
// "clear" has a function that draws nothing, which keeps a picture meant to be empty apart from an
// unknown name, whose result is null. Its lambda captures nothing and so converts to a Look.
constexpr std::pair<std::string_view, Look> looks[] = {
    {"arrow", look::arrow},       {"badge", look::badge},       {"band", look::band},
    {"bar", look::bar},           {"bow", look::bow},           {"box", look::box},
    {"bubble", look::bubble},     {"building", look::building}, {"bust", look::bust},
    {"card", look::card},         {"catapult", look::catapult}, {"dialog", look::dialog},
    {"diamond", look::diamond},   {"digits", look::digits},     {"disc", look::disc},
    {"fallow", look::fallow},     {"figure", look::figure},     {"flame", look::flame},
    {"fortress", look::fortress}, {"frame", look::frame},       {"gate", look::gate},
    {"glow", look::glow},         {"gradient", look::gradient}, {"ground", look::ground},
    {"hole", look::hole},         {"hover", look::hover},       {"icon", look::icon},
    {"item", look::item},         {"level", look::level},       {"line", look::line},
    {"numeral", look::numeral},   {"outline", look::outline},   {"outfit", look::outfit},
    {"padlock", look::padlock},   {"panel", look::panel},       {"plate", look::plate},
    {"portrait", look::portrait}, {"ribbon", look::ribbon},     {"rim", look::rim},
    {"scaffold", look::scaffold}, {"shade", look::shade},       {"sign", look::sign},
    {"tail", look::tail},         {"tile", look::tile},         {"town", look::town},
    {"word", look::word},         {"clear", [](Board&) {}},     {"missile", look::missile},
    {"burst", look::burst},       {"strike", look::strike},     {"circle", look::circle},
    {"gather", look::gather},     {"charm", look::charm},       {"halo", look::halo},
    {"dome", look::dome},         {"rain", look::rain},         {"brazier", look::brazier},
    {"pond", look::pond},         {"specks", look::specks},     {"lamp", look::lamp},
    {"smoke", look::smoke},       {"wall", look::wall},         {"battlefield", look::battlefield},
    {"radiance", look::radiance}, {"spill", look::spill},       {"dots", look::dots},
    {"flag", look::flag},         {"star", look::star},         {"rays", look::rays},
    {"country", look::country},   {"landmark", look::landmark}, {"blaze", look::blaze},
    {"yard", look::yard},         {"place", look::place},       {"mist", look::mist},
    {"beast", look::beast},       {"estates", look::estates},   {"wonder", look::wonder},
    {"siege", look::siege},       {"pennon", look::pennon},     {"terrain", look::terrain},
    {"fog", look::fog},           {"vessel", look::vessel},     {"avatar", look::avatar},
    {"clearing", look::clearing},
};

}  // namespace

Look findLook(std::string_view name) {
    const auto found = std::find_if(std::begin(looks), std::end(looks),
                                    [name](const auto& entry) { return entry.first == name; });
    return found == std::end(looks) ? nullptr : found->second;
}

// Measured on the box, not the image, so it follows a box that has been changed. In a box of 200
// by 100 at the origin, a share of 0.5 gives a square of 50 at 75, 25.
Rect Board::middle(float share) const {
    const float side = std::min(box.width, box.height) * share;
    return {box.centre().x - side / 2, box.centre().y - side / 2, side, side};
}
