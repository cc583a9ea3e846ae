/*
 * Builds the groups of gifts that the panel's pages offer, and asks for a gift once it is chosen.
 * Item pages come from `itemGroups`, which picks rows of the item table by their type; the soldier
 * page comes from the soldier table, by grade. A chosen gift comes back as a bare id, so
 * `giveTyped` tells by the form of that id which of the two requests of `gGmMgr` it has to make.
 */
#include "game/gm/panel/GmGifts.h"

#include "base/Text.h"
#include "core/tables/ItemTable.h"
#include "game/army/SoldierTable.h"
#include "game/gm/GmMgr.h"
#include "game/gm/OpenTool.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

namespace {

using enum ITEM_TYPE;

constexpr ITEM_TYPE pumpkins{20};  // the one type of the panel without a name

struct GroupRow {
    GmPage page;
    const char* title;
    std::vector<ITEM_TYPE> types;
};
// Groups show on their page in the order of these rows. An item whose type stands in no row isn't
// offered on any page.
const GroupRow itemGroups[] = {
    {GmPage::Hero, "word_rankEq", {MR}},
    {GmPage::Hero, "gm_content_tips3", {HS}},
    {GmPage::Hero, "gm_content_tips2", {MRIT}},
    {GmPage::Lord, "word_lordEqu", {EQ}},
    {GmPage::Lord, "gm_content_tips1", {EQIT}},
    {GmPage::Lord, "gm_content_tips12", {EQG}},
    {GmPage::Item, "gm_content_tips4", {G, D, W, S, I, R}},
    {GmPage::Item, "gm_content_tips5", {PW, pumpkins, EXPH}},
    {GmPage::Item, "gm_content_tips6", {SPDS, SPDR, SPDB, SPD}},
    {GmPage::Item, "gm_content_tips7", {SG}},
    {GmPage::Item, "gm_content_tips8", {MT1, MT2, SR}},
    {GmPage::Item, "gm_content_tips9", {VIPA, VIPC}},
    {GmPage::Item, "gm_content_tips10", {MT4, MT3}},
    {GmPage::Item, "gm_content_tips11", {BS, ISD}},
};

/// By grade, from 1.
constexpr const char* soldierGroups[] = {"gm_enlistee_1", "gm_enlistee_2", "gm_enlistee_3", "gm_enlistee_4"};

// A quality outside 1 to 5, such as 0 or 6, shows in red and never reaches the colour lookup.
Color colorOf(int quality) {
    return 1 <= quality && quality <= 5 ? QVColor::getColorByQuality(quality) : QVColor::red;
}

GmGroup groupOf(const GroupRow& group) {
    std::vector<const ItemRow*> rows;
    for (const auto& [id, row] : items)
        if (std::ranges::count(group.types, row.type)) rows.push_back(&row);
    // The sort is stable, so items of equal quality keep the order of the item table.
    std::ranges::stable_sort(rows, {}, &ItemRow::quality);
    GmGroup made{group.title, {}};
    for (const ItemRow* row : rows) made.gifts.push_back({row->id, row->name, colorOf(row->quality)});
    return made;
}

std::vector<GmGroup> soldiersByGrade() {
    std::vector<GmGroup> groups;
    for (const char* title : soldierGroups) groups.push_back({title, {}});
    // Only rows of level 1 are offered. Grade 1 goes to `groups[0]`; a grade of 0 or 5 has no
    // title here and is skipped, as its index would lie outside the vector.
    for (const SoldierRow* row : soldier::getConfigsBySort(SoldierBigType::UserSoldier))
        if (row->lv == 1 && 1 <= row->grade && row->grade <= int(groups.size()))
            groups[row->grade - 1].gifts.push_back({row->soldier_id, row->name, QVColor::white});
    return groups;
}

bool isSoldier(const std::string& id) {
    const auto isDigit = [](char c) { return '0' <= c && c <= '9'; };
    // "S12" is a soldier, while "S" and "SG1" are not. The size is checked first because `front()`
    // and `begin() + 1` need a text that isn't empty.
    return id.size() > 1 && id.front() == 'S' && std::all_of(id.begin() + 1, id.end(), isDigit);
}

}  // namespace

std::vector<GmGroup> giftsOn(GmPage page) {
    if (page == GmPage::Soldier) return soldiersByGrade();
    std::vector<GmGroup> groups;
    for (const GroupRow& group : itemGroups)
        if (group.page == page) groups.push_back(groupOf(group));
    return groups;
}

void giveTyped(const std::string& id, const std::string& count) {
    const double number = text::toNumber(count).value_or(0);
    const auto tell = [] { showMsg("gm_tips1", toolLevel); };
    isSoldier(id) ? gGmMgr->addSoldier(id, number, tell) : gGmMgr->addProps(id, number, tell);
}
