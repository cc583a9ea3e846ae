/*
 * Shows one bag entry: icon, name, count and a scrolling list of lines about it. `show` stores the
 * entry, rebuilds the icon and then the list, for which `addValue`, `addHeading` and `addText`
 * each build a line and hand it to `addLine`. Between calls a binding to the bag keeps the count
 * current through `showCount`. `icon_` is null until the first entry is shown, so whatever uses it
 * must check `entry_` first.
 */
#include "game/items/bag/views/BagDetail.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "ui/icons/ItemTexts.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr Size linesSize{310, 325};

}  // namespace

BagDetail::BagDetail()
    : page_(add(Layout::load("bagDetail.layout"))),
      lines_(
          page_.part("lines").make<QVScrollList>(ScrollListOptions{.viewSize = linesSize, .stacked = true})) {
    // Compares with `entry_` at the time of the change, so one binding serves whatever is selected
    // later.
    gItemMgr->bag().bindUpdate(scope(), [this](const std::string& id, const Data&) {
        if (id == entry_.id) showCount();
    });
}

void BagDetail::show(const BagEntry& entry) {
    entry_ = entry;
    setVisible(bool(entry));
    if (!entry) return;
    const ItemRow& row = items[entry.id];
    const bool isRankItem = row.type == ITEM_TYPE::MR;

    Node& place = page_.part("icon");
    place.removeChildren();
    // Must be set before `showCount`, which writes through it; the former icon has just been
    // removed.
    icon_ = &place.add(createIcon({.id = entry.id}, {.style = ICON_TYPE::LIGHT_ITEM, .skipEvent = true}));
    showCount();
    auto& name = page_.part<Label>("name");
    name.setText(Words::key(row.name));
    // Qualities 1 to 5 have colours of their own; 0 or 6 gives red.
    name.setColor(row.quality >= 1 && row.quality <= 5 ? QVColor::getColorByQuality(row.quality)
                                                       : QVColor::red);
    page_.part<Label>("wearLv").setText(
        Finished{isRankItem ? text::of(_TC("bk_wearLv"), " ", row.need_herolv) : ""});

    lines_.clearBindItem();
    if (isRankItem)
        for (const auto& [attribute, value] : row.effect.entries())
            if (value.number() != 0) addValue(_T("word_" + attribute), "+" + value.text());
    if (entry.isPiece()) {
        for (const GearEffectText& effect : getEquipEffect(entry.id))
            addValue(_TC(effect.name), effect.percent());
    } else {
        addHeading("word_source");
        addText(describeItem(entry.id).text);
    }
    if (!row.get_way_tips.empty()) addHeading("bk_access");
    // A way of 0 or less becomes a line with a single space, which leaves a gap.
    for (const int way : row.get_way_tips) addText(way > 0 ? wayText(way).text : " ");
    lines_.layout();
}

void BagDetail::showCount() {
    // A piece is a single thing, so its icon gets no number.
    if (entry_ && !entry_.isPiece()) icon_->data().num = gItemMgr->getItemById(entry_.id);
}

void BagDetail::addValue(const Words& name, const std::string& value) {
    auto line = Layout::load("bagDetailValue.layout");
    line->part<Label>("attribute").setText(name);
    line->part<Label>("value").setText(Finished{value});
    addLine(std::move(line));
}

void BagDetail::addHeading(const Words& heading) {
    auto line = Layout::load("bagDetailHeading.layout");
    line->part<Label>("heading").setText(heading);
    addLine(std::move(line));
}

void BagDetail::addText(const std::string& markup) {
    auto line = std::make_unique<RichText>(
        RichTextOptions{.size = QVFont::qv_18, .color = QVColor::ricewhite, .width = linesSize.width});
    line->setMarkup(markup);
    addLine(std::move(line));
}

void BagDetail::addLine(std::unique_ptr<Node> line) {
    // The key is the number of lines so far: "0", "1", "2". It stays unique because lines are
    // removed only all together, in `show`.
    lines_.addBindNode(text::of(lines_.getAllBindItems().size()), std::move(line));
}
