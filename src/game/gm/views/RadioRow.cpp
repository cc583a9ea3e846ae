/*
 * Builds a check box group with one button per name and passes its changes on. The first selection
 * is made before the connection, so the caller doesn't hear of it.
 */
#include "game/gm/views/RadioRow.h"

#include "ui/widgets/QVCheckBoxGroup.h"

void addRadioRow(Node& place, const std::vector<Words>& names, int selected,
                 std::function<void(int)> chosen) {
    constexpr Vec2 below{0, -28};
    auto& group = place.add(createCheckBoxGroup({}));
    // Each cell gives up 10 of its share: three names in a width of 330 get 100 each.
    const Size cell{place.size().width / float(names.size()) - 10, place.size().height};
    for (const Words& name : names) {
        group.addButton({.images = RADIO_BUTTON_IMAGES,
                         .text = LabelOptions{.text = name, .size = QVFont::qv_16},
                         .textOffset = below});
        // Buttons count from 1, so the number of children is that of the newest.
        QVButton& button = group.getButtonAt(int(group.children().size()));
        button.setName(name.text());
        button.setLayoutSize(cell);
    }
    group.layOut();
    group.setSelectAt(selected);
    group.selectChanged.connect(
        group.scope(), [chosen = std::move(chosen)](const auto& change) { chosen(change.selected); });
}
