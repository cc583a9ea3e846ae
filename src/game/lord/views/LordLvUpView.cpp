/*
 * Shows a rise in level: the level now held, the talent points summed since the old one, and an
 * icon for each function unlocked on the way. createBase() builds it all, and showUnlocked()
 * stores the ids in `unlocked_`, which onClose() later hands on as a NewFunctions notice. The
 * level reached is read from gLordMgr; the LordLvUp only tells where the rise began.
 */
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/GiftMgr.h"
#include "game/lord/NewFunction.h"
#include "game/lord/SwordWatcher.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/talent/TalentTable.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/FunctionIcons.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/prompts/QVMask.h"
#include "ui/screens/Views.h"

namespace {

/// Celebrates the lord's new level, with the talent points and the functions that it brings. Any tap closes
/// it and lets these functions fly to their buttons.
class LordLvUpView : public QVPanelBase {
public:
    explicit LordLvUpView(LordLvUp rise) : rise_(std::move(rise)) {}

    void onClose() override {
        // A further tap after closing finds no parent and ends here, so the notice isn't opened
        // twice.
        if (!parent()) return;
        // A task that unlocks a function of its own announces it, and no second notice is wanted.
        if (!unlocked_.empty() && functions::getUnlockItemByTaskId(rise_.taskId).empty()) {
            NewFunctions notice;
            for (const std::string& id : unlocked_) notice.functions.push_back(newFunctionOf(id));
            gLordMgr->openView(notice);
        }
        QVPanelBase::onClose();
    }

private:
    void createBase() override {
        watchSword(*this, rise_.oldSword);
        auto& dim = make<QVMask>(MaskOptions{.alpha = 180});
        dim.align(anchor::centre, size().at(anchor::centre));
        dim.clicked.connect(scope(), [this](const Touch&) { onClose(); });

        auto& page = add(Layout::load("lordLvUp.layout"));
        page.part<Sprite>("title").setPicture(_S("Lord_LvUp_LevelUp_Title_%s.png"));
        page.part("figure").make<FashionCell>(FashionCell::ofPlayer());
        showLevel(page, gLordMgr->getLordLv());
        showUnlocked(page);
    }

    void showLevel(const Layout& page, int level) const {
        if (gLanguage->getNowLang() == "ru") page.part<Sprite>("levelMark").setPicture("LV_ru.png");
        page.part<Label>("level").setText(Finished{text::of(level)});
        // The badge starts at three times its size and shrinks to normal in 0.3 seconds.
        page.part("badgeContent").setScale(3);
        page.part("badgeContent").run(act::scaleTo(0.3f, 1));
        int points = 0;
        // Each level passed gives its own points, the old one not included: from 7 to 9 this adds
        // those of 8 and 9.
        for (int reached = rise_.oldLv + 1; reached <= level; ++reached)
            points += talents::getLordLvUpPoint(reached);
        page.part<Label>("talentPoints").setText(Finished{text::of("+", points)});
    }

    void showUnlocked(const Layout& page) {
        unlocked_ = functions::getUnlockItem(gLordMgr->getLordLv(), rise_.oldLv);
        for (const char* part : {"unlockBar", "unlockTitle", "strip"})
            page.part(part).setVisible(!unlocked_.empty());
        Node& row = page.part("functions");
        for (const std::string& id : unlocked_) {
            auto& cell = row.add(Layout::load("lordLvUpFunction.layout"));
            cell.setName(id);
            cell.part<Label>("name").setText(Words::key("word_" + id));
            auto& icon = cell.part<Sprite>("icon");
            icon.setPicture(newFunctionOf(id).img);
            // These two are shown without a frame and keep their own scale. The others follow the
            // frame: an icon at 1 in a frame at 0.8 is set to 0.8.
            if (id == "ISRES" || id == "CAMELOT")
                cell.part("frame").setVisible(false);
            else
                icon.setScale(icon.scale().x * cell.part("frame").scale().x);
            if (id == "ACTIVITY_GATHER") {
                gActivityMgr->viewActivity();
                gGiftMgr->handleNoobLoginGiftRedDot();
            }
        }
        // Comes after the loop, because the spacing needs the final count and the label widths
        // need their texts.
        spreadFunctions(row, page.part("strip").size().width);
    }

    const LordLvUp rise_;
    std::vector<std::string> unlocked_;
};

const ViewRow<LordLvUpView> row{"app.lord.view.LordLvUpView", LordLvUp{.oldLv = 7}};

}  // namespace
