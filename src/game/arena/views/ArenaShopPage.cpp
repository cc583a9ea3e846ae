/*
 * Builds one page of goods in the constructor and from then on only refreshes it. What stays fixed
 * in a cell is set once by createCell, which also notes the cell under its table row; refresh then
 * rewrites what depends on purchases, rank and points. Both signals of the manager lead to that
 * refresh. A click on a cell's button passes the row to the exchange dialog, and the count chosen
 * there goes to the manager as a purchase.
 */
#include "game/arena/views/ArenaShopPage.h"

#include "core/language/LangManager.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/arena/views/ArenaExchange.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/CountDown.h"

// The kind is kept by reference, so it must outlive the page, as the entries of arenaShopKinds do.
ArenaShopPage::ArenaShopPage(const ArenaShopKind& kind)
    : kind_(kind), mgr_(arenaMgrOf(kind.allServers)), page_(add(Layout::load("arenaShopPage.layout"))) {
    setSize(page_.size());
    page_.part<Label>("pointsCaption").setText(_TC("word_integral"));
    page_.part<Label>("timeCaption").setText(_TC("word_SRT"));
    page_.part<Sprite>("coin").setPicture(kind_.coin);
    addListIn(page_.part("goods"), {4, 4})
        .initWithArray((*mgr_.kind().goods)[kind_.page],
                       [this](const ArenaGoodRow& good) { return createCell(good); });
    mgr_.purchasesChanged.connect(scope(), [this] { refresh(); });
    mgr_.standingChanged.connect(scope(), [this] { refresh(); });
    // Only cells already noted in cells_ are reached, so this comes after the list has been set
    // up.
    refresh();
}

std::unique_ptr<Layout> ArenaShopPage::createCell(const ArenaGoodRow& good) {
    auto cell = Layout::load("arenaShopCell.layout");
    cell->setName("good_" + good.item);
    cell->part("icon")
        .add(createIcon({.id = good.item, .num = good.num}, {.tips = ShowTips{}, .isBgNotSwallow = true}))
        .align(anchor::centre, {});
    cell->part<Label>("name").setText(Words::key("item_name_" + good.item));
    cell->part<Sprite>("coin").setPicture(kind_.coin);
    cell->part<Label>("price").setText(Finished{text::of(good.need_score)});
    cell->part<LayoutBox>("priceLine").layOut();
    // The row is captured by reference and its address is the key in cells_, so the table's rows
    // must stay where they are.
    cell->part<QVButton>("btnBuy").onClicked([this, &good] { exchange(good); });
    if (good.need_rank)
        cell->part<Label>("needRank")
            .setText(Finished{text::of(_TC("news_activity_type_4"), " ", *good.need_rank)});
    cells_[&good] = cell.get();
    return cell;
}

void ArenaShopPage::refresh() const {
    for (const auto& [good, cell] : cells_) refreshCell(*cell, *good);
    page_.part<Label>("points").setText(Finished{text::ofNumber(mgr_.pointsFor(kind_.page))});
    page_.part<LayoutBox>("pointsLine").layOut();
    countDownTo(page_.part<Label>("timeLeft"), mgr_.purchases().refresh);
}

int ArenaShopPage::left(const ArenaGoodRow& good) const {
    // With a limit of 5 and 3 bought, 2 are left. The result isn't held at 0, so compare with <=
    // 0.
    return good.limit_num - mgr_.purchases().of(good.item);
}

void ArenaShopPage::refreshCell(const Layout& cell, const ArenaGoodRow& good) const {
    const int rank = mgr_.info().my_info.rank;
    // A smaller rank is better: if 50 is needed, 50 passes, while 51 and 0 don't.
    const bool isRankTooLow = good.need_rank && (rank <= 0 || rank > *good.need_rank);
    // Only a good sold once loses its button at the limit; a daily one keeps it, disabled.
    const bool isSoldOut = good.type == ArenaGoodRow::Once && left(good) <= 0;
    cell.part<QVButton>("btnBuy").setIsEnabled(left(good) > 0 && !isRankTooLow);
    cell.part("btnBuy").setVisible(!isSoldOut);
    cell.part("soldOut").setVisible(isSoldOut);
    cell.part("needRank").setVisible(isRankTooLow);
    cell.part("purchases").setVisible(good.type == ArenaGoodRow::Daily || good.type == ArenaGoodRow::Once);
    const char* caption = good.type == ArenaGoodRow::Once ? "arena_purchaseTimes" : "word_Purchase";
    cell.part<Label>("purchases")
        .setText(
            Finished{text::of(_T(caption).text, " ", mgr_.purchases().of(good.item), "/", good.limit_num)});
}

// The callback holds the manager, the page number and the row but not this page, so it doesn't
// depend on the page still being there.
void ArenaShopPage::exchange(const ArenaGoodRow& good) const {
    mgr_.openView(ArenaExchange{
        .moneyIcon = kind_.exchangeCoin,
        .id = good.item,
        .price = good.need_score,
        .itemNum = good.num,
        .num = left(good),
        .done = [&mgr = mgr_, page = kind_.page, &good](int count) { mgr.BuyItem(page, good, count); }});
}
