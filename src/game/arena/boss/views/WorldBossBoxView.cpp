/*
 * Offers the guild's boxes as icons, of which at most one is checked, and hands the checked one to
 * the member named in the options. A tap changes check_ through choose(), and the button passes
 * the box on to gBossRewardMgr.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Chooses a box for a member of the guild. It stays open, so that he can get several.
class WorldBossBoxView : public QVCommonFrame {
public:
    explicit WorldBossBoxView(const WorldBossBoxes& options)
        : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}), options_(options) {
        registerViewType(SMALL_VIEW);
    }

private:
    // Lies outside the valid indices, so that comparing it with them in choose() checks no icon.
    static constexpr int none = -1;

    void createBase() override {
        const Layout& page = content().add(Layout::load("bossBoxes.layout"));
        auto& boxes = page.part<LayoutBox>("boxes");
        // The index serves for options_.reward as well as icons_, so both must keep the same order
        // and length; no box may be skipped here.
        for (int number = 0; number < std::ssize(options_.reward); ++number) {
            const BossBox& box = options_.reward[number];
            Layout& cell = boxes.add(Layout::load("bossBox.layout"));
            cell.setName("box_" + box.box_id);
            cell.part<Label>("count").setText(Finished{text::of(_TC("word_number"), " ", box.box_num)});
            auto& icon = cell.part("icon").add(createIcon({.id = box.box_id}));
            icon.align(anchor::centre, {});
            // check_ is read at the time of the tap: a second tap on the checked icon takes the
            // choice back.
            icon.onClicked([this, number] { choose(number == check_ ? none : number); });
            icons_.push_back(&icon);
        }
        boxes.layOut();
        page.part<QVButton>("btnOk").onClicked([this] { ensuerSelect(); });
    }

    void choose(int number) {
        check_ = number;
        // Going over the whole row clears the former check along with setting the new one.
        for (int i = 0; i < std::ssize(icons_); ++i) icons_[i]->data().bCheck = i == check_;
    }

    void ensuerSelect() {
        // Without a choice the button simply closes the window. The return is needed, as -1 must
        // not reach the index below.
        if (check_ == none) return onClose();
        gBossRewardMgr->handOut(options_.boss, options_.uid_w, options_.reward[check_].box_id);
    }

    const WorldBossBoxes options_;
    std::vector<Icon<ItemIconData>*> icons_;
    int check_ = none;
};

const ViewRow<WorldBossBoxView> row{"app.WorldBoss.view.WorldBossBoxView",
                                    WorldBossBoxes{1, "u1", {{"WBBOX1", 2}, {"WBBOX2", 5}}}};

}  // namespace
