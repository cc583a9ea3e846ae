/*
 * Draws one line for each effect in the totals it is opened with, the name on the left and the
 * share on the right, and then fits the panel's ground to the number of lines. The panel hangs
 * beside the node from its options.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/lord/fashion/FashionMessages.h"
#include "game/lord/fashion/views/BesideNode.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVLabel.h"

namespace {

/// What all of the lord's fashions add up to, in a panel beside the button that asks.
class AllAttrView : public UiScreen<SHOW_ALLATTRVIEW> {
    void build() override {
        constexpr float width = 400, margin = 16, firstLine = 60, pitch = 20, below = 14, halfLine = 12;
        Layout& page = add(Layout::load("allAttr.layout"));
        page.setPosition(besideNode(options().node, {60, 40}, width));
        float last = 0;
        for (const auto& [target, effects] : options().allAttrData)
            for (const auto& [effect, share] : effects) {
                // The first line sits at 60 and each further one 20 lower: 60, 80, 100. It stays 0
                // if there are no effects.
                last = last == 0 ? firstLine : last + pitch;
                page.add(createLabel({.text = _T(text::of("buff_name_", target, "_", effect)),
                                      .color = QVColor::orange}))
                    .setPosition({margin, -last});
                page.add(createLabel({.text = Finished{"+" + withOneDecimal(share)},
                                      .color = QVColor::green,
                                      .align = Align::Right}))
                    .setPosition({width - margin, -last});
            }
        for (const char* ground : {"Image_26", "node_bg"})
            page.part(ground).setSize({width, last + below + (last > 0 ? halfLine : 0)});
    }
};

const ScreenRow<Mediator<AllAttrView, REMOVE_ALLATTRVIEW>> row{
    ScreenTable::Common, 102, {.allAttrData = {{1, {{"atk_p", 0.05}}}, {9, {{"hp", 0.025}}}}}};

}  // namespace
