/*
 * Builds the short texts and star lights that show a suit's progress.
 */
#include "game/lord/suit/views/SuitLabels.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/lord/suit/SuitTables.h"

Finished withStar(const std::string& key, int star) {
    constexpr const char* numerals[] = {"", " Ⅰ", " Ⅱ", " Ⅲ", " Ⅳ", " Ⅴ"};
    // Star 2 gives " Ⅱ"; 0, a negative star or one above 5 gives the bare name instead of reading
    // outside the array.
    return {text::of(_T(key), star >= 0 && star < std::ssize(numerals) ? numerals[star] : "")};
}

std::string outOf(int count, int all) { return text::of(" (", count, "/", all, ")"); }

Finished bonusText(const SuitEffect& effect) { return {"+" + asPercent(effect.num)}; }

void showStars(const Layout& page, int star) {
    for (int i = 1; i <= 5; ++i) page.part(text::of("starNode.light", i)).setVisible(i <= star);
}
