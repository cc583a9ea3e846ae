/*
 * Fills a card for one wonder of a guild from its layout and keeps a countdown running on it. The
 * constructor sets what stays fixed, then starts a one-second timer that calls UpdateLabel until
 * the end has passed. At that point the cell stops its timer and asks for the guild's own data
 * again; it doesn't switch between fight and peace itself. A click on the enter button moves the
 * map to the wonder.
 */
#include "game/guild/views/GuildMainViewCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/guild/HGuildProxy.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

void goToWonder(const std::string& id) {
    _GSN(PLAY_DEFAULT_MUSIC{});
    // The position is two numbers joined by a bar: "500|620" leads to {500, 620}. Any other count
    // of parts ends here, and a part that isn't a number counts as 0.
    const std::vector<std::string> pos = text::split(wonders[id].pos, '|');
    if (pos.size() != 2) return;
    meshIdGoto({.kingdom = _GPHC<HWorldCommand>()->getKingdom(),
                .meshId = {int(text::toWhole(pos[0]).value_or(0)), int(text::toWhole(pos[1]).value_or(0))}});
}

}  // namespace

GuildMainViewCell::GuildMainViewCell(const GuildWonder& wonder)
    : page_(&add(Layout::load("wonderCell.layout"))) {
    constexpr int great = 1;
    const std::string id = text::of(wonder.wonderId);
    setName("wonder_" + id);
    setSize(page_->size());
    page_->part("bigWonder").setVisible(wonder.type == great);
    page_->part("smallWonder").setVisible(wonder.type != great);
    page_->part<Label>("name").setText(_T("wonder_" + id));
    if (wonder.type != great) page_->part<Label>("buffs").setText(Finished{describeEffects(id, "\n")});
    page_->part("fight").setVisible(wonder.isFoughtFor());
    page_->part("peace").setVisible(!wonder.isFoughtFor());
    page_->part<QVButton>("btnEnter").onClicked([id] { goToWonder(id); });

    endTime_ = wonder.turn();
    // An end that was past when the server told it has no successor yet, so asking again would go on forever.
    if (endTime_ > getServerTime()) timer_ = every(1, [this] { UpdateLabel(); });
    // Fills in the time at once, as the timer's first tick comes later.
    UpdateLabel();
}

void GuildMainViewCell::UpdateLabel() {
    constexpr double day = 86400;
    const double left = endTime_ - getServerTime();
    const int days = checkTimeDifferDay(endTime_, getServerTime());
    page_->part<Label>("timeStr").setText(Finished{
        text::of(days > 0 ? text::of(days, " days ") : "", getTimeString(std::max(0.0, left - days * day)))});
    // The clocks may differ a little, and the server has to be past the end.
    if (left >= -1 || timer_ == 0) return;
    // With the timer at 0 every later call returns above, so the request goes out once.
    cancel(std::exchange(timer_, 0));
    _GPHP<HGuildProxy>()->requestSelfInfo();
}
