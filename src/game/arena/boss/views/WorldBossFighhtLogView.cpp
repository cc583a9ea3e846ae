/*
 * Builds the record of a finished boss fight inside a common frame: end time, the player's own
 * rank and damage, one list of lords, one of guilds, and scrolling rules. The view keeps its own
 * copy of the log, and createBase fills the page from it in one go. Both lists pass through
 * showRanks, which sorts and pads the rows, loads a cell for each and hands it to a callback
 * together with a flag that tells real rows from padding. The callbacks write the rank first and
 * leave the other texts alone when the flag is false.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "game/arena/boss/views/BossParts.h"
#include "game/guild/GuildMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// Fills a list with rows by their ranks, and with empty ones up to a least number. `fill` is called for the
/// rows that somebody has reached.
template <class Row, class Fill>
QVScrollList& showRanks(Node& area, const char* layout, std::vector<Row> rows, int least, Fill fill) {
    // Counted before the padding, since this number later separates real rows from empty ones.
    // With two rows and a least number of four, reached is 2, ranks 3 and 4 are appended, and the
    // cells at places 2 and 3 get false.
    const std::size_t reached = rows.size();
    // The rows came by value, so sorting leaves the log as it was. Being stable, it keeps equal
    // ranks in the order in which they arrived.
    std::ranges::stable_sort(rows, {}, &Row::rank);
    // Numbering goes on from the count of rows, not from the last rank: 1, 2, 2 is followed by 4.
    // A list that already has enough rows isn't cut.
    for (int rank = int(reached) + 1; rank <= least; ++rank) rows.push_back({.rank = rank});
    QVScrollList& list = addListIn(area, {0, 2});
    for (std::size_t place = 0; place < rows.size(); ++place) {
        auto cell = Layout::load(layout);
        cell->setName(text::of("rank", rows[place].rank));
        fill(*cell, rows[place], place < reached);
        // The key is the place, counted from 0, because two rows may share a rank and their cells
        // then share a name.
        list.addBindNode(text::of(place), std::move(cell));
    }
    list.layout();
    return list;
}

// Ranks 1 to 3 get their place from showPlace, while later ones show the "lastHit" part instead.
// This happens before the check for isReached, so an empty row still shows where it stands.
void showLord(const Layout& cell, const BossFighter& lord, bool isReached) {
    constexpr int medals = 3;
    cell.part("lastHit").setVisible(lord.rank > medals);
    if (lord.rank <= medals) showPlace(cell, lord.rank);
    if (!isReached) return;
    showPortrait(cell, lord.img, lord.head);
    cell.part<Label>("name").setText(Finished{lord.name});
    cell.part<Label>("guild").setText(Finished{text::of(_TC("word_UNION"), " ", lord.g_name)});
    cell.part<Label>("harm").setText(Finished{text::of(lord.harm)});
}

/// How the last fight against a boss went.
class WorldBossFighhtLogView : public QVCommonFrame {
public:
    explicit WorldBossFighhtLogView(const WorldBossFightLog& log)
        : QVCommonFrame({.title = "word_ChallengeRecord", .style = FRAME_STYLE::eBig}), log_(log) {}

private:
    void createBase() override {
        // Least numbers of rows, not limits: a longer ranking is shown whole.
        constexpr int lords = 4, guilds = 3;
        const BossFight& fight = log_.fight;
        const Layout& page = content().add(Layout::load("bossFightLog.layout"));
        showLine(page, "endTime", "WB_tips20", getTimeString(fight.end_time));
        // A rank of 0 or below means that the player isn't ranked, and words take the place of the
        // number.
        showLine(page, "myRank", "island_myRank",
                 fight.my_rank > 0 ? text::of(fight.my_rank) : _T("word_NoRanking").text);
        showLine(page, "myHarm", "WB_tips21", fight.my_harm);
        showRanks(page.part("lords"), "bossFightLord.layout", fight.rank, lords, showLord);
        showRanks(page.part("guilds"), "bossFightGuild.layout", fight.group_rank, guilds,
                  [this](const Layout& cell, const BossGuild& guild, bool isReached) {
                      showGuild(cell, guild, isReached);
                  })
            .setTouchable(false);
        addScrollingText(page.part("rules"), _TM("WB_BonusSet_tips"), 18);
    }

    void showGuild(const Layout& cell, const BossGuild& guild, bool isReached) const {
        showPlace(cell, guild.rank);
        if (!isReached) return;
        cell.part<Label>("name").setText(Finished{guild.g_name});
        cell.part<Label>("harm").setText(Finished{text::of(_TC("word_hurt"), " ", guild.harm)});
        cell.part<Label>("president").setText(Finished{text::of(_TC("word_president"), " ", guild.cu_name)});
        // The button appears for the player's own guild alone. The test for an empty gid comes
        // first, because two empty ids would otherwise count as the same guild. The handler holds
        // its own copy of the boss and so doesn't reach back into the view.
        cell.part<QVButton>("btnDistribute")
            .onClicked([boss = log_.boss] { gBossRewardMgr->openDistribution(boss); })
            .setVisible(!guild.gid.empty() && guild.gid == gGuildMgr->getUnionID());
    }

    // A copy, so the view doesn't depend on how long the caller keeps his log.
    const WorldBossFightLog log_;
};

const ViewRow<WorldBossFighhtLogView> row{
    "app.WorldBoss.view.WorldBossFighhtLogView",
    WorldBossFightLog{1,
                      {.rank = {{1, "Aldous", "Ravens of the Pass", 412300, "", "1001"},
                                {2, "Ysolde", "Ravens of the Pass", 287820, "", "2002"},
                                {3, "Gruff", "Hollow Men", 98000, "", "3003"},
                                {4, "Hedda", "Oaken Shield", 61500, "", "1002"}},
                       .group_rank = {{1, "1", "Ravens of the Pass", "Aldous", 700120},
                                      {2, "2", "Hollow Men", "Gruff", 98000},
                                      {3, "3", "Oaken Shield", "Hedda", 61500}},
                       .my_rank = 12,
                       .my_harm = "8400",
                       .end_time = 1312}}};

}  // namespace
