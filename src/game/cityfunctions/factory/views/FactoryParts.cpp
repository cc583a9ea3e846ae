/*
 * Builds the pieces that the factory's screens share: rule texts, lists sorted by key, and cells
 * with a lord's portrait and name. Its core brings a list in line with a set of keys by removing
 * and adding just what differs.
 */
#include "game/cityfunctions/factory/views/FactoryParts.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>
#include <vector>

void addRuleText(Node& place, const char* key) {
    auto& text = place.make<RichText>(
        RichTextOptions{.size = 18, .color = QVColor::ricewhite, .width = place.size().width});
    // The markup goes in before the alignment, which depends on the height of the text.
    text.setMarkup(_TM(key));
    text.align(anchor::left, place.size().at(anchor::left));
}

QVScrollList& addFactoryList(Node& place) {
    auto& list = addListIn(place, {5, 5});
    // Keys are compared as text, so "10" stands before "9".
    list.updateSortFunction([](const auto& a, const auto& b) { return a.key < b.key; });
    return list;
}

void showCells(QVScrollList& list, const std::set<std::string>& keys,
               const std::function<std::unique_ptr<Node>(const std::string&)>& create) {
    // With cells a and b and the keys b and c, a is gone, b is struck from the missing ones and
    // stays, and c is created.
    std::set<std::string> missing = keys;
    std::vector<std::string> gone;
    for (const QVScrollList::Item& item : list.getAllBindItems())
        if (!missing.erase(item.key)) gone.push_back(item.key);
    // Removal waits until the loop over the items has ended, because it changes the list that the
    // loop reads.
    for (const std::string& key : gone) list.removeBindItem(key);
    for (const std::string& key : missing) {
        std::unique_ptr<Node> cell = create(key);
        cell->setName(key);
        list.addBindNode(key, std::move(cell));
    }
    list.layout(QVScrollList::Then::Stay);
}

std::unique_ptr<Layout> createLordCell(const char* file, const std::string& name, const std::string& img,
                                       const std::string& head) {
    auto cell = Layout::load(file);
    cell->part("portrait").add(newHeroImg(img, head));
    cell->part<Label>("name").setText(Finished{name});
    return cell;
}
