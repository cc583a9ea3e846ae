/*
 * Lays out a box's name, its soldiers with their counts, and its description between two rules.
 * All places count from the panel's top, because the position reached stays 0 until the end.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"

#include <algorithm>

namespace {

/// The soldiers in a box.
class SoliderBoxTipsLayout : public TipsPanel {
public:
    explicit SoliderBoxTipsLayout(const SoldierBoxTips& tips) : TipsPanel(550) {
        const Label& name = writeMiddle(item::getNameById(tips.item_id), QVColor::orange, {275, 22});
        addLine(22 + name.size().height);
        auto soldiers = items[tips.item_id].effect.entries();
        // Sorting by id gives the soldiers a fixed order in the row.
        std::sort(soldiers.begin(), soldiers.end(),
                  [](const auto& a, const auto& b) { return a.first < b.first; });
        // These are the centres of the frames: 75, 175, 275 and so on.
        float x = 75;
        for (const auto& [id, count] : soldiers) {
            auto& frame = put(std::make_unique<Sprite>("icon80_80.png"), {x, 100}, anchor::centre);
            frame.make<Sprite>(text::of("avatar_", id, ".png")).setPosition(frame.size().at(anchor::centre));
            frame
                .add(createLabel({.text = Finished{count.text()},
                                  .size = 17,
                                  .color = QVColor::ricewhite,
                                  .align = Align::Centre}))
                .setPosition({65, 12});
            x += 100;
        }
        addLine(160);
        put(createLabel({.text = _TC("word_explain"), .color = QVColor::yellow}), {10, 180}, anchor::left);
        auto text = std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 530});
        // The markup is set before the text is placed, so that centring uses its real size.
        text->setMarkup(_TM("item_desc_" + tips.item_id).text);
        put(std::move(text), {275, 235}, anchor::centre);
        // This gives the panel its height. It must come last, since it would shift any part placed
        // after it.
        skip(290);
    }

private:
    // A rule 525 wide around the middle of the 550 leaves 12.5 free on both sides.
    void addLine(float top) {
        put(std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{525, 2}), {275, top},
            anchor::centre);
    }
};

const TipsRow<SoliderBoxTipsLayout> row{SoldierBoxTips{"BOX_S1"}};

}  // namespace
