/*
 * Runs the dialog that uses several of one held item. The panel's count goes through `confirm`,
 * which may ask a question first, to `use`, which hands the order over and closes the dialog. For
 * a resource or its packs a second layout is taken, whose resource line follows the count as it
 * changes.
 */
#include "game/items/lists/views/BatchUseItemView.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListOrders.h"
#include "game/items/lists/ItemOffers.h"
#include "game/items/lists/views/ResourceLine.h"
#include "game/items/views/ItemCountPanel.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"

static const ScreenRow<Mediator<BatchUseItemView, REMOVE_BATCHUSEVIEW>> row{
    ScreenTable::Common, 68, {.item_id = "RESW1", .need_num = 30000}};

void BatchUseItemView::build() {
    const std::string& id = options().item_id;
    // The bag is read once, when the dialog is built; this number is both the maximum and the
    // amount shown as held.
    const int held = static_cast<int>(gItemMgr->getItemById(id));
    const ResourcePacks* packs = packsOfType(items[id].type);
    auto& panel = make<ItemCountPanel>(packs ? "batch_use_res_item.layout" : "batch_use_item.layout", id,
                                       ItemCountOptions{.first = neededToUse(id, options().need_num),
                                                        .most = held,
                                                        .showsTips = true,
                                                        .showsNumber = true});
    Layout& page = panel.page();
    page.part<Label>("held").setText(Finished{text::of(_TC("word_number"), " ", held)});
    panel.confirmed.connect(contentScope(), [this](int count) {
        confirm(count);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    page.part<FrameLayout>("frame").closeButton().onClicked([] {
        _GSN(REMOVE_BATCHUSEVIEW{});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    // What follows fills the resource line, and `packs` must not be null there.
    if (!packs) return;

    // The stock is read anew on each call, while the gain per item is fixed here. With 9500 owned
    // and 3 packs of 1000, the line shows 12500.
    const auto showAmount = [this, &page, code = packs->code, each = item::getFirstEffect(id)](int count) {
        showResourceLine(page, code, gUser->getItem(code) + each * count, options().need_num);
    };
    panel.changed.connect(contentScope(), showAmount);
    // The panel existed before the handler was connected, so the line for the starting count is
    // filled in by this call.
    showAmount(panel.count());
}

void BatchUseItemView::confirm(int count) {
    // Only action point items that would overshoot the limit lead to the question; other uses go
    // straight on.
    if (!passesActionPowerLimit(options().item_id, count)) return use(count);
    createMsgBox(contentScope(), {.text = "EN_max_tips"}, [this, count](const MsgBoxAnswer& answer) {
        answer.close();
        use(count);
    });
}

void BatchUseItemView::use(int count) {
    // The order is read from this dialog's own options, so it goes out before the message that
    // closes the dialog.
    useBatch(options(), count);
    _GSN(REMOVE_BATCHUSEVIEW{});
}
