/*
 * Puts together the list of buttons for a building's ring from its present state. Info comes
 * first, then the upgrade or the hurrying of a construction, then the buttons handed in by the
 * class, then the hurrying of a job. Both kinds of immediate finishing go through one question
 * that asks for diamonds and watches the timer. The callbacks hold copies of what they use, since
 * they run long after the list is built.
 */
#include "game/city/views/buildings/BuildingButtons.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/construction/BuildingItems.h"
#include "game/items/lists/ItemListMessages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"

namespace {

/// Offers to buy the time that is left on a timer. The question ends with the work: the same order would then
/// buy the next level.
void offerToFinish(const std::string& timer_id, const char* question, const std::string& promptKey,
                   std::function<void()> finish) {
    const auto isOver = [timer_id] { return gTimer->getCountDown(timer_id) <= 0; };
    // The price is worked out once, from the time left when the button is tapped, and stays the
    // same while the question is open.
    const double price = getNeedDiamond({.need_time = gTimer->getCountDown(timer_id)});
    QVMsgBox* box = spendDiamonds(gCityMgr->scope(),
                                  {.price = price, .text = _T(question, price), .promptKey = promptKey},
                                  [isOver, finish = std::move(finish)] {
                                      // The timer can run out between question and answer, so it
                                      // is checked once more before anything is finished.
                                      if (!isOver()) finish();
                                  });
    // Without a box there is nothing to watch.
    if (!box) return;
    // The check belongs to the box, so it ends with it and the plain pointer stays valid.
    box->every(0, [box, isOver] {
        if (isOver()) box->remove();
    });
}

BuildingBtn diamondButton(const char* name, Words text, std::function<void()> onClicked) {
    return {.name = name,
            .icon = "D_80_80.png",
            .text = std::move(text),
            .onClicked = std::move(onClicked),
            .scale = 0.8f};
}

BuildingBtn itemButton(const char* name, Words text, std::function<void()> onClicked,
                       bool leavesRingOpen = false) {
    return {.name = name,
            .icon = "icon_item_acc.png",
            .text = std::move(text),
            .onClicked = std::move(onClicked),
            .leavesRingOpen = leavesRingOpen};
}

void addConstructionButtons(std::vector<BuildingBtn>& ring, const std::shared_ptr<Building>& building) {
    // Holding the shared pointer keeps the building alive until the button is tapped.
    ring.push_back(diamondButton("speedUp_imme", "castle_cImmediately", [building] {
        offerToFinish(BuildQueues::timerOf(*building), "word_uI", "build_upgrade_finished_immed",
                      [building] { gCityMgr->orders.finishAtOnce(*building); });
    }));
    ring.push_back(
        itemButton("speedUp_item", "castle_acceleration", [building] { showHurryingItems(*building); }));
}

void addJobButtons(std::vector<BuildingBtn>& ring, const std::string& timer_id, const JobHurrying& hurrying) {
    const auto showItems = [timer_id, hurrying] {
        showHurryingItems(hurrying.item_type,
                          {.timer_id = timer_id, .build_idu = text::of(hurrying.build_idu)});
    };
    ring.push_back(itemButton("job_item", hurrying.itemText, showItems, hurrying.itemsLeaveRingOpen));
    ring.push_back(diamondButton("job_imme", hurrying.finishText, [timer_id, hurrying] {
        offerToFinish(timer_id, "word_cI", hurrying.promptKey, hurrying.finish);
        // Optional, and called as soon as the question has been put, whether or not the player
        // then agrees.
        if (hurrying.onFinishTapped) hurrying.onFinishTapped();
    }));
}

}  // namespace

std::vector<BuildingBtn> ringButtons(const std::shared_ptr<Building>& building, std::vector<BuildingBtn> own,
                                     const std::optional<BuildingJob>& job) {
    // Only a job that can be hurried counts as busy. One without `hurrying` adds no buttons and
    // leaves the upgrade on offer.
    const bool isBusy = job && job->hurrying;
    std::vector<BuildingBtn> ring{
        {.name = "buildingInfo",
         .icon = "icon_build_desc.png",
         .text = "word_explain",
         .onClicked = [building] { gCityMgr->openView(BuildInfo{building->build_idu}); }}};
    // A construction comes first and rules out the upgrade; so does a busy job, though its own
    // buttons come at the end. A row without `upgrade` offers none either.
    if (building->isWorkedOn())
        addConstructionButtons(ring, building);
    else if (!isBusy && building::getConfigById_Lv(building->build_id, building->build_lv()).upgrade)
        ring.push_back({.name = "upgrade",
                        .icon = "upgrade_icon.png",
                        .text = "word_upgrade",
                        .onClicked = [building] { gCityMgr->openView(BuildLvUpCommon{building->build_idu}); },
                        .blinks = gCityMgr->canUpgrade(*building)});
    // The order matters, because the ring shows only the first five. During a construction, info
    // and two hurrying buttons leave room for two of the class's own; a third would be cut off.
    std::move(own.begin(), own.end(), std::back_inserter(ring));
    if (isBusy) addJobButtons(ring, job->timer_id, *job->hurrying);
    return ring;
}
