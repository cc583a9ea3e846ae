/*
 * Lists the recorded battles of one floor and plays the one that is picked. The frame opens with
 * an empty list, asks the manager for the videos, and `show` fills the rows when the answer comes.
 * Each play button sends the floor's type and number with the kind of its own video.
 */
#include "engine/layout/Layout.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The recorded battles of one floor.
class DnfVideoView : public QVCommonFrame {
public:
    explicit DnfVideoView(const DnfVideo& floor)
        : QVCommonFrame({.title = floor.titleName, .style = FRAME_STYLE::eMin}), floor_(floor) {
        registerViewType(SMALL_VIEW);
    }

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("towerVideos.layout"));
        auto& rule = page.part<QVButton>("btnVideoRule");
        rule.onClicked([&rule] {
            gTips->show(
                {.data = LabelTips{.label = "videotape_clearance_rule", .isMarkup = true}, .obj = rule});
        });
        list_ = &addListIn(page.part("videos"), {0, 4});
        // The list must exist before this request, since `show` writes to it through `list_`.
        gDungeonTowerMgr->requestVideos(floor_.dnf_type, floor_.dnf_lv,
                                        {scope(), [this](const auto& videos) { show(videos); }});
    }

    void show(const std::vector<TowerVideo>& videos) {
        list_->initWithArray(videos, [this](const TowerVideo& video) { return createRow(video); });
        // Dragging is allowed just when the rows are taller than the window; this has to follow
        // the filling, which sets the content's height.
        list_->setTouchable(list_->content().size().height > list_->view().height);
    }

    std::unique_ptr<Node> createRow(const TowerVideo& video) const {
        constexpr float portraitScale = 0.875f;
        auto cell = Layout::load("towerVideoRow.layout");
        addPortrait(cell->part("portrait"), video.player, portraitScale);
        cell->part<Label>("name").setText(Finished{video.player.name});
        cell->part<Label>("kind").setText(Words::key("videotape_clearance_" + video.v_type));
        // `kind` is copied because `video` is a reference into the answer, while the button can be
        // pressed long after that.
        cell->part<QVButton>("btnPlay").onClicked([this, kind = video.v_type] {
            gDungeonTowerMgr->playVideo(floor_.dnf_type, floor_.dnf_lv, kind);
        });
        return cell;
    }

    const DnfVideo floor_;
    QVScrollList* list_ = nullptr;
};

const ViewRow<DnfVideoView> row{"app.dungeon.view.DnfVideoView", DnfVideo{"DG1", 1}};

}  // namespace
