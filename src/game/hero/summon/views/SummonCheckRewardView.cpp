/*
 * Fills a framed dialog with a scrolling list of possible rewards, one cell for each entry of the
 * lottery pools. Items become icons with tips; heroes become portraits that open a hero's page at
 * a tap.
 */
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroTable.h"
#include "game/hero/summon/SummonMessages.h"
#include "game/hero/summon/SummonTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"

/// Lists every item and hero that the normal or the top summon can give.
class SummonCheckRewardView : public QVCommonFrame {
public:
    explicit SummonCheckRewardView(SummonCheckReward info)
        : QVCommonFrame({.title = "island_viewAwards"}), info_(info) {}

private:
    void createBase() override {
        constexpr Size listSize{706, 392};
        const Size room = content().size();
        content().add(
            createContentBackground({room.width, listSize.height}, {}, "new_scale9_90_down_texture.png"));
        auto& list = content().make<QVScrollList>(ScrollListOptions{.viewSize = listSize});
        list.setName("rewards");
        // A `funct_id` of 1 reads pools 1 and 2, and 2 reads pools 3 and 4. With 0 the list stays
        // empty.
        if (info_.funct_id != 0)
            list.initWithArray(f_lottery_list::getRewards(info_.funct_id != 1), createCell);
        // Centred across the frame: a room 806 wide puts the list at x = 50.
        list.setPosition({(room.width - listSize.width) / 2, listSize.height});
    }

    static std::unique_ptr<Node> createCell(const LotteryEntry& entry) {
        // `front()` needs no check, since `getRewards` leaves out entries without an item.
        const std::string& id = entry.item.front().first;
        auto cell = Layout::load("summonRewardCell.layout");
        cell->setName(id);
        if (entry.type != "hero") {
            cell->part("slot").add(createIcon({.id = id}, {.tips = ShowTips{}, .isBgNotSwallow = true}));
            return cell;
        }
        cell->part("hero").setVisible(true);
        auto& avatar = cell->part<Sprite>("avatar");
        avatar.setPicture(hero::portrait(id));
        // The id is captured by value, because the entry belongs to a temporary list that is gone
        // by the time of a tap. Heroes in the player's store open their main page, others the page
        // for heroes he lacks.
        avatar.onTap([id] {
            gHeroMgr->store.find(id) ? gHeroMgr->createHeroMainView(id) : gHeroMgr->createHeroNoOwnView(id);
        });
        // Touches pass on to the list, so it can still be dragged by a portrait.
        avatar.setSwallows(false);
        return cell;
    }

    SummonCheckReward info_;
};

static const ViewRow<SummonCheckRewardView> row{"app.city.view.summon.SummonCheckRewardView",
                                                SummonCheckReward{1}};
