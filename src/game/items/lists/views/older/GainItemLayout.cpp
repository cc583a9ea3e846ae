/*
 * Builds one row for a buff item: its icon with the count held, description, price and a single
 * button, with a bar for the time that the buff still runs. Count and price are read once in the
 * constructor, while a timer looks at the buff's times every second and shows or hides the bar.
 * The handler passed in serves both for using and for buying.
 */
#include "game/items/lists/views/older/GainItemLayout.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/views/CountDownBar.h"
#include "game/shop/ItemSellTable.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/widgets/QVButton.h"

#include <cmath>
#include <utility>

/// The first share among the buff's effects, as " 10%". What is larger than 1 is a time.
static std::string strengthOf(const std::string& id) {
    // A share of 0.1 gives " 10%", while an effect of 3600 is skipped. Without a share the
    // description gets an empty text.
    for (const auto& [name, value] : itemBuffs[items[id].effect["buff"].text()].effect.entries())
        if (const double share = value.number(); share > 0 && share <= 1)
            return text::of(" ", share * 100, "%");
    return {};
}

GainItemLayout::GainItemLayout(const std::string& id, const GainTimes& times, std::function<void()> use)
    : times_(times), page_(add(Layout::load("gainItem.layout"))) {
    setName(id);
    setSize(page_.size());
    const double held = gItemMgr->getItemById(id), price = itemSell[id].D_purchase;
    page_.part("iconPlace")
        .add(createCommonIcon({.icon = item::getItemImgName(id) + "_80_80.png", .num = text::of(held)}));
    page_.part<Label>("name").setText(Words::key(items[id].name));
    page_.part<Label>("description").setText(_T(items[id].describe, strengthOf(id)));

    auto& priceLabel = page_.part<Label>("price");
    priceLabel.setText(Finished{text::of(price)});
    priceLabel.setColor(gUser->getItem("D") >= price ? QVColor::white : QVColor::red);
    page_.part<LayoutBox>("cost").layOut();
    // Only one button stays visible, and it alone gets the handler, which can therefore be moved.
    page_.part(held > 0 ? "btnBuy" : "btnUse").setVisible(false);
    page_.part<QVButton>(held > 0 ? "btnUse" : "btnBuy").onClicked(std::move(use));

    every(1, [this] { showTime(); });
    showTime();
}

bool GainItemLayout::isRunning(const GainTimes& times) {
    return times.start_time && times.end_time && *times.end_time > getServerTime();
}

void GainItemLayout::setHighlighted(bool on) { page_.part("highlight").setVisible(on); }

// isRunning has checked that both times exist before they are read. With a start of 1000, an end
// of 4600 and a clock at 1600.5, the bar shows 3000 of 3600 seconds.
void GainItemLayout::showTime() {
    auto& bar = page_.part<QVProgressBar>("countDown");
    bar.setVisible(isRunning(times_));
    if (bar.isVisible())
        showCountDown(bar, std::ceil(*times_.end_time - getServerTime()),
                      *times_.end_time - *times_.start_time);
}
