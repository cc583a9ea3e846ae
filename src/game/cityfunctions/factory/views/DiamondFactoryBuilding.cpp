/*
 * Puts the factory into the city: its buttons, its countdown and up to two markers over it for
 * waiting diamonds and gifts. The manager holds the data and signals each change, upon which the
 * state is worked out again from scratch. The markers and the compose button all end in the
 * manager's openView, with a different first tab for the gifts.
 */
#include "game/city/BuildingTable.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/BuildingButtons.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/widgets/QVLabel.h"

#include <utility>

namespace {

constexpr const char *diamond = "D_80_80.png", *gift = "diamond_gift.png";

void enterBuilding() { gDiamondFactoryMgr->openView(DiamondFactoryWindow{}); }
void enterGiftBuilding() { gDiamondFactoryMgr->openView(DiamondFactoryWindow{DiamondFactoryWindow::gift}); }

}  // namespace

/// Counts a composition down, and shows the diamonds and gifts that wait.
class DiamondFactoryBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gDiamondFactoryMgr->changed.connect(scope(), [this] { refreshState(); });
        refreshState();
    }

    /// Waiting diamonds hide the gifts, until the number of those changes.
    void showState() override {
        // Suppose 3 gifts wait and diamonds arrive: the diamonds are new, so the gift marker goes.
        // Calls with the same 3 gifts leave it as it is. A fourth gift brings it back beside the
        // diamonds. Once the diamonds are taken, the number of gifts alone decides.
        const bool diamondsWait = gDiamondFactoryMgr->hasDiamondsWaiting();
        // This has to be read before getItemBtn_.show, because afterwards the button may exist and
        // the diamonds would no longer count as new.
        const bool diamondsAreNew = diamondsWait && !getItemBtn_.button();
        const std::size_t count = gDiamondFactoryMgr->getGiftList().size();
        // The new count is stored and compared with the old one in one step, so a change is
        // noticed in a single call.
        const bool giftsChanged = std::exchange(giftNum_, count) != count;
        getItemBtn_.show(diamondsWait);
        if (!diamondsWait || diamondsAreNew || giftsChanged) giftItemBtn_.show(count > 0 && !diamondsAreNew);
        if (FloatBtn* button = giftItemBtn_.button()) showBadge(*button);
    }

    // The badge is a child of the marker's button and held weakly. When the button goes, the
    // reference becomes empty and the next button gets a new dot. Otherwise just the number is
    // rewritten.
    void showBadge(Node& button) {
        if (!badge_) {
            auto& dot = button.make<Sprite>("com_red_dot.png");
            dot.setPosition({75, 55});
            badge_ = dot.add(createLabel({.size = 16, .color = QVColor::white, .align = Align::Centre}));
            badge_->setPosition(dot.size().at(anchor::centre));
            badge_->setName("count");
        }
        badge_->setText(Finished{text::of(giftNum_)});
    }

    std::optional<BuildingJob> job() const override {
        return BuildingJob{DiamondFactoryMgr::TIMER_ID_COMPOSITE, diamond};
    }
    bool isIdle() const override { return gDiamondFactoryMgr->getCompositionTime().time == 0; }

    /// The lord must be above the level of the first row, not at it. This holds during a construction too.
    BuildingLock lock() const override {
        // Whether it is closed comes from the row of the present level, the lord's level from row
        // 1. If that row says 10, the lock asks for 11.
        const std::string& id = building().build_id;
        return {.isClosed = building::getConfigById_Lv(id, building().build_lv()).open_mb != 1,
                .lord_lv = building::getConfigById_Lv(id, 1).lord_lv + 1};
    }

    static void compose() {
        // A true result means that the download was opened instead, so the window stays shut.
        if (!openPackageDownload()) enterBuilding();
    }
    std::vector<BuildingBtn> ownButtons() override {
        return {
            {.name = "compose", .icon = gift, .text = "word_synthesis", .onClicked = compose, .scale = 0.9f}};
    }

    Marker getItemBtn_{*this, {.name = "diamonds", .sign = diamond, .action = enterBuilding}};
    Marker giftItemBtn_{*this, {.name = "friendGifts", .sign = gift, .action = enterGiftBuilding}};
    Weak<Label> badge_;
    std::size_t giftNum_ = 0;
};

static const BuildingClass<DiamondFactoryBuilding> row{"B12", {.ambients = {{"DiamondProcess", {-5, 0}}}}};
