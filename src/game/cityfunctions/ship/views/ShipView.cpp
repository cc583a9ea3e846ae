/*
 * Shows the merchant ship's goods, the player's stock of five items and a countdown to the ship's
 * end time. build() loads the layout, wires the buttons and makes the list once, then leaves the
 * filling to refershUI(), which reads everything afresh from gUser and the ship command.
 * refershUI() therefore needs page_ and goods_ to be set before it runs.
 */
#include "core/ServerClock.h"
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "game/city/BuildingMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/ship/views/ShipCells.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/RulesView.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// What the merchant ship sells until it sails.
class ShipView : public UiScreen<SHOW_SHIPVIEW> {
    void build() override {
        page_ = &add(Layout::load("ShipView.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_SHIPVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page_->part<QVButton>("btnInfo").onClicked([] {
            showRules({.data = {"ship_function_11", "ship_function_12", "ship_function_13"},
                       .textType = RulesTextType::eHtml,
                       .titleName = "word_ruleDescription"});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        goods_ = &page_->part("goods").make<QVScrollList>(ScrollListOptions{.viewSize = {715, 292}});
        refershUI();
    }

public:
    void refershUI() override {
        for (const char* code : {"R", "W", "G", "S", "I"})
            page_->part<Label>(text::of(code, "Num"))
                .setText(Finished{text::of(std::int64_t(gUser->getItem(code)))});

        // A copy, so that sorting the goods below leaves the command's own list in its order.
        HShipCommand::Ship ship = _GPHC<HShipCommand>()->getData();
        auto& time = page_->part<Label>("timeLabel");
        // An end at or before the server's time stops the countdown, so that one from an earlier
        // refresh doesn't run on.
        if (ship.endTime > getServerTime())
            countDownTo(time, ship.endTime);
        else
            stopCountDown(time);

        std::ranges::sort(ship.itemList, {}, &HShipCommand::Good::id);
        // Emptied first, since a refresh would otherwise add the same ids again. A good for which
        // createShipCell() gives null is skipped.
        goods_->clearBindItem();
        for (const HShipCommand::Good& good : ship.itemList)
            if (auto cell = createShipCell(good))
                goods_->addBindNode(std::to_string(good.id), std::move(cell));
        goods_->layout();
    }

private:
    Layout* page_ = nullptr;
    QVScrollList* goods_ = nullptr;
};

static const ScreenRow<Mediator<ShipView, REMOVE_SHIPVIEW, UPDATE_SHIPVIEW>> row{ScreenTable::City, 17};
