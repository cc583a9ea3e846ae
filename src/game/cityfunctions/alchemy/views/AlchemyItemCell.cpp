/*
 * Draws one vessel from what gAlchemyMgr knows of its place. The constructor picks the closed or
 * the open look once, and the cell never switches by itself: when a change ends it sends
 * REFRESH_ALCHEMY_VIEW, and the workshop makes new cells. A tap collects a finished item, opens
 * the details of one that is waiting or changing, or gives a hint at an empty vessel.
 */
#include "game/cityfunctions/alchemy/views/AlchemyItemCell.h"

#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Animations.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/AlchemyMgr.h"
#include "game/cityfunctions/alchemy/AlchemyTable.h"
#include "game/hero/views/HeroViewTools.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/CountDown.h"

// The manager and the messages take the place as text, while the request to collect turns it back
// into a number.
AlchemyItemCell::AlchemyItemCell(int pos) : pos_(std::to_string(pos)) {
    setName("place" + pos_);
    setAnchor(anchor::centre);
    gAlchemyMgr->checkItemIsChanging(pos_) ? showClosed() : showOpen();
}

void AlchemyItemCell::showClosed() {
    const Layout& page = add(Layout::load("alchemy_close_cell.layout"));
    setSize(page.size());
    const double end = gAlchemyMgr->getEndTimeByPosId(pos_).value_or(0);
    const bool isReady = gAlchemyMgr->checkItemCanGet(pos_);
    // The start is worked out back from the end, so that the bar spans the whole change: an end at
    // 10000 and a change time of 3600 give a start at 6400.
    CountDownOptions change{.start = end - getChangeTimeById(gAlchemyMgr->getItemIdByPosId(pos_)),
                            .bar = page.part<Bar>("bar")};
    // Only a running change asks for a refresh at its end. A ready cell that did so could go round
    // in a circle, since the refresh builds the same cell again.
    if (!isReady) change.ended = {scope(), [] { _GSN(REFRESH_ALCHEMY_VIEW{}); }};
    countDownTo(page.part<Label>("label"), end, std::move(change));
    page.part("arrowNode").setVisible(isReady);
    if (!isReady)
        page.part("light").add(heroView::createLoop("alchemy_changing_light", Animation::usualInterval));
    page.part("box").onTap([pos = pos_, isReady] {
        if (isReady) {
            _GPHP<HAlchemyProxy>()->requestGetItem(std::stoi(pos));
            _GSN(PLAY_LVUP_MUSIC{});
        } else {
            _GSN(SHOW_ALCHEMY_DETAIL_VIEW{pos});
            _GSN(PLAY_DEFAULT_MUSIC{});
        }
    });
}

void AlchemyItemCell::showOpen() {
    const Layout& page = add(Layout::load("alchemy_open_cell.layout"));
    setSize(page.size());
    const bool hasItem = gAlchemyMgr->checkHaveItem(pos_);
    // The arrow points out an item that can be started now, so it is hidden while a change is
    // going on.
    page.part("arrowNode").setVisible(hasItem && !gAlchemyMgr->checkIsChanging());
    page.part("timerNode").setVisible(hasItem);
    if (hasItem) {
        const std::string item = gAlchemyMgr->getItemIdByPosId(pos_);
        page.part("item").add(createAlchemyItem(item));
        page.part<Label>("timeLabel").setText(Finished{getTimeString(getChangeTimeById(item))});
    }
    page.part("box").onTap([pos = pos_, hasItem] {
        hasItem ? _GSN(SHOW_ALCHEMY_DETAIL_VIEW{pos}) : showMsg("alchemy_1");
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

std::unique_ptr<Sprite> createAlchemyItem(const std::string& item) {
    return heroView::createLoop("alchemy_" + item::getItemImgName(item), Animation::usualInterval);
}
