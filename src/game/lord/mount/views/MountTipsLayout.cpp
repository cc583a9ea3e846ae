/*
 * Builds the tips panel of one mount from top to bottom: its name, what it adds to each lord
 * attribute and, while it is locked, how it is obtained. The mount's type picks the table, the
 * wording and the colours throughout.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/lord/LordMessages.h"
#include "game/lord/mount/MountTable.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// What a mount adds to the lord, and how he comes by it.
class MountTipsLayout : public TipsPanel {
public:
    explicit MountTipsLayout(const MountTips& tips) {
        const std::string& id = tips.mount_id;
        const bool isSpecial = mount::getTypeById(id) == 2;
        Label& name = describe(id, _T("mount_name_" + id), 10);
        name.setSize({});
        name.shrinkTo(260);
        skip(5);
        write(isSpecial ? "word_additionalAttributes" : "word_basicProperties", QVColor::yellowbrown,
              {15, 0});
        skip(30);
        const LordBonus& bonus = isSpecial ? specialMounts[id] : mount::getNormalMountAttrById(id);
        // Name and value share a line, because the position moves on only after both are written.
        // An attribute to which the mount adds 0 is listed too.
        for (const auto& [attribute, value] : lordAttributes) {
            write(attribute, QVColor::ricewhite, {15, 0});
            writeRight(Finished{text::of(bonus.*value)}, isSpecial ? QVColor::green : QVColor::ricewhite,
                       {360, 0});
            skip(30);
        }
        if (!tips.is_unlock) {
            write("word_unlockCondition", QVColor::yellowbrown, {15, 0});
            // A special mount shows its exchange price, a normal one its grade in the ladder, or 0
            // if the id has no grade.
            write(isSpecial ? priceOf(id) : _T("mount_tips3", mount::getNormalMountLvMountId(id).value_or(0)),
                  isSpecial ? QVColor::green : QVColor::ricewhite, {15, 30}, 345);
            skip(80);
        }
        skip(31);
    }

private:
    static Finished priceOf(const std::string& id) {
        const auto& price = specialMounts[id].exchange;
        // Only the first entry of the price is named; an empty price gives an empty text.
        return price.empty() ? Finished{}
                             : _T("mount_tips5", item::getNameById(price[0].first), price[0].second);
    }
};

const TipsRow<MountTipsLayout> row{MountTips{"MT2_501"}};

}  // namespace
