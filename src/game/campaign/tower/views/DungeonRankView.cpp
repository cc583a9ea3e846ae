/*
 * Shows the tower's ranking and extends it page by page. The first page comes with the options;
 * pulling the list at its bottom requests the next one, and the answer replaces `last_` before
 * `showPage` appends its rows. `lowestRank_` records how far the list reaches, which keeps rows
 * from being added twice and marks where a new page starts.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/lord/UserLordMgr.h"
#include "game/rank/views/RankingList.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"

namespace {

// Names go in as `Finished` text, while the difficulty's name is looked up from its id.
std::unique_ptr<Node> createRow(int rank, const TowerClimber& lord) {
    constexpr float portraitScale = 0.8f;
    auto cell = Layout::load("towerRankRow.layout");
    cell->setName(text::of("rank", rank));
    cell->part("rank").add(createPlace(rank));
    addPortrait(cell->part("portrait"), lord, portraitScale);
    cell->part<Label>("name").setText(Finished{lord.name});
    cell->part<Label>("lv").setText(Finished{text::of(lord.lv)});
    cell->part<Label>("sword").setText(Finished{text::of(lord.sword)});
    cell->part<Label>("floor").setText(Finished{text::of(lord.dnf_lv)});
    // A lord whose difficulty is not in the table keeps the layout's own text instead of a name
    // that cannot be found.
    if (dungeon_show.find(lord.dnf_type))
        cell->part<Label>("difficulty").setText(difficultyName(lord.dnf_type));
    // The player's own row is recognised by the lord's uid, not by the name.
    cell->part("own").setVisible(lord.uid_w == gLordMgr->getLordUid());
    return cell;
}

/// Who has climbed highest. Pulling the list past its end fetches the next page.
class DungeonRankView : public QVCommonFrame {
public:
    explicit DungeonRankView(const DungeonRank& options)
        : QVCommonFrame({.title = "island_rankingList", .style = FRAME_STYLE::eBig}),
          last_(options.firstPage) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("towerRank.layout"));
        list_ = &addListIn(page_->part("ranks"), {0, 4});
        list_->setName("list");
        list_->pulled.connect(scope(), [this](QVScrollList::Page end) {
            // After page 2 of 5 this asks for page 3; after page 5 of 5 nothing is sent. `last_`
            // changes with the answer, so a pull before that asks for the same page again.
            if (end == QVScrollList::Page::Bottom && last_.page < last_.max_page)
                getDataByPage(last_.page + 1);
        });
        showPage();
    }

    void getDataByPage(int page) {
        gDungeonTowerMgr->requestRanking(page, {scope(), [this](const TowerRanking& answer) {
                                                    // Must be taken before `showPage`, which raises
                                                    // `lowestRank_`. If the list ends at rank 20, this
                                                    // is 21, the first row of the new page, and the list
                                                    // scrolls there.
                                                    const int firstNew = lowestRank_ + 1;
                                                    last_ = answer;
                                                    showPage();
                                                    list_->scrollToItem(text::of(firstNew));
                                                }});
    }

    /// The rows that are there stay as they are.
    void showPage() {
        for (const auto& [rank, lord] : last_.rank_list) {
            // Skips ranks that already have a row, as when a page arrives twice. It relies on
            // ascending ranks: one that came after a higher rank would be left out.
            if (rank <= lowestRank_) continue;
            // The rank as text is the key by which `scrollToItem` finds the row later.
            list_->addBindNode(text::of(rank), createRow(rank, lord));
            lowestRank_ = rank;
        }
        list_->layout(QVScrollList::Then::Stay);
        // A rank of 0 stands for having none, and a text takes the number's place. This line is
        // renewed with each page.
        showLine(*page_, "myRank", "island_myRank",
                 last_.my_rank == 0 ? _T("island_tips3").text : text::of(last_.my_rank));
    }

    TowerRanking last_;  ///< the page that came last
    // 0 while the list is empty, so the first page passes the check from rank 1 on.
    int lowestRank_ = 0;
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

const ViewRow<DungeonRankView> row{
    "app.dungeon.view.DungeonRankView",
    DungeonRank{
        {.rank_list =
             {{1,
               {.name = "Aldous", .head = "1001", .lv = 31, .sword = 121000, .dnf_lv = 6, .dnf_type = "DG2"}},
              {2,
               {.name = "Ysolde", .head = "2002", .lv = 24, .sword = 68400, .dnf_lv = 27, .dnf_type = "DG1"}},
              {3,
               {.name = "Corwin", .head = "3003", .lv = 22, .sword = 51100, .dnf_lv = 19, .dnf_type = "DG1"}},
              {4,
               {.name = "Maren", .head = "1002", .lv = 20, .sword = 40900, .dnf_lv = 8, .dnf_type = "DG1"}}},
         .my_rank = 5}}};

}  // namespace
