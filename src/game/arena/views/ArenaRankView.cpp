/*
 * Shows the ranking of one arena page by page, with the player's own rank and the time left until
 * settlement. createBase fills the list from the ranking that the manager already holds and then
 * listens: a pull at the bottom asks for the next page, and rankingChanged brings its rows in
 * through follow and showRows. shown_ remembers the record behind each row, so a change to one
 * lord doesn't rebuild the others. A timer renews the settlement line each second.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/rank/views/RankingList.h"
#include "game/update/MissingPackage.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/Portraits.h"

#include <algorithm>
#include <utility>

namespace {

void inspect(const std::string& uid) {
    // The lord's page opens only if openPackageDownload answers false.
    if (!openPackageDownload()) gLordMgr->openView(CheckLord{uid});
}

/// Who stands where in an arena. Pulling the list past its end fetches the next page.
class ArenaRankView : public QVCommonFrame {
public:
    explicit ArenaRankView(const ArenaRank& options)
        : QVCommonFrame({.title = "island_rankingList", .style = FRAME_STYLE::eBig}),
          allServers_(options.allServers),
          arena_(arenaMgrOf(options.allServers)) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("arenaRank.layout"));
        page_->part<QVButton>("btnRewards").onClicked([this] {
            arena_.openView(ArenaRankRewards{allServers_});
        });
        list_ = &addListIn(page_->part("ranks"), {0, 2});
        list_->setName("list");
        // Sorts by the number given to addBindNode. The keys are texts, among which "10" would
        // come before "2".
        list_->updateSortFunction(
            [](const auto& a, const auto& b) { return a.value.whole() < b.value.whole(); });
        list_->pulled.connect(scope(), [this](QVScrollList::Page end) {
            const ArenaRanking& ranking = arena_.ranking();
            // On the last page a pull asks for nothing: with page 3 of 3 the condition fails.
            if (end == QVScrollList::Page::Bottom && ranking.page < ranking.total_page)
                arena_.openRankList(ranking.page + 1);
        });

        // Set before the signal is connected, so follow starts from the page that is on show.
        shownPage_ = arena_.ranking().page;
        showRows();
        arena_.rankingChanged.connect(scope(), [this](int first) { follow(first); });
        every(1, [this] { showTime(); });
        showTime();
    }

    /// A new page scrolls the list to its second row.
    void follow(int first) {
        // The rows come first, since the scrolling below looks for one of them by its key.
        showRows();
        if (std::exchange(shownPage_, arena_.ranking().page) != shownPage_)
            list_->scrollToItem(text::of(first + 1));
    }

    /// Makes only the rows that are new or have changed.
    void showRows() {
        const ArenaRanking& ranking = arena_.ranking();
        for (const auto& [rank, row] : ranking.rank) {
            const auto shown = shown_.find(rank);
            // If only the record of rank 2 differs from the remembered one, only row 2 is made
            // again.
            if (shown != shown_.end() && shown->second == row) continue;
            shown_[rank] = row;
            list_->addBindNode(text::of(rank), createRow(row), rank);
        }
        // Once after the loop rather than for each row; Stay is asked for so that the reader keeps
        // his place.
        list_->layout(QVScrollList::Then::Stay);
        showLine(*page_, "myRank", "island_myRank",
                 ranking.myRank > 0 ? text::of(ranking.myRank) : _T("island_tips3").text);
    }

    std::unique_ptr<Node> createRow(const ArenaRankRow& lord) const {
        constexpr int lastAdmired = 3;
        constexpr float portraitScale = 0.8f;
        auto cell = Layout::load("arenaRankRow.layout");
        cell->setName(text::of("rank", lord.rank));
        cell->part("own").setVisible(lord.uid == gLordMgr->getLordUid());
        cell->part("rank").add(createPlace(lord.rank));
        cell->part("portrait").add(newHeroImg(lord.img, lord.head)).setScale(portraitScale);
        cell->part<Label>("name").setText(Finished{lord.name});
        cell->part<Label>("lv").setText(Finished{text::of(lord.lv)});
        cell->part<Label>("sword").setText(Finished{text::of(lord.sword)});
        // uid and rank are copied into the handlers, because the record that lord refers to may
        // have changed by the time of a click.
        cell->part<QVButton>("btnInspect").onClicked([uid = lord.uid] { inspect(uid); });
        // Hidden in the arena of all servers and for a record without a uid, for which there is no
        // lord to look up.
        cell->part("btnInspect").setVisible(!allServers_ && !lord.uid.empty());
        cell->part("admiration").setVisible(lord.rank <= lastAdmired);
        cell->part<Label>("admired").setText(
            Finished{text::of(_TC("word_getAdmiration"), " ", lord.gain_admired)});
        cell->part<QVButton>("btnAdmire").onClicked([this, rank = lord.rank] { arena_.AdmireHero(rank); });
        return cell;
    }

    void showTime() {
        // Without a settlement time the 0 makes the difference negative, and it is shown as 0 like
        // a time that has passed. With a settlement at 5000, the clock at 4990 leaves 10 and at
        // 5003 leaves 0.
        const double left = arena_.info().settlement.value_or(0) - getServerTime();
        showLine(*page_, "settlement", "arena_rkSett", getTimeString(std::max(0.0, left)));
    }

    const bool allServers_;
    ArenaMgr& arena_;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    std::map<int, ArenaRankRow> shown_;
    int shownPage_ = 0;
};

const ViewRow<ArenaRankView> row{"app.arena.view.ArenaRankView", ArenaRank{}};

}  // namespace
