/*
 * Lists a hero's skills with their levels, or with the rank that unlocks them. The constructor
 * makes one row for each skill it finds, and show() updates these rows from the hero's record.
 * rows_ keeps the level shown between calls, and points at pages that the list view owns, so the
 * pages must stay in the list as long as rows_ refers to them.
 */
#include "game/hero/views/HeroMainSkl.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroRecords.h"
#include "game/hero/HeroTable.h"
#include "game/hero/SkillTables.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"

#include <algorithm>
#include <utility>

namespace {

/// The slots from the top row down.
constexpr int SKL_SORT[] = {3, 1, 2, 4};

// Caps the level before the lookup: with a maximum of 60, level 75 reads the row of 60. A missing
// row gives 0, which keeps the "highest" sign in showRow() hidden.
int levelLimitOf(const std::string& skill, int level) {
    const SkillRow* row = skill::find(skill, std::min(level, skill::getSkillMaxLv(skill)));
    return row ? skill::getLvLimitByType(row->type) : 0;
}

}  // namespace

HeroMainSkl::HeroMainSkl(const std::string& id, bool isPreview)
    : page_(add(Layout::load("heroSkillTab.layout"))) {
    for (const int slot : SKL_SORT)
        if (const std::string skill = hero::getSkillByIdSkId(id, slot); !skill.empty()) addRow(slot, skill);
    // Only a preview starts with a chosen row; otherwise none is chosen until the player taps one.
    if (!isPreview)
        registerCtrlId();
    else if (!rows_.empty())
        select(rows_.front().page);
}

void HeroMainSkl::addRow(int slot, const std::string& skill) {
    auto page = Layout::load("heroSkillRow.layout");
    page->setName(text::of("skill", slot));
    for (const char* name : {"locked.name", "owned.name"})
        page->part<Label>(name).setText(_T("name_" + skill));
    page->part<Label>("needs").setText(Finished{
        text::of(_TC("word_unlock"), " ", _T(text::of("rank_name_RK", skill::getUnlock(slot).need_rank)))});

    Node& icon = page->part("icon");
    // Holds an index, not a reference, because a later push_back() may move the elements of rows_.
    // The size before the push is the index that this row will get. The level is read at the tap,
    // so the tips show the current one.
    icon.onTap([this, &icon, index = rows_.size()] {
        const Row& row = rows_[index];
        gTips->show({.data = SkillTips{.skill_id = row.skill, .lv = std::max(row.level, 1)}, .obj = icon});
    });
    icon.setSwallows(false);
    page->onTap([this, row = page.get()] { select(row); });

    // Comes before the move below, which leaves page null.
    rows_.push_back({skill, page.get()});
    page_.part<ListView>("skills").addRow(std::move(page));
}

/// A skill goes by its hero's level. One that opens before the player's eyes begins at level 1, until the
/// hero gains a level or the tab is built anew.
void HeroMainSkl::show(const HeroRecord& hero) {
    const bool hasNewLevel = std::exchange(heroLevel_, hero.lv) != hero.lv;
    for (Row& row : rows_) {
        const int stored = hero.getSkillLv(row.skill);
        // If a skill opens while the hero stays at level 20, its row goes from 0 to 1; when he
        // reaches 21, it goes to 21.
        if (stored > 0) row.level = hasNewLevel ? hero.lv : std::max(row.level, 1);
        showRow(row, stored);
    }
}

void HeroMainSkl::showRow(const Row& row, int storedLevel) const {
    const Layout& page = *row.page;
    const bool isOwned = row.level > 0;
    // Clears the old icon, or they would pile up with each call. The tap handler sits on the part
    // itself and survives this.
    page.part("icon").removeChildren();
    page.part("icon").add(
        createCommonIcon({.icon = row.skill + "_80_80.png", .gray = !isOwned, .skill = true}));
    page.part("locked").setVisible(!isOwned);
    page.part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), row.level)});
    auto& owned = page.part<LayoutBox>("owned");
    owned.setVisible(isOwned);
    owned.layOut();
    const int limit = levelLimitOf(row.skill, storedLevel);
    // With a limit of 60, a stored level of 59 and a shown level of 60, the sign appears; once 60
    // is stored, it goes.
    page.part("highest").setVisible(isOwned && storedLevel < limit && row.level >= limit);
}

void HeroMainSkl::select(const Layout* page) const {
    for (const Row& row : rows_) row.page->part("chosen").setVisible(row.page == page);
}

void HeroMainSkl::registerCtrlId() {
    gControls->registerControlID("btn_hero_skl_lv_up", {page_.part("guideTarget")});
}
