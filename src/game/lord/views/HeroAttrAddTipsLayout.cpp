/*
 * Builds a tip from top to bottom: a title, then a line for each lord attribute but one, with its
 * name and the hero's coefficient for it, moving down by the name's height each time.
 */
#include "core/language/LangManager.h"
#include "game/hero/HeroTable.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordTables.h"
#include "ui/tips/TipsPanel.h"

namespace {

class HeroAttrAddTipsLayout : public TipsPanel {
public:
    explicit HeroAttrAddTipsLayout(const HeroAttrTips& tips) {
        put(createLabel({.text = "lord_attribute_tips2",
                         .color = QVColor::orange,
                         .box = {360, 25},
                         .align = Align::Centre}),
            {185, 0}, anchor::top);
        skip(25);
        // Counts the names written, not the stats: `number++` comes after the `continue`, so
        // "hp_max" uses up no number.
        int number = 3;
        for (const std::string& stat : lordAttribute::getType()) {
            if (stat == "hp_max") continue;  // heroes share in it as in the health
            const Label& name =
                write(_TC(text::of("lord_attribute_tips", number++)), QVColor::ricewhite, {10, 0});
            write(Finished{text::of(hero::getHeroCoe(tips.heroId, "a_" + stat))}, QVColor::green,
                  {15 + name.size().width, 0});
            skip(name.size().height);
        }
        skip(10);
    }
};

const TipsRow<HeroAttrAddTipsLayout> row{HeroAttrTips{"H1"}};

}  // namespace
