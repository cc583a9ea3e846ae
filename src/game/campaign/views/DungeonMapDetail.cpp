/*
 * Shows the unlocked chapters of one difficulty as pages to turn, with a star bar, star boxes and
 * an arrow to the stage that matters next. Opening the dialog and turning a page both go through
 * showPage, which builds what is near and refreshes everything around the page. A waiting box is
 * handed to BoxRecv with its place on the screen, after the opening movement and after a turn. The
 * lead stage is read once, in the constructor, so it must be set in the manager before this dialog
 * opens.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/GuideState.h"
#include "engine/layout/Layout.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterBoxes.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/views/ChapterPage.h"
#include "game/campaign/views/RewardBox.h"
#include "game/campaign/views/StageMarker.h"
#include "game/guide/GuideCampaignMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/effects/GuideArrow.h"
#include "ui/lists/QVPageView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr std::size_t starBoxCount = 3;
// leastFill keeps a short bar visible: 1 star of 60 would give 316 / 60, about 5, and is drawn 10
// wide.
constexpr float barWidth = 316, leastFill = 10;

/// See `ChapterDetail`.
class DungeonMapDetail : public QVCommonFrame {
public:
    explicit DungeonMapDetail(const ChapterDetail& wanted)
        : QVCommonFrame({.style = FRAME_STYLE::eBig, .hasBackground = false}),
          first_(barrier_chapter::getConfigById(wanted.chapter_id)),
          leadStage_(gDungeonMgr->getCurLeadStageId()),
          presentsBoxes_(isGuideOver()) {
        // The title depends on first_, which does not exist yet while the base is constructed, so
        // it is filled in afterwards.
        frameOptions_.title = DungeonMgr::getDungeonModelName(first_.type);
        registerViewType(LARGE_VIEW);
    }

private:
    void createBase() override {
        layout_ = &content().add(Layout::load("chapterDetail.layout"));
        createPages();
        // The boxes get the names starBox1 to starBox3, by which showStarBar and presentBox find
        // them later.
        for (std::size_t i = 0; i < starBoxCount; ++i)
            layout_->part(text::of("starBoxAt", i + 1)).make<RewardBox>().setName(text::of("starBox", i + 1));
        layout_->part<QVButton>("btnPrevious").onClicked([this] { book_->onPageChange(-1, true); });
        layout_->part<QVButton>("btnNext").onClicked([this] { book_->onPageChange(1, true); });
        layout_->part("barCover").onTouch([](const Touch&) { return TouchAnswer::Claim; });
        auto& help = layout_->part<QVButton>("btnHelp").touchMargin(10);
        help.onClicked([&help] { gTips->show({.data = LabelTips{"copy_tips20", true}, .obj = help}); });
        // Comes last because it needs the pages, the star boxes and the buttons made above.
        showPage();
    }

    /// A box waits until the dialog stands still, so that it flies from where it is seen.
    void onScaleOver() override {
        // Needs the page already built by showPage; before that it has no markers.
        for (const auto& [stage, marker] : page().markers())
            gControls->registerControlID(
                "btn_battlefield_" + stage,
                {.ctrl = *marker, .size = Size{marker->size().width + 50, marker->size().height + 50}});
        presentBox();
    }

    void createPages() {
        Node& area = layout_->part("pages");
        const DungeonProgress progress = gDungeonMgr->progress();
        std::vector<std::unique_ptr<Node>> pages;
        const auto addPage = [&](const ChapterRow& chapter) {
            auto page = std::make_unique<ChapterPage>(chapter, area.size());
            page->stageClicked.connect(scope(), [this](const StageRow& stage) { onStageClicked(stage); });
            // The book takes over the pages below; pages_ keeps plain pointers in the same order,
            // valid as long as the book holds them.
            pages_.push_back(page.get());
            pages.push_back(std::move(page));
        };
        int shown = 1;
        for (const ChapterRow* chapter : barrier_chapter::getDungeonDataByType(first_.type)) {
            if (!progress.chapterUnlock(chapter->id).reachd) continue;
            addPage(*chapter);
            // Pages count from 1, so the size after adding is the number of this page: if the
            // wanted chapter is the third unlocked one, shown becomes 3. If it is locked, page 1
            // is shown. Comparing addresses relies on the table handing out the same row objects.
            if (chapter == &first_) shown = int(pages.size());
        }
        // The wanted chapter is shown even when nothing is unlocked. Without it the book would be
        // empty and `page` would read past the end of pages_.
        if (pages.empty()) addPage(first_);

        book_ = &area.add(createPageView({.size = area.size()}));
        book_->setPages(std::move(pages), shown);
        book_->turned.connect(scope(), [this](int) {
            showPage();
            presentBox();
        });
    }

    ChapterPage& page() const { return *pages_[std::size_t(book_->getCurPage() - 1)]; }

    void showPage() {
        const int shown = book_->getCurPage(), last = book_->getMaxPage();
        // The neighbours are built too, so that a turn does not reveal an empty page. On page 1 of
        // 5 this covers 1 and 2, on page 3 it covers 2 to 4. Pages built before cost nothing.
        for (int near = std::max(shown - 1, 1); near <= std::min(shown + 1, last); ++near)
            pages_[std::size_t(near - 1)]->build(leadStage_);
        const ChapterRow& chapter = page().chapter();
        layout_->part<Label>("chapterName")
            .setText(Finished{
                text::of(_T("chapter_index", chapter.index), "  ", _T("chapter_name_" + chapter.id))});
        layout_->part<QVButton>("btnPrevious").setIsEnabled(shown > 1);
        layout_->part<QVButton>("btnNext").setIsEnabled(shown < last);
        showStarBar(chapter.id);
        placeGuideArrow();
    }

    void showStarBar(const std::string& chapter) {
        const ChapterBoxes boxes = gDungeonMgr->progress().getRewardBoxCashData(chapter);
        layout_->part<Label>("starCount").setText(Finished{text::of(boxes.cur_star, "/", boxes.max_star)});
        // The largest of the three is the divisor, so it is never zero and the share never exceeds
        // 1. With 15 of 30 stars the fill is 316 * 0.5 = 158 wide.
        const float share = float(boxes.cur_star) / float(std::max({boxes.max_star, boxes.cur_star, 1}));
        Node& fill = layout_->part("starFill");
        fill.setSize({std::max(barWidth * share, leastFill), fill.size().height});
        // Without stars the fill would still be leastFill wide, so it is hidden.
        fill.setVisible(boxes.cur_star > 0);
        for (std::size_t i = 0; i < starBoxCount; ++i) {
            auto& box = layout_->part<RewardBox>(text::of("starBox", i + 1));
            // A chapter may have fewer rewards than there are boxes. The spare boxes are hidden
            // and get no data, since boxes.reward has no entry for them.
            box.setVisible(i < boxes.reward.size());
            if (box.isVisible()) box.setData(chapter, boxes.reward[i].star);
        }
    }

    void presentBox() {
        const auto box = presentsBoxes_ ? boxToPresent(page().chapter().id) : std::nullopt;
        if (!box) return;
        // If the box has no node to fly from, nothing is opened and its reward is not claimed
        // here.
        if (const Node* node = box->isBossBox() ? page().bossBox(box->stage_id) : layout_->find("starBox1"))
            gSceneMgr->getScene().openViewEx(BoxRecv{box, node->screenPosition()});
    }

    void onStageClicked(const StageRow& stage) {
        if (gDungeonMgr->progress().bolStageUnlock(stage.id)) {
            gSceneMgr->getScene().openViewEx(StageDetail{stage.id});
            tell(ClickDungoenMapDetailBR{stage.id});
        } else {
            showMsg(_T("copy_notOpen"));
            // A tap on the locked lead stage turns the arrow to the stage that has to be fought
            // now, and it stays with that kind of target while the dialog is open.
            if (stage.id == leadStage_) {
                bStageUnlockGuide_ = true;
                placeGuideArrow();
            }
        }
        _GSN(PLAY_DEFAULT_MUSIC{});
    }

    /// The arrow moves only to a target on the page that is shown.
    void placeGuideArrow() {
        const StageRow* target = leadStage_.empty() || bStageUnlockGuide_
                                     ? gDungeonMgr->progress().getCurFightStage(first_.type)
                                     : barrier::getDTypeAndCIdBySId(leadStage_);
        // A target on another page leaves guided_ as it is, so the arrow is placed once that page
        // is turned to. A target that is already guided to does not make the arrow fly again.
        if (!isGuideOver() || !target || target == guided_ || target->chapter != page().chapter().id) return;
        guided_ = target;
        // The arrow is a child of one page and cannot fly to another. Removing it empties the weak
        // pointer, and the next step makes a new arrow on the shown page.
        if (arrow_ && arrow_->parent() != &page()) arrow_->remove();
        if (!arrow_) {
            arrow_ = page().add(std::make_unique<GuideArrow>(GuideArrowOptions{.target = {0, -120}}), 2);
            arrow_->setName("stageArrow");
            arrow_->showRd(true);
        }
        arrow_->flyTo(page().getGuideArrowPos(*target));
    }

    const ChapterRow& first_;
    const std::string leadStage_;
    // Fixed when the dialog is made: if the guide ends while it is open, boxes still wait for the
    // next opening. The arrow, in contrast, asks again each time.
    const bool presentsBoxes_;
    bool bStageUnlockGuide_ = false;  ///< the player has tapped the lead stage and found it locked
    const StageRow* guided_ = nullptr;
    Weak<GuideArrow> arrow_;
    Layout* layout_ = nullptr;
    QVPageView* book_ = nullptr;
    // In the order of the book, where page 1 is at index 0.
    std::vector<ChapterPage*> pages_;
};

const ViewRow<DungeonMapDetail> row{"app.View.dungeon.DungeonMapDetail", ChapterDetail{"CP1"}};

}  // namespace
