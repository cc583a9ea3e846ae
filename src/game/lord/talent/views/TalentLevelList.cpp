/*
 * Builds a table with one row per level of a talent, all in the constructor. It takes the size of
 * its layout first, so that a caller can align it, then adds the rows from the talent's config and
 * scrolls to the one of the given level.
 */
#include "game/lord/talent/views/TalentLevelList.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "engine/widgets/ListView.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/talent/TalentTable.h"

TalentLevelList::TalentLevelList(const std::string& id, int lv) {
    Layout& page = add(Layout::load("talentLevelList.layout"));
    setSize(page.size());
    const Talent* talent = talents::getConfigById(id);
    // An unknown talent leaves the bare page, already sized, without heading or rows.
    if (!talent) return;

    page.part<Label>("labelTalent").setText(_T("genius_name_" + id));
    auto& list = page.part<ListView>("levels");
    int present = 0;
    for (const auto& [level, row] : talent->levels) {
        if (level == 0) continue;
        auto line = Layout::load("TipsExplainTalentNode.layout");
        line->setName(text::of("level", level));
        line->part("choose").setVisible(level == lv);
        line->part<Label>("labelLv").setText(Finished{text::of(level)});
        line->part<Label>("labelEffect").setText(Finished{asPercent(row.effect())});
        list.addRow(std::move(line));
        // The row count just after adding is the row's number from 1. With levels 0 to 5 and lv 3,
        // level 0 is skipped and present becomes 3; 0 means that no row matched.
        if (level == lv) present = list.rowCount();
    }
    list.scrollToTop();
    if (present > 0) list.showRow(present);
}
