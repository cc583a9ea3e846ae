/*
 * Reads level and experience from gLordMgr and writes them into a progress bar. Text and filling
 * have separate triggers: the record's fields "lv" and "exp" for the one, the callback for
 * experience items for the other. The handlers are tied to the bar's scope, as they hold a
 * reference to the bar.
 */
#include "game/lord/views/LordExpBar.h"

#include "base/Text.h"
#include "engine/Colors.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/lord/LordTables.h"
#include "game/lord/UserLordMgr.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

constexpr float fullSeconds = 1;

lordExp::LevelExp levelExp() {
    return lordExp::getCurrentLevelExp(gLordMgr->getLordLv(), gLordMgr->experience.getLordExp());
}

void showText(QVProgressBar& bar) {
    const auto [into, span] = levelExp();
    const bool isTop = gLordMgr->getLordLv() >= lordExp::getMaxLv();
    bar.text().setText(Finished{isTop ? "MAX" : text::of(into, "/", span)});
}

}  // namespace

void followLordExp(QVProgressBar& bar) {
    LabelOptions look = bar.text().options();
    look.outline = QVColor::black;
    bar.text().setOptions(look);
    bar.text().setName("expText");
    bar.updateSale(levelExp().rate());
    for (const char* field : {"lv", "exp"})
        lordInfo().bind(bar.scope(), field, [&bar](const auto&, const Data&) { showText(bar); });
    gLordMgr->experience.callBackLordLvUpByItem.connect(bar.scope(), [&bar](const auto& used) {
        // Without a new level the bar moves straight to its new share. With one it fills to 1,
        // waits `fullSeconds`, then shows the share inside the level reached; it fills once even
        // for several levels.
        if (used.lvUpNum <= 0) return bar.updateSale(levelExp().rate(), true);
        bar.updateSale(1, true);
        bar.after(fullSeconds, [&bar] { bar.updateSale(levelExp().rate()); });
    });
}

std::unique_ptr<Node> createLordExpBar() {
    auto strip = Layout::load("lordExpBar.layout");
    strip->setName("lordExpBar");
    strip->part<Sprite>("expIcon").setPicture(expIconImage());
    followLordExp(strip->part<QVProgressBar>("bar"));
    return strip;
}
