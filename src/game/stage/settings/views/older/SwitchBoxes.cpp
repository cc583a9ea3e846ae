/*
 * Lays out labelled check boxes in a grid of equal cells and ties each to its callback.
 */
#include "game/stage/settings/views/older/SwitchBoxes.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "engine/widgets/CheckBox.h"

void addSwitchBoxes(Node& area, int columns, const std::vector<SwitchBox>& boxes) {
    // Rounds up, so that a last row that is not full still counts: 7 boxes in 2 columns give (7 +
    // 1) / 2 = 4 rows.
    const int rows = (int(boxes.size()) + columns - 1) / columns;
    const Size cell{area.size().width / float(columns), area.size().height / float(rows)};
    int index = 0;
    for (const SwitchBox& box : boxes) {
        Layout& row = area.add(Layout::load("battleSwitch.layout"));
        row.align(anchor::left, {cell.width * float(index % columns),
                                 area.size().height - cell.height * (float(index / columns) + 0.5f)});
        ++index;
        auto& label = row.part<Label>("label");
        label.setText(box.label);
        label.setSize({cell.width - label.position().x, row.size().height});
        auto& check = row.part<CheckBox>("box");
        check.setName(box.label);
        check.setChecked(box.isOn);
        check.changed.connect(row.scope(), box.changed);
        // The state was set before the callback was connected, so a box that starts on has to
        // report by hand.
        if (box.isOn) box.changed(true);
    }
}
