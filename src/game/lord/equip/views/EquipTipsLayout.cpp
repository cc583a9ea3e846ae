/*
 * Draws the tip panel of one piece from top to bottom: level and description, effects, gems, ways
 * to get it, and the button. Each step writes relative to a running height that `skip` moves down,
 * so the order of calls in the constructor is the layout. The piece's record is looked up once,
 * among the worn pieces or in the bag, as the request says.
 */
#include "core/LorwickConfig.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/gems/GemTables.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/ItemTexts.h"
#include "ui/tips/TipsPanel.h"
#include "ui/widgets/QVButton.h"

namespace {

/// What a piece of the lord's equipment does, its gems, and the button that puts it on or takes it off.
class EquipTipsLayout : public TipsPanel {
public:
    explicit EquipTipsLayout(const EquipTips& tips)
        : tips_(tips),
          piece_(gLordMgr->equipment.findEquipByIdu(tips.equip_idu,
                                                    tips.is_wear ? EquipPlace::Worn : EquipPlace::Bag)) {
        const std::string& id = tips_.equip_id;
        const int needed = getNeedLordLv(id);
        write(Finished{text::of(_T("Lv_tips"), needed)}, QVColor::yellowbrown, {310, 10});
        describe(id, item::getNameById(id), 40);
        skip(10);
        addEffects();
        skip(70);
        if (!CLOSE_GEM_Entrance && !isSpecialEquip(id)) addGems();
        // Skipped with or without gems; `addGems` itself writes at offsets and doesn't move the
        // height.
        skip(200);
        addWays();
        addButton();
    }

private:
    void addEffects() {
        // It may have been put on or taken off meanwhile; what it is remains.
        for (const GearEffectText& effect : getEquipEffect(piece_["id"].text(tips_.equip_id))) {
            write(_TC(effect.name), QVColor::yellowbrown, {9, 0});
            writeRight(Finished{effect.percent()}, QVColor::ricewhite, {348, 0});
            skip(25);
        }
    }

    void addGems() {
        write(_TC("GEM_tips8"), QVColor::yellowbrown, {9, 0});
        for (int slot = 1; slot <= gem::sockets; ++slot) addGem(slot, float(slot) * 40);
    }

    void addGem(int slot, float top) {
        auto& frame = put(std::make_unique<Sprite>("icon60_60.png"), {14, top + 2});
        frame.setScale(0.6f);
        const float middle = top + 8;
        const std::string gem = piece_["gem"][slot].text();
        // An empty socket is either closed, with a lock and the words of `describeClosedSocket`,
        // or open. A gem is drawn without asking whether its socket is open.
        if (gem.empty()) {
            const bool isLocked = !isSocketOpen(tips_.equip_id, slot);
            if (isLocked) frame.make<Sprite>("lock_icon.png").setPosition(frame.size().at(anchor::centre));
            write(isLocked ? describeClosedSocket(slot) : _T("GEM_tips1"),
                  isLocked ? QVColor::ricewhite : QVColor::green, {69, middle});
            return;
        }
        auto& picture = frame.make<Sprite>(itemPicture(gem));
        picture.setScale(0.8f);
        picture.setPosition(frame.size().at(anchor::centre));

        const GearEffectText bonus = getGemBonus(gem);
        if (!bonus.name.empty()) write(_T(bonus.name), QVColor::ricewhite, {69, middle});
        float end = 359;
        if (tips_.gem_s > 0) {
            const double more = forgingLevels[tips_.gem_s].addition * 100;
            // Written at the right edge first; then `end` moves left by its width, and the gem's
            // own bonus ends there. An addition of 0.05 reads +5%, and a text 40 wide moves `end`
            // from 359 to 319.
            end -= writeRight(Finished{text::of("+", more, "%")}, QVColor::green, {end, middle}).size().width;
        }
        writeRight(Finished{bonus.percent()}, QVColor::ricewhite, {end, middle});
    }

    void addWays() {
        const auto& ways = items[tips_.equip_id].get_way_tips;
        if (ways.empty()) return;
        const float heading = write(_TC("bk_access"), QVColor::yellowbrown, {9, 0}).size().height;
        for (const int way : ways) {
            // The heading's height is only an offset and isn't skipped: with a height of 24, two
            // ways stand at 24 and 49, and the running height ends 50 further down.
            write(wayText(way), QVColor::ricewhite, {9, heading});
            skip(25);
        }
    }

    void addButton() {
        if (tips_.notFromLord) return skip(50);
        auto button = createButton(
            {.images = ButtonImages::green(), .text = tips_.is_wear ? "word_takeOff" : "word_wear"});
        button->setName("btnWear");
        // Holds a copy of the callback and nothing of the panel. With an empty one the click does
        // nothing.
        button->onClicked([act = tips_.fun] {
            if (act) act();
        });
        // `put` takes the button over, so it has to be set up before this.
        put(std::move(button), {105, 30});
        skip(100);
    }

    const EquipTips tips_;
    const Data piece_;
};

// Nothing uses `row` by name; what counts is its constructor, which runs during static
// initialisation.
const TipsRow<EquipTipsLayout> row{EquipTips{.equip_id = "EQ3_2"}};

}  // namespace
