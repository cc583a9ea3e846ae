/*
 * Builds the rows that describe an army in a ListView, and a framed portrait. Headers and lines
 * share addRow() and differ only in their layout file, which needs labels named left and right.
 * Rows are appended, so the caller's order is the order in the list.
 */
#include "game/cityfunctions/views/TroopRows.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/ListView.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/Portraits.h"

namespace {

constexpr float heroStep = 90, heroRowHeight = 92, heroSize = 70;

void addRow(ListView& list, const char* file, const Words& left, const Finished& right) {
    auto row = Layout::load(file);
    row->part<Label>("left").setText(left);
    row->part<Label>("right").setText(right);
    list.addRow(std::move(row));
}

}  // namespace

void addTroopHeader(ListView& list, const Words& heading, const Finished& total) {
    addRow(list, "troopHeader.layout", heading, total);
}

void addTroopLine(ListView& list, const Words& name, const Finished& count) {
    addRow(list, "troopLine.layout", name, count);
}

void addHeroRows(ListView& list, const std::vector<HeroIconData>& heroes) {
    // Whole icons that fit side by side: a width of 400 gives 400 / 90 = 4. The list has to be at
    // least 90 wide, as the remainder below can't be taken by 0.
    const auto inRow = static_cast<std::size_t>(list.size().width / heroStep);
    Node* row = nullptr;
    for (std::size_t index = 0; index < heroes.size(); ++index) {
        if (index % inRow == 0) {
            auto next = std::make_unique<Node>();
            next->setSize({list.size().width, heroRowHeight});
            // The list takes ownership of the row; this pointer lets the next icons still go into
            // it.
            row = next.get();
            list.addRow(std::move(next));
        }
        // Centred in its slot: with 4 in a row, index 5 falls in column 1, at (1 + 0.5) * 90 =
        // 135.
        row->add(
               createIcon(heroes[index],
                          {.size = heroSize, .skipEvent = true, .def_icon = "complete_ransparent_80_80.png"}))
            .align(anchor::centre, {(float(index % inRow) + 0.5f) * heroStep, heroRowHeight / 2});
    }
}

std::unique_ptr<Node> newFramedPortrait(const std::string& img, const std::string& head) {
    auto frame = std::make_unique<Sprite>("hero_frame_color1.png");
    frame->add(newHeroImg(img, head), -1).setPosition(frame->size().at(anchor::centre));
    return frame;
}
