/*
 * Makes the rows of the lists about a lord: headings, lines of name and value, and the whole block
 * of statistics. Each row is a bare node with a fixed height, whose size is set before its labels,
 * as they are centred on it. addStatistics walks the statistics table and combines the other two
 * functions into rows.
 */
#include "game/lord/views/StatisticsList.h"

#include "base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "game/lord/LordStatisticsTable.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr float headingHeight = 40, lineHeight = 26;
constexpr float margin = 12;
constexpr float remarkGap = 3;

// Needs a row that has its size already: the label goes to half its height. `x` is the left or
// right end of the text, or its middle, as the alignment says.
Label& write(Node& row, const char* name, LabelOptions options, float x) {
    Label& label = row.add(createLabel(std::move(options)));
    label.setName(name);
    label.setPosition({x, row.size().height / 2});
    return label;
}

}  // namespace

std::unique_ptr<Node> createListHeading(float width, const Words& title, const Words& remark) {
    auto row = std::make_unique<Node>();
    row->setSize({width, headingHeight});
    row->make<NineSlice>("new_scale9_brown.png", row->size()).setPosition(row->size().at(anchor::centre));
    // With a remark the title ends in the middle of the bar and the remark begins 3 beyond it. At
    // a width of 437 the title has 206.5 to itself, without a remark 413.
    const bool hasRemark = !remark.text().empty();
    write(*row, "title",
          {.text = title,
           .color = QVColor::orange,
           .box = {hasRemark ? width / 2 - margin : width - 2 * margin, headingHeight},
           .align = hasRemark ? Align::Right : Align::Centre,
           .verticalAlign = VerticalAlign::Middle},
          width / 2);
    if (hasRemark) write(*row, "remark", {.text = remark, .color = QVColor::green}, width / 2 + remarkGap);
    return row;
}

std::unique_ptr<Node> createListLine(float width, const Words& name, const Finished& value,
                                     const Finished& remark) {
    auto row = std::make_unique<Node>();
    row->setSize({width, lineHeight});
    Label& label =
        write(*row, "name",
              {.text = name, .color = QVColor::yellowbrown, .verticalAlign = VerticalAlign::Middle}, margin);
    // The line is laid out from right to left: each text ends where the one before it begins, and
    // the name gets what is left.
    float end = width - margin;
    if (!remark.text.empty())
        end = write(*row, "remark", {.text = remark, .color = QVColor::green, .align = Align::Right}, end)
                  .box()
                  .x -
              remarkGap;
    end = write(*row, "value", {.text = value, .color = QVColor::ricewhite, .align = Align::Right}, end)
              .box()
              .x;
    // Only now is the value's left edge known. If it is at 300, the name is 276 wide and runs from
    // 12 to 288, a margin short of the value.
    label.setSize({end - 2 * margin, lineHeight});
    return row;
}

void addStatistics(ListView& list, const Data& stat) {
    const float width = list.size().width;
    for (const auto& [place, row] : lordStatistics) {
        // The row with id 1 opens a group, so the table must list it before the others of its
        // type.
        if (row.id == 1) list.addRow(createListHeading(width, Words::key(row.type_key)));
        auto line = createListLine(width, Words::key(row.name_key),
                                   {text::ofNumber(stat[row.type][row.id].number())});
        line->setName(text::of("stat_", row.type, "_", row.id));
        list.addRow(std::move(line));
    }
}
