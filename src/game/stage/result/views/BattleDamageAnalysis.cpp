/*
 * Shows a dialog with the player's camp in the left column and the enemy's in the right.
 * createBase gets the figures from getCampReports, sizes the scrolling list for the longer column
 * and then fills both. Closing it either just closes the dialog or leads out of the battle scene,
 * depending on `leadsOut_`.
 */
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/result/CampReports.h"
#include "game/stage/result/ResultMessages.h"
#include "game/stage/result/views/TeamReportRow.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

#include <algorithm>
#include <utility>

namespace {

// The width is also the offset of the second column, and the height the distance between rows.
constexpr Size ITEM_SIZE{443, 77};

/// Compares the two camps of the last battle, team by team.
class BattleDamageAnalysis : public QVCommonFrame {
public:
    explicit BattleDamageAnalysis(DamageAnalysis analysis)
        : QVCommonFrame({.title = "war_tips_5", .style = FRAME_STYLE::eBig}),
          result_(std::move(analysis.result_data)),
          leadsOut_(analysis.leadsOut) {}

    void onClose() override {
        if (!leadsOut_) return QVCommonFrame::onClose();
        // While leaving is not allowed, closing does nothing and the dialog stays open.
        if (gBattleMgr->mayLeave()) gBattleMgr->quitBattleScene();
    }

private:
    void createBase() override {
        const CampReports reports =
            getCampReports(result_, gBattleMgr->getLastBattleData(), gBattleMgr->getLastStatistics());
        Layout& page = content().add(Layout::load("battleAnalysis.layout"));
        auto& list = page.part<ScrollView>("teams");
        const Size room = list.view().size();
        // The longer column sets the height: 5 teams against 3 need 5 * 77 = 385. If the view is
        // higher than that, the content takes the view's height and the guard refuses to scroll.
        const auto rows = std::max(reports.camps[0].teams.size(), reports.camps[1].teams.size());
        const float height = std::max(room.height, float(rows) * ITEM_SIZE.height);
        list.content().setSize({room.width, height});
        list.scrollToTop();
        list.setGuard([scrolls = height > room.height](const Touch&) { return scrolls; });

        for (const int column : {0, 1}) {
            const CampReport& camp = reports.camps[column];
            const std::string side = column == 0 ? "own" : "enemy";
            page.part<Label>(side + "Name").setText(camp.name);
            page.part<Sprite>(side + "Result")
                .setPicture(camp.won ? "battle_result_title_win.png" : "battle_result_title_lose.png");
            int line = 0;
            for (const TeamReport& team : camp.teams) {
                // Both columns get the same largest damage, so their rows are measured on one
                // scale.
                Layout& row =
                    list.content().add(createTeamReportRow(team, column == 1, reports.h_total_damage));
                // `line` is raised here, before the position uses it, so it counts from 1. At a
                // height of 385 the first row lies at 308 and the fifth at 0.
                row.setName(text::of(side, ++line));
                row.setPosition({ITEM_SIZE.width * float(column), height - ITEM_SIZE.height * float(line)});
            }
        }
    }

    const BattleResult result_;
    const bool leadsOut_;
};

const ViewRow<BattleDamageAnalysis> row{"app.View.dungeon.BattleDamageAnalysis", DamageAnalysis{{.win = 1}}};

}  // namespace
