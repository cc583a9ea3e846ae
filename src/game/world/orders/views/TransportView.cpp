/*
 * Lets the player set an amount for each of five goods and sends them off as a transport march.
 * goods_ holds one entry per row, in the order of the rows; each row writes its amount there
 * through its callback. send() reads goods_ and passes on what isn't 0.
 */
#include "core/player/User.h"
#include "engine/widgets/ListView.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/OrdersToMarches.h"
#include "game/world/orders/views/AmountRow.h"
#include "game/world/orders/views/TargetLine.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// What a member of the guild gets out of the player's stores.
class TransportView : public UiScreen<SHOW_TRANSPORTVIEW> {
    void build() override {
        target_ = options();
        // Whatever type the caller gave, the title, the time and the request use this one, so it
        // is set before any of them.
        target_.marchType = March_Type::MARCH_TP_TRANSPORT;
        goods_.clear();
        Layout& page = add(Layout::load("transportView.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        showTarget(page, target_);
        showMarchTime(page, target_);
        for (const char* code : {"R", "W", "S", "I", "G"}) addGoods(page.part<ListView>("goods"), code);
        page.part<QVButton>("btnSend").onClicked([this] { send(); });
    }

    void addGoods(ListView& list, const std::string& code) {
        // The callback keeps an index, not a reference, because goods_ still grows with the later
        // rows and its entries may move.
        const std::size_t place = goods_.size();
        goods_.emplace_back(code, 0);
        auto row = std::make_unique<AmountRow>(
            "transportGoods.layout", int(gUser->getItem(code)), [=, this, &list](int amount) {
                goods_[place].second = amount;
                static_cast<AmountRow&>(list.row(int(place) + 1)).show(amount);
            });
        row->setName(code);
        row->page()
            .part("icon")
            .add(createIcon({.id = code}, {.size = ICON_SIZE::S60_60, .skipEvent = true}))
            .align(anchor::centre, {});
        list.addRow(std::move(row));
    }

    void send() {
        // Works on a copy, since the rows' callbacks rely on their indices in goods_. With 500 of
        // "R" and 0 of the rest, the copy shrinks to one entry while goods_ keeps five.
        Amounts<int> goods = goods_;
        std::erase_if(goods, [](const auto& each) { return each.second == 0; });
        if (goods.empty()) return showMsg("march_choose_goods");
        // The screen isn't closed here: closing is handed over as a callback, bound to
        // contentScope().
        requestMarch(
            {.tp = target_.marchType, .k = target_.kingdom, .target = target_.meshId, .goods = goods},
            {contentScope(), [this] { removeUI(); }});
    }

    MarchTarget target_;
    Amounts<int> goods_;
};

static const ScreenRow<Mediator<TransportView>> row{
    ScreenTable::Common, 7, {{{1, {114, 236}}, March_Type::MARCH_TP_TRANSPORT, "Ysolde"}}};
