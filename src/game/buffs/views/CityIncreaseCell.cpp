/*
 * Draws one row of the boost list and keeps its countdown going. The constructor fills in the
 * texts, the icon and the button from the table row; only when it gets a record of something
 * running does it go on to `showRunning`, which changes the description and starts a timer. Each
 * second `update` then works out the time left from that record, until nothing is left and the
 * timer is cancelled.
 */
#include "game/buffs/views/CityIncreaseCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/buffs/IncreaseTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/sanctuary/HSanctuaryCommand.h"
#include "game/items/ItemsMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <cmath>
#include <map>

namespace {

constexpr int lastGroupOfKinds = 3;  ///< later groups name items

// Up to group 3 the key names a kind and is looked up in the map, where an unlisted key gives the
// zero value of ITEM_TYPE. In later groups it is an item id, so the item table knows the type.
ITEM_TYPE typeOf(int group, const std::string& key) {
    static const std::map<std::string, ITEM_TYPE> types{
        {"SHIELD", ITEM_TYPE::SHIELD}, {"CHEAT_M", ITEM_TYPE::CHEAT_M},
        {"ATK_M", ITEM_TYPE::ATK_M},   {"DEF_M", ITEM_TYPE::DEF_M},
        {"SIZE_M", ITEM_TYPE::SIZE_M}, {"RESG_R", ITEM_TYPE::RESG_R},
        {"RESG_W", ITEM_TYPE::RESG_W}, {"RESG_S", ITEM_TYPE::RESG_S},
        {"RESG_I", ITEM_TYPE::RESG_I}, {"RESG_G", ITEM_TYPE::RESG_G},
        {"CR", ITEM_TYPE::CR}};
    if (group > lastGroupOfKinds) return items[key].type;
    const auto found = types.find(key);
    return found == types.end() ? ITEM_TYPE{} : found->second;
}

void use(int group, const std::string& key) {
    if (key == "HIDE_CAVE") {
        if (_GPHC<HSanctuaryCommand>()->getData())
            _GSN(SHOW_SANCTUARYINFOVIEW{});
        else
            _GSN(SHOW_SANCTUARYSELECTVIEW{});
    } else if (key == "TRANSFER_RANDOM") {
        _GSN(SHOW_USE_ONE_ITEM_VIEW{.itemId = key, .itemNum = 1, .isDiamond = 2});
    } else {
        _GSN(SHOW_USE_ITEM_LIST_VIEW{.item_type = typeOf(group, key)});
    }
}

}  // namespace

CityIncreaseCell::CityIncreaseCell(int group, const IncreaseRow& row, const Data& running) {
    Layout& page = add(Layout::load("city_increase_cell.layout"));
    page_ = &page;
    setName(row.pic_key);
    setSize({880, 95});
    page.part<Label>("name").setText(Words::key(row.name_key));
    page.part<Label>("desc").setText(Words::key(row.desc_key));
    const bool isKind = group <= lastGroupOfKinds;
    page.part("icon_bg")
        .make<Sprite>(isKind ? "pic_" + row.pic_key + ".png" : row.pic_key + "_80_80.png")
        .setScale(0.85f);
    // The key is copied into the handler, because `row` is only a reference and clicks come long
    // after the constructor has returned.
    page.part<QVButton>("btnUse").onClicked([group, key = row.pic_key] { use(group, key); });
    page.part("outFireNode").setVisible(false);
    if (running) showRunning(running);
}

void CityIncreaseCell::showRunning(const Data& running) {
    running_ = running;
    Label& desc = page_->part<Label>("desc");
    desc.setColor(QVColor::green);
    if (running.has("buff_id")) {
        desc.setText(Words::key("item_desc_" + running["buff_id"].text()));
    } else if (running.has("soldier")) {
        double hidden = 0;
        // Soldiers are summed over all their kinds. A sum of 0 means that the lord hides alone,
        // which has its own text.
        for (const Data& count : running["soldier"].values()) hidden += count.number();
        desc.setText(hidden > 0 ? _T("station_function_14", hidden) : _T("station_lordHidden"));
    }
    // Started before the first `update`, so that a record that has already run out can cancel it
    // right there.
    timer_ = every(1, [this] { update(); });
    update();
}

void CityIncreaseCell::update() {
    const double start = running_["startTime"].number(), end = running_["endTime"].number();
    const double left = end - getServerTime();
    const Layout& page = *page_;
    constexpr float roomForBar = 16;
    page.part("outFireNode").setVisible(left > 0);
    // The texts move by 16 to make room for the bar, and back when the time is up.
    page.part("texts").setPosition({0, left > 0 ? roomForBar : 0});
    if (left <= 0) return cancel(timer_);
    page.part<Label>("labelTime").setText(Finished{getTimeString(std::floor(left))});
    // The share that is left, not the share that has passed: from 1000 to 4600, at 3700, 900 of
    // 3600 s give 0.25. Without a usable start the bar stays full, which also avoids a division by
    // zero.
    page.part<Bar>("LoadingBar").setShare(end > start ? float(left / (end - start)) : 1);
}
