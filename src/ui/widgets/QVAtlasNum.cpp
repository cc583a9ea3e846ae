/*
 * Shows a number as a strip of pictured digits, choosing the picture by id or from a custom look.
 * Later numbers pass through `count_`, which hands the digits to the strip as text.
 */
#include "ui/widgets/QVAtlasNum.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"

#include <cmath>
#include <iterator>

namespace {

// `cfgId` is the place in this table counted from 1, so reordering it would change the look of
// existing numbers.
const DigitLook looks[] = {
    {"digits_zhuchengzhanli.png", {17, 21}}, {"mainUISword.png", {19, 24}},
    {"digits_dengjitisheng.png", {31, 39}},  {"digits_lingzhuzhanli.png", {30, 36}},
    {"main_ui_VIP_num.png", {10, 13}},       {"main_ui_VIP_num_grey.png", {10, 13}},
};

DigitStripOptions optionsFor(const AtlasNumOptions& options) {
    // A custom look skips the range check; a bad id is logged and yields an empty strip.
    if (!options.cfg && (options.cfgId < 1 || options.cfgId > int(std::size(looks)))) {
        log::error("QVAtlasNum cfg is nil.");
        return {};
    }
    const DigitLook& look = options.cfg ? *options.cfg : looks[options.cfgId - 1];
    // Halves round away from zero, so 2.5 shows as 3.
    return {.strip = engine().pictures().get(look.file),
            .cell = look.cell,
            .first = look.start,
            .text = text::of(std::llround(options.num))};
}

}  // namespace

QVAtlasNum::QVAtlasNum(const AtlasNumOptions& options)
    : DigitStrip(optionsFor(options)),
      count_(*this, [this](std::string digits) { setText(std::move(digits)); }) {}

void QVAtlasNum::setGray(bool grey) { setShader(grey ? Shader::grey() : nullptr); }
