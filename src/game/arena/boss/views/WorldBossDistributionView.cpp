/*
 * Shows the place a guild has reached against a boss, the boxes it won and its members by rank.
 * The result is copied and sorted on construction, and the lists are then built from that copy.
 * The button in a member's row opens the window that chooses a box, handing on the boss, the
 * member's id and the boxes won.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "game/arena/boss/views/BossParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// The boxes that the guild has won from a boss, and the members to whom its leaders give them.
class WorldBossDistributionView : public QVCommonFrame {
public:
    explicit WorldBossDistributionView(const WorldBossDistribution& options)
        : QVCommonFrame({.title = "WB_tips5", .style = FRAME_STYLE::eBig}),
          boss_(options.boss),
          won_(options.won) {
        // Sorted before createBase() builds the rows, with the smallest rank on top. Members of
        // equal rank keep the order in which they came.
        std::ranges::stable_sort(won_.group_info, {}, &BossGuildMember::rank);
    }

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("bossDistribution.layout"));
        page.part<Label>("place").setText(
            Finished{text::of(_T("恭喜贵联盟在本次挑战中排名第"), won_.group_rank)});
        QVScrollList& boxes = addListIn(page.part("boxes"), {0, 2});
        boxes.initWithArray(won_.reward, createBox);
        // The list of boxes is there to be looked at and takes no touches.
        boxes.setTouchable(false);
        addScrollingText(page.part("rules"), _TM("WB_distribution_tips"), 18);
        addListIn(page.part("members"), {0, 2})
            .initWithArray(won_.group_info,
                           [this](const BossGuildMember& member) { return createMember(member); });
    }

    static std::unique_ptr<Node> createBox(const BossBox& box) {
        constexpr float iconSize = 70;
        auto cell = Layout::load("bossBoxRow.layout");
        // The icon skips its own events here, unlike in the window for choosing a box, where a tap
        // on it makes the choice.
        cell->part("icon")
            .add(createIcon({.id = box.box_id}, {.size = iconSize, .skipEvent = true}))
            .align(anchor::centre, {});
        cell->part<Label>("count").setText(Finished{text::of(_TC("word_number"), " ", box.box_num)});
        return cell;
    }

    std::unique_ptr<Node> createMember(const BossGuildMember& member) const {
        auto cell = Layout::load("bossMemberRow.layout");
        cell->setName("member_" + member.uid_w);
        showPlace(*cell, member.rank);
        showPortrait(*cell, member.img, member.head);
        cell->part<Label>("name").setText(Finished{member.name});
        cell->part<Label>("harm").setText(Finished{member.harm});
        cell->part<QVButton>("btnDistribute")
            .onClicked([this, uid = member.uid_w] {
                gBossRewardMgr->openView(WorldBossBoxes{boss_, uid, won_.reward});
            })
            .setVisible(gBossRewardMgr->mayHandOut());
        return cell;
    }

    const int boss_;
    // Not const, because the constructor's body still sorts the members in it.
    BossDistribution won_;
};

const ViewRow<WorldBossDistributionView> row{
    "app.WorldBoss.view.WorldBossDistributionView",
    WorldBossDistribution{
        1,
        {.reward = {{"WBBOX1", 2}, {"WBBOX2", 5}},
         .group_info = {{1, "u1", "Aldous", "412300", "", "1001"}, {4, "u3", "Corwin", "187000", "", "3003"}},
         .group_rank = 1}}};

}  // namespace
