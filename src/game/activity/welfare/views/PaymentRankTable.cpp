/*
 * Builds a ranking table from a heading and a scrolling list of rows. createPaymentRankTable
 * divides the given height between the two and hands the players to the list together with
 * createRow as the builder of a row. The viewer's rank travels along into the rows, because it
 * decides whether a payment is readable.
 */
#include "game/activity/welfare/views/PaymentRankTable.h"

#include "engine/layout/Layout.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVColor.h"

namespace {

std::unique_ptr<Node> createRow(const PaymentRankRow& player, int viewerRank) {
    static constexpr Color ofBest[] = {QVColor::red, QVColor::darkorange, QVColor::violet};
    // Guards the index into ofBest: ranks 1 to 3 use entries 0 to 2, and a rank of 0 or from 4 on
    // keeps the usual colour.
    const bool isBest = player.rank >= 1 && player.rank <= std::ssize(ofBest);
    const auto colour = [&](Color usual) { return isBest ? ofBest[player.rank - 1] : usual; };

    auto row = Layout::load("paymentRankRow.layout");
    row->setName(text::of("rank", player.rank));
    auto& rank = row->part<Label>("rank");
    rank.setText(Finished{text::of(player.rank)});
    rank.setColor(colour(QVColor::ricewhite));
    auto& name = row->part<Label>("player");
    name.setText(Finished{player.maskedUid()});
    name.setColor(colour(QVColor::darkgold));
    // A hidden amount becomes three asterisks, so its length gives nothing away.
    row->part<Label>("value").setText(
        Finished{player.isNumShownTo(viewerRank) ? Data(player.num).text() : "***"});
    return row;
}

}  // namespace

std::unique_ptr<Node> createPaymentRankTable(const std::map<int, PaymentRankRow>& rows, int viewerRank,
                                             float height) {
    auto table = std::make_unique<Node>();
    auto& head = table->add(Layout::load("paymentRankTable.layout"));
    // The list gets what the heading leaves: of a height of 500, a heading of 40 leaves 460.
    const Size room{head.size().width, height - head.size().height};
    head.setPosition({0, room.height});
    table->setSize({room.width, height});

    std::vector<PaymentRankRow> players;
    // A map runs in ascending order of its keys, so the rows come sorted by place.
    for (const auto& [place, player] : rows) players.push_back(player);
    auto& list = table->make<QVScrollList>(ScrollListOptions{.viewSize = room});
    list.setPosition({2, room.height});
    list.initWithArray(players,
                       [viewerRank](const PaymentRankRow& player) { return createRow(player, viewerRank); });
    return table;
}
