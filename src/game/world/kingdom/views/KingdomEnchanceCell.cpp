/*
 * Draws one buff of the kingdom and counts down its remaining time. The constructor fills the
 * fixed parts once; `updateTime` then looks the buff up in `HKingCommand` every second, so new
 * times appear without the cell being rebuilt.
 */
#include "game/world/kingdom/views/KingdomEnchanceCell.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

static const WidgetRow<KingdomEnchanceCell, KingEnhanceCell> row;

KingdomEnchanceCell::KingdomEnchanceCell(const KingEnhanceCell& enhancement)
    : id_(enhancement.id), page_(add(Layout::load("kingEnhanceCell.layout"))) {
    setName("enhance_" + id_);
    setSize(page_.size());
    page_.part("icon")
        .add(createIcon({.id = enhancement.item}, {.skipEvent = true}))
        .align(anchor::centre, {});
    page_.part<Label>("name").setText(Words::key(kingdomBuffs[id_].buff_name1));
    every(1, [this] { updateTime(); });
    // Sets the state at once, without relying on the first tick.
    updateTime();
}

void KingdomEnchanceCell::offerUse(std::function<void()> use) {
    auto& button = page_.part<QVButton>("btnUse");
    button.setVisible(true);
    button.onClicked(std::move(use));
}

void KingdomEnchanceCell::updateTime() {
    const auto& running = _GPHC<HKingCommand>()->getData().enchanceData;
    const auto found = running.find(id_);
    // A buff that the server hasn't listed gets zero times and so counts as not running.
    const KingEnchanceDataStruct times = found == running.end() ? KingEnchanceDataStruct{} : found->second;
    // With start 1000, end 4600 and the clock at 1900, `left` is 2700 and `total` 3600, so the bar
    // stands at 0.75.
    const double left = times.endTime - getServerTime(), total = times.endTime - times.startTime;
    page_.part("running").setVisible(left > 0);
    page_.part("desc").setVisible(left <= 0);
    if (left <= 0) return;
    page_.part<Label>("labelTime").setText(Finished{getTimeString(std::floor(left))});
    // Without a positive `total` the bar is full, which also avoids a division by zero.
    page_.part<Bar>("LoadingBar").setShare(total > 0 ? float(left / total) : 1);
}
