/*
 * Runs the screen that offers items for one need and keeps its count-down in step with the
 * server's clock. The options are copied into asked_ when the page is built; a refresh then fills
 * the list and, for a count-down, looks for its source among timers, marches and the plain need
 * before it starts a tick each second. The ticks and the mediator's two messages change
 * count_down_ and the need in asked_, and the screen asks for its own removal once no time is
 * left.
 */
#include "game/items/lists/views/UseItemListView.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "game/items/lists/ItemOffers.h"
#include "game/items/lists/views/CountDownBar.h"
#include "game/items/lists/views/ResourceLine.h"
#include "game/items/lists/views/UseItemCell.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

using Options = SHOW_USE_ITEM_LIST_VIEW;
using CountDown = UseItemListView::CountDown;

class UseItemListMediator
    : public Mediator<UseItemListView, REMOVE_USE_ITEM_LIST_VIEW, UPDATE_USE_ITEM_LIST_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<UPDATE_USE_ITEM_LIST_NEED_NUM>(
            [this](const auto& used) { getView().updateNeedNum(used.seconds); });
        whileShown<SC_MASS_PARTICIPANT_ACCELEATE>(
            [this](const auto& push) { getView().updateMassParticipantAcceleate(push); });
    }
};

const ScreenRow<UseItemListMediator> row{
    ScreenTable::Common,
    63,
    {.show_type = Options::UnderCountDown, .item_type = ITEM_TYPE::SPDB, .need_num = 5400}};

// --- Where the count-down comes from. A march that the world doesn't know has none left.

double secondsUntil(double end) { return std::ceil(end - getServerTime()); }

// Fits rally members, wonder garrisons and own marches alike, since it reads only startTime and
// endTime. The time left is rounded up: 0.2 seconds still count as 1.
template <class March>
CountDown timeOf(const March& march) {
    return {secondsUntil(march.endTime), march.endTime - march.startTime};
}

CountDown ofRallyMember(const MarchToHurry& march) {
    const auto& rallies = _GPSC<SWorldCommand>()->massData();
    const auto rally = rallies.find(march.massId);
    if (rally == rallies.end()) return {};
    const auto member = rally->second->participant.find(march.uid);
    return member == rally->second->participant.end() ? CountDown{} : timeOf(member->second);
}

CountDown ofWonderArmy(const MarchToHurry& march) {
    for (const auto& [wonderId, garrison] : _GPSC<SWonderCommand>()->wonderArmyData())
        for (const MassParticipantDataStruct& member : garrison.participant)
            if (text::of(wonderId) == march.wonderId && member.uid == march.uid) return timeOf(member);
    return {};
}

CountDown ofOwnMarch(const std::string& marchId) {
    const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
    const auto found = marches.find(marchId);
    if (found == marches.end()) return {};
    const MarchQueueDataStruct& march = *found->second;
    CountDown time = timeOf(march);
    // For such a march tick closes the screen even if seconds are left.
    time.isCalledOff = march.state != March_State::Go && march.state != March_State::Back;
    return time;
}

// The first source that fits wins. A rally needs both massId and marchId, and it has to be tried
// before the own march, which a marchId alone would select. Without a work or a march the need
// itself runs down from a full bar, and a missing need gives 0, which closes the screen at the
// first tick.
CountDown countDownOf(const Options& options) {
    const MarchToHurry& march = options.march;
    if (const std::string& timer = options.work.timer_id; !timer.empty())
        return {gTimer->getCountDown(timer), gTimer->getTotalCount(timer)};
    if (!march.massId.empty() && !march.marchId.empty()) return ofRallyMember(march);
    if (!march.wonderId.empty()) return ofWonderArmy(march);
    if (!march.marchId.empty()) return ofOwnMarch(march.marchId);
    return {options.need_num.value_or(0), options.need_num.value_or(0)};
}

}  // namespace

void UseItemListView::build() {
    asked_ = options();
    // The replaced type is the one by which refershUI finds both the resource line and the offered
    // items.
    if (const ResourcePacks* packs = packsOfType(asked_.item_type)) asked_.item_type = packs->pack;

    page_ = &add(Layout::load("useItemList.layout"));
    auto& frame = page_->part<FrameLayout>("frame");
    frame.closeButton().onClicked([] { _GSN(REMOVE_USE_ITEM_LIST_VIEW{}); });
    page_->part("countDown").setVisible(asked_.show_type == Options::UnderCountDown);
    list_ = &addOfferList(page_->part("body"), asked_.show_type != Options::Plain);
    refershUI();
}

void UseItemListView::refershUI() {
    const ResourcePacks* packs = packsOfType(asked_.item_type);
    const bool showsResource = packs && asked_.show_type == Options::UnderResource;
    page_->part("resource").setVisible(showsResource);
    if (showsResource) showResourceLine(*page_, packs->code, gUser->getItem(packs->code), asked_.need_num);

    showOffers(*list_, offeredItems(asked_.item_type, useItemListOffers),
               [this](const std::string& id) { return std::make_unique<UseItemCell>(id, asked_); });

    if (asked_.show_type != Options::UnderCountDown) return;
    count_down_ = countDownOf(asked_);
    // Set one second back so that the tick called below finds one second gone and none missed.
    tickedAt_ = getServerTime() - 1;
    // A second timer beside the old one would take two seconds off for each that passes.
    cancel(ticking_);
    ticking_ = every(1, [this] { tick(); });
    tick();
}

// Makes up for seconds without ticks. If 31 seconds have passed since tickedAt_, 30 were missed:
// they are taken off the count-down and the need at once, and tickedAt_ moves on by 31.
void UseItemListView::tick() {
    const double missed = std::max(0.0, std::round(getServerTime() - tickedAt_) - 1);
    tickedAt_ += missed + 1;
    count_down_.left -= missed;
    updateNeedNum(missed);
    if (count_down_.left <= 0 || count_down_.isCalledOff) return _GSN(REMOVE_USE_ITEM_LIST_VIEW{});
    showCountDown(page_->part<QVProgressBar>("countDown"), count_down_.left, count_down_.total);
    // left now holds what the next tick will show. From 1 the bar shows 1, and the next tick finds
    // 0 and closes.
    count_down_.left -= 1;
    updateNeedNum(1);
}

void UseItemListView::updateNeedNum(double seconds) {
    if (asked_.need_num) *asked_.need_num -= seconds;
}

// A push without a massId is matched by uid alone. total stays as it was, so the bar moves on
// instead of starting anew.
void UseItemListView::updateMassParticipantAcceleate(const SC_MASS_PARTICIPANT_ACCELEATE& push) {
    if (push.uid == asked_.march.uid && (push.massId.empty() || push.massId == asked_.march.massId))
        count_down_.left = secondsUntil(push.endTime);
}
