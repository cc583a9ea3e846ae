/*
 * Builds a fixed panel whose lines are placed by their height above its bottom edge; the flag
 * selects both the land's name and its icon.
 */
#include "ui/tips/QVCommonToolTips.h"

#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVLabel.h"

QVCommonToolTips::QVCommonToolTips(const ResourceLandTip& land) {
    // The length is checked too, because find would also accept an empty flag or a run such as
    // "WI".
    if (land.flag.size() != 1 || std::string_view("GWISR").find(land.flag) == std::string_view::npos) return;
    auto& panel = make<NineSlice>("new_scale9_85_texture.png", Size{196, 108});
    panel.setPosition(land.place + Vec2{0, 127});
    const auto addLine = [&](Finished text, float height) -> Label& {
        auto& line = panel.add(createLabel({.text = std::move(text), .color = QVColor::ricewhite}));
        line.setPosition({12, height});
        return line;
    };
    addLine(_T("island_IS_" + land.flag), 86);
    addLine({_T("Lv_tips").text + text::of(land.lv)}, 54);
    const Rect caption = addLine(_T("castle_yield2"), 22).box();
    auto& icon = panel.make<Sprite>(land.flag + "_28_28.png");
    icon.align(anchor::left, {caption.right() + 4, 22});
    // The yield moves from the usual 12 to just behind the icon.
    addLine({text::of(land.product)}, 22).setPosition({icon.box().right() + 4, 22});
}
