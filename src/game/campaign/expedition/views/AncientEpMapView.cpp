/*
 * Shows the expedition's stages on pages that the player turns with two buttons, and draws them
 * from the progress that the manager holds. Entering sends a request; until its answer comes,
 * `isFresh_` keeps the stages hidden and the manager's `changed` signal without effect. From then
 * on each such signal returns to the current stage's page, updates the stages and moves the guide
 * arrow. The answer also fills the list of lords and starts the countdown, whose end sends the
 * next request.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ExpeditionTables.h"
#include "game/campaign/expedition/views/AncientEpPage.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/effects/GuideArrow.h"
#include "ui/lists/ListInArea.h"
#include "ui/lists/QVPageView.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

/// The map of the ancient expedition. It shows no stage before the server has told the progress anew, and
/// asks again when the round is over.
class AncientEpMapView : public QVPanelBase {
public:
    AncientEpMapView() : QVPanelBase({.needScale = false}) { registerViewType(LARGE_VIEW); }

private:
    // Read from the manager at each use, so that no copy kept here can fall behind.
    static const AncientEpViewData& progress() { return gExpeditionMgr->getAncientEpViewData(); }

    void createBase() override;
    void onEnter() override {
        QVPanelBase::onEnter();
        requestViewData();
    }
    void createPages();
    void requestViewData();
    void updateUi();
    void updatePageNum(int page);
    void showGuideArrow();
    void updatePassList();
    void runResideTime();

    Layout* front_ = nullptr;
    QVPageView* pageView_ = nullptr;
    QVScrollList* passList_ = nullptr;
    // Page 1 is at index 0. The page view owns the pages, and these pointers only reach them.
    std::vector<AncientEpPage*> pages_;
    // Counted from 1, and held between 1 and the page of the current stage.
    int cur_page = 1;
    bool isFresh_ = false;  ///< the manager's data have come since the map opened
    GuideArrow* arrow_ = nullptr;
    // In the coordinates of the arrow's page; it has a meaning only while `arrow_` is set.
    Vec2 arrowTarget_;
};

static const ViewRow<AncientEpMapView> row{"app.View.Expedition.ancientEp.AncientEpMap", AncientEpMap{}};

void AncientEpMapView::createBase() {
    front_ = &add(Layout::load("ancientEpMap.layout"));
    front_->part<Sprite>("title").setPicture(_S("ancient_ep_title_2_%s.png"));
    front_->part<QVButton>("btnReturn").onClicked([this] { onClose(); });
    front_->part<Label>("resideCaption").setText(_TC("Expedition_tips11"));
    passList_ = &addListIn(front_->part("passList"));

    // On a screen 1120 wide the buttons stand 510 from the middle; on one 1000 wide min(510, 480)
    // puts them 480 away, 20 from the edge.
    const float middle = size().width / 2, reach = std::min(510.f, middle - 20);
    for (const auto& [name, step] : {std::pair{"btnPreviousPage", -1}, {"btnNextPage", 1}})
        front_->part<QVButton>(name)
            .onClicked([this, step = step] { updatePageNum(cur_page + step); })
            .setPosition({middle + float(step) * reach, size().height / 2});

    createPages();
    // Before the first answer the manager may still hold the progress of an earlier visit, so a
    // change is not drawn yet.
    gExpeditionMgr->changed.connect(scope(), [this] {
        if (isFresh_) updateUi();
    });
}

void AncientEpMapView::createPages() {
    std::vector<std::unique_ptr<Node>> pages;
    for (int number = 1; number <= expedition::PAGE_MAX_NUM; ++number) {
        auto page = std::make_unique<AncientEpPage>(number, size());
        // The pointer is kept before the ownership moves on to the page view.
        pages_.push_back(page.get());
        pages.push_back(std::move(page));
    }
    pageView_ = &front_->part("pages").add(createPageView({.size = size()}));
    pageView_->align(anchor::leftBottom, {});
    pageView_->setGuard([](const Touch&) { return false; });  // only the buttons turn the pages
    pageView_->setPages(std::move(pages), progress().getCurShowPage());
    // `cur_page` may have moved on while the page was turning; running the update again asks for
    // the difference that is left.
    pageView_->turned.connect(scope(), [this](int) { updatePageNum(cur_page); });
    // Builds the land around the first page at once, while the stages stay hidden until the
    // answer.
    updatePageNum(progress().getCurShowPage());
}

void AncientEpMapView::requestViewData() {
    gExpeditionMgr->requestAncientViewData({scope(), [this] {
                                                // The flag is set before `updateUi` runs, since
                                                // `updatePageNum` skips the stages without it. Later
                                                // answers leave the drawing to the `changed`
                                                // listener.
                                                if (!std::exchange(isFresh_, true)) updateUi();
                                                updatePassList();
                                                runResideTime();
                                            }});
}

void AncientEpMapView::updateUi() {
    updatePageNum(progress().getCurShowPage());
    showGuideArrow();
}

/// The player may browse up to the page of the current stage.
void AncientEpMapView::updatePageNum(int page) {
    const int max_page = progress().getCurShowPage();
    // With stage 7 as the current one `max_page` is 2, so a step from page 2 to 3 ends at 2 again.
    cur_page = std::clamp(page, 1, max_page);
    for (int number = 1; number <= std::ssize(pages_); ++number) {
        // The neighbours are built too, so that a page has its land before it slides in. Building
        // comes before updating, which gives new markers their state at once; a page not yet built
        // has no stages to update.
        if (std::abs(number - cur_page) <= 1) pages_[number - 1]->build();
        if (isFresh_) pages_[number - 1]->updateStages(progress());
    }
    for (const auto& [name, end] : {std::pair{"btnPreviousPage", 1}, {"btnNextPage", max_page}}) {
        auto& button = front_->part<QVButton>(name);
        button.setVisible(max_page > 1);
        button.setIsEnabled(cur_page != end);
    }
    // The page view takes a distance and not a page number: from page 1 to 3 it is 2.
    pageView_->onPageChange(cur_page - pageView_->getCurPage(), true);
}

void AncientEpMapView::showGuideArrow() {
    constexpr int overAll = 100;
    // Needs `updatePageNum` to have run for this page, because a page that is not built knows no
    // stages and yields no point.
    AncientEpPage& page = *pages_[progress().getCurShowPage() - 1];
    const std::optional<Vec2> target = page.arrowPoint(progress());
    if (!target) {
        if (arrow_) std::exchange(arrow_, nullptr)->remove();
        return;
    }
    if (!arrow_) {
        // The arrow is a child of the page and so moves with it when the pages turn.
        arrow_ = &page.add(
            std::make_unique<GuideArrow>(GuideArrowOptions{.image = "Expedition_Green_Arrow.png"}), overAll);
        arrow_->setName("arrow");
        arrow_->showRd(true);
    } else if (arrow_->parent() != &page) {
        // When the current stage moves to another page, the same arrow is handed over, since its
        // position counts from its parent.
        page.add(arrow_->detach(), overAll);
    } else if (arrowTarget_ == *target) {
        // Same page and same target: a change that does not concern the arrow must not start its
        // flight again.
        return;
    }
    arrow_->flyTo(arrowTarget_ = *target);
}

/// A short list is only as high as its lines, since markers stand at its upper edge.
void AncientEpMapView::updatePassList() {
    constexpr float rim = 5;
    const Size room = front_->part("passList").size();
    const float width = room.width - 2 * rim;
    passList_->initWithArray(progress().pass_info, [width](const std::string& lord) {
        auto line = std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = width});
        line->setMarkup(_TM("themeactivity_expedition_tips1", lord).text);
        return line;
    });
    const float height = std::min(passList_->content().size().height, room.height);
    passList_->setPosition({0, height});
    // A list shorter than its room has nothing to scroll, so it takes no touches.
    passList_->setTouchable(height == room.height);
    Node& ground = front_->part("passGround");
    ground.setSize({ground.size().width, height + 2 * rim});
    ground.setVisible(!progress().pass_info.empty());
}

void AncientEpMapView::runResideTime() {
    auto& line = front_->part<LayoutBox>("resideLine");
    line.setVisible(progress().residue > 0);
    auto& time = front_->part<Label>("resideTime");
    // With no time left no countdown runs and so no request follows; otherwise an answer of 0
    // would make the map ask again without end.
    if (progress().residue <= 0) return stopCountDown(time);
    // `residue` counts from the answer, so this may run only when one has just come. With 90
    // seconds left, a second run 60 seconds later on the same record would put the end 60 seconds
    // too late.
    countDownTo(time, getServerTime() + progress().residue,
                {.ended = {scope(), [this] { requestViewData(); }}});
    // The text of the time has changed the line's width, so it is laid out last.
    line.layOut();
}
