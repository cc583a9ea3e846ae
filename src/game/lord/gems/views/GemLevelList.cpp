#include "game/lord/gems/views/GemLevelList.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/gems/GemMgr.h"
#include "game/lord/gems/GemTables.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

namespace {

std::unique_ptr<Layout> createCell(const char* layout, Finished name, int count, bool isSelected) {
    auto cell = Layout::load(layout);
    cell->part<Label>("name").setText(std::move(name));
    cell->part<Label>("count").setText(Finished{text::of("(", count, ")")});
    cell->part<Label>("count").setColor(count > 0 ? QVColor::green : QVColor::lightbrown);
    cell->part("light").setVisible(isSelected);
    return cell;
}

}  // namespace

GemLevelList::GemLevelList(const Node& place) : QVScrollList({.viewSize = place.size(), .stacked = true}) {
    setPosition(place.size().at(anchor::leftTop));
    refresh();
}

void GemLevelList::refresh() {
    clearBindItem();
    for (int level = 2; level <= gem::topLevel; ++level) {
        addHeader(level);
        if (!openLevels_.contains(level)) continue;
        for (int kindIndex = 0; kindIndex < gem::kinds; ++kindIndex) addRow(level, kindIndex);
    }
    layout(Then::Stay);
}

void GemLevelList::addHeader(int level) {
    auto header = createCell("gemLevelHeader.layout", _T("GEM_tips6", level), gGemMgr->getLvGemNum(level),
                             selection_.level == level && !selection_.kindIndex);
    header->part("arrow").setRotation(openLevels_.contains(level) ? 90 : 0);
    header->onTap([this, level] {
        if (!openLevels_.erase(level)) openLevels_.insert(level);
        selection_ = {level};
        refresh();
    });
    const std::string name = text::of("level", level);
    header->setName(name);
    addBindNode(name, std::move(header));
}

void GemLevelList::addRow(int level, int kindIndex) {
    const std::string id = gem::idOf(kindIndex + 1, level);
    auto row = createCell("gemLevelRow.layout", item::getNameById(id), gGemMgr->getLvGemNum(level, kindIndex),
                          selection_.level == level && selection_.kindIndex == kindIndex);
    row->part<Label>("name").setColor(QVColor::getColorByQuality(items[id].quality));
    row->part("picturePlace").make<Sprite>(itemPicture(id));
    row->onTap([this, level, kindIndex] {
        selection_ = {level, kindIndex};
        refresh();
        rowTapped();
    });
    row->setName(id);
    addBindNode(id, std::move(row));
}
