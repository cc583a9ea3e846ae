/*
 * Shows the rank for which a reward is due, with icons of the goods, and a button to collect them.
 * The goods are looked up in the reward bands of the arena's kind, while the request itself is
 * left to the manager.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The player collects what his rank in the arena of all servers has won. The server books it.
class CrossArenaGetRewardView : public QVCommonFrame {
public:
    CrossArenaGetRewardView() : QVCommonFrame({.title = "word_rankingAward", .style = FRAME_STYLE::eMin}) {
        registerViewType(SMALL_VIEW);
    }

private:
    void createBase() override {
        // The rank being rewarded, which is a field of its own beside the player's standing in
        // my_info.
        const int rank = gCrossArenaMgr->info().reward_rank;
        const Layout& page = content().add(Layout::load("arenaGetReward.layout"));
        page.part<Label>("header").setText(_T("Maincity_1_8", rank));
        auto& goods = page.part<LayoutBox>("goods");
        for (const auto& [key, band] : *gCrossArenaMgr->kind().rewards) {
            if (!band.holds(rank)) continue;
            // Takes the first entry of each of the two lists, so a band gives two icons at most.
            // Empty lists are skipped, as front() needs an element.
            for (const Amounts<double>* amounts : {&band.reward, &band.res})
                if (!amounts->empty())
                    goods.add(createIcon({.id = amounts->front().first, .num = amounts->front().second},
                                         {.tips = ShowTips{}}));
        }
        goods.layOut();
        page.part<QVButton>("btnReceive").onClicked([this] {
            // The view closes without waiting for the answer. The manager updates the record and
            // the dot when the reward is granted.
            gCrossArenaMgr->getRankReward();
            onClose();
        });
    }
};

const ViewRow<CrossArenaGetRewardView> row{"app.CrossArena.view.CrossArenaGetRewardView",
                                           CrossArenaGetReward{}};

}  // namespace
