/*
 * Shows what a hero gains from the next military rank and asks for the promotion. The page is
 * built once from the hero's record and the rank tables: icons and rank names, then the attributes
 * that differ, then a skill if the rank opens one. The same two attribute lists go from createBase
 * through the button to promote, which passes them on with the request. When the promotion is
 * confirmed, the dialog is removed and the callback of the opening message runs.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "game/hero/upgrade/UpgradeMessages.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

namespace {

/// What the rank itself gives of each attribute.
HeroAttributeList attributesAt(const std::string& id, int rank) {
    // The keys have one fixed order, so the lists of two ranks match index by index; createBase
    // relies on that when it compares them.
    const HeroValues& values = hero_military::getConfigById_LV(id, rank).own;
    HeroAttributeList lines;
    for (const std::string key : {"cmd", "str", "int", "def", "con", "atk_p", "def_p", "atk_m", "def_m", "hp",
                                  "hp_max", "crit", "crit_r", "aegis", "aegis_r", "hit_r", "hit"})
        lines.push_back({key, _T("word_" + key).text, values[key]});
    return lines;
}

/// See `HeroMilitaryUpgrade`. It stays open under the result panel, until that is confirmed.
class HeroMilitaryUpgradeResult : public QVCommonFrame {
public:
    explicit HeroMilitaryUpgradeResult(HeroMilitaryUpgrade arguments)
        : QVCommonFrame({.title = "task_name_MQ_110", .style = FRAME_STYLE::eMidEx1}),
          arguments_(std::move(arguments)) {}

private:
    // createBase dereferences the record without a test of its own, so a hero who isn't in the
    // store must be turned away here.
    bool checkPrecondition() override { return gHeroMgr->store.find(arguments_.id); }

    void createBase() override {
        const std::string& id = arguments_.id;
        const int rank = gHeroMgr->store.find(id)->military_lv;
        page_ = &content().add(Layout::load("heroMilitaryUpgrade.layout"));
        heroView::showIconPair(*page_, id, rank, rank + 1);
        heroView::showRank(page_->part<Label>("rankBefore"), rank);
        heroView::showRank(page_->part<Label>("rankAfter"), rank + 1);

        const hero::RankLines lines{attributesAt(id, rank), attributesAt(id, rank + 1)};
        // Only attributes that change get a row: 10 to 12 is listed, 50 to 50 is left out.
        for (std::size_t i = 0; i < lines.old_arr.size(); ++i)
            if (const double next = lines.new_arr[i].value; next != lines.old_arr[i].value)
                page_->part<ListView>("changes").addRow(
                    heroView::createRiseRow(lines.old_arr[i], next, "hero_transfer_small.png"));
        showNewSkill(skill::openedByRank(id, rank + 1));
        // The lines are captured by value, as the click comes long after createBase has returned.
        page_->part<QVButton>("btnPromote").onClicked([this, lines] { promote(lines); });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        // Without a page there is no button to register.
        if (!page_) return;
        gControls->registerControlID("btn_quickLvUp_close", {closeButton()});
        gControls->registerControlID("btn_quickLvUp_confirm", {page_->part("btnPromote")});
    }

    // Exactly one of the two shows: the note that there is no skill, or an icon that opens the
    // skill's tip when tapped.
    void showNewSkill(const std::string& skill) const {
        page_->part("noSkill").setVisible(skill.empty());
        if (skill.empty()) return;
        Node& icon =
            page_->part("skillPlace").add(createCommonIcon({.icon = skill + "_80_80.png", .skill = true}));
        icon.setName("newSkill");
        icon.onTap([&icon, skill] { gTips->show({.data = SkillTips{skill}, .obj = icon}); });
    }

    // The answer is bound to the manager's scope and not to this dialog, so it doesn't depend on
    // the dialog being open. For the same reason `finish` holds its own copy of the callback: it
    // removes the view first and calls back afterwards.
    void promote(const hero::RankLines& lines) const {
        const auto finish = [callback = arguments_.callback](const HeroAdvance& advance) {
            gHeroMgr->removeView<HeroMilitaryUpgrade>();
            callback(advance);
        };
        gHeroMgr->ranks.upgradeMilitary(arguments_.id,
                                        {.confirmed = {gHeroMgr->scope(), finish}, .lines = lines});
    }

    const HeroMilitaryUpgrade arguments_;
    Layout* page_ = nullptr;
};

const ViewRow<HeroMilitaryUpgradeResult> row{"app.hero.view.HeroMilitaryUpgradeResult",
                                             HeroMilitaryUpgrade{"H1"}};

}  // namespace
