/*
 * Builds a tips card for one hero, with his icon, type, name, stars and level above a line, and
 * his quality, rank and soldier below it. Everything is placed once, in the constructor, from the
 * player's own hero or from the hero table.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroTable.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// The card of a hero and his soldiers.
class HeroInfoTipsLayout : public TipsPanel {
public:
    explicit HeroInfoTipsLayout(const HeroInfoTips& tips) : TipsPanel(400) {
        const std::string& id = tips.hero_id;
        // Without an answer, quality and star come from the table, and the other fields of the
        // answer keep their defaults. The table is read in either case, since the argument of
        // value_or() is evaluated first.
        const auto hero =
            ask(OwnHero{id})
                .value_or(OwnHero::Answer{.quality = heroes[id].quality, .star = heroes[id].star});
        put(createIcon(HeroIconData{.id = id}, {.skipEvent = true}), {50, 50}, anchor::centre);
        put(std::make_unique<Sprite>(hero::getTypeImage(id)), {120, 30}, anchor::centre).setScale(0.56f);
        put(createLabel({.text = _T("hero_name_" + id), .color = QVColor::orange}), {140, 30}, anchor::left);
        // The stars stand at 120, 150, 180, 210 and 240; with hero.star at 3, the first three are
        // lit.
        for (int star = 1; star <= 5; ++star)
            put(std::make_unique<Sprite>(star <= hero.star ? "star_com_light.png" : "star_com_nor.png"),
                {90 + 30 * float(star), 70}, anchor::centre)
                .setScale(0.8f);
        writeMiddle(Finished{text::of(_T("Lv_tips"), hero.lv)}, QVColor::orange, {350, 20});
        put(std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{375, 2}), {200, 100},
            anchor::centre);

        heroView::showQuality(addLine(120, "Qulity_item"), hero.quality);
        heroView::showRank(addLine(150, "word_militaryRank"), hero.military_lv);
        addLine(180, "word_soldier").setText(_T("arms_name_" + tips.soldier_id));
        skip(250);
    }

private:
    /// Returns the label for the line's value.
    Label& addLine(float middle, const char* name) {
        // The value starts at 78 whatever the length of the name, so the values of all lines share
        // a left edge.
        writeMiddle(_TC(name), QVColor::ricewhite, {40, middle}).setSize({72, 24});
        return put(createLabel({.color = QVColor::ricewhite}), {78, middle}, anchor::left);
    }
};

const TipsRow<HeroInfoTipsLayout> row{HeroInfoTips{"H1", "S4"}};

}  // namespace
