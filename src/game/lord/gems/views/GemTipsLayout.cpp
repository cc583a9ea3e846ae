#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/gems/GemMessages.h"
#include "ui/tips/TipsPanel.h"

namespace {

class GemTipsLayout : public TipsPanel {
public:
    explicit GemTipsLayout(const GemTips& tips) {
        describe(tips.item_id, item::getNameById(tips.item_id));
        skip(5);
        for (const GearEffectText& effect : textsOf(gems[tips.item_id])) {
            write(_T("buff_name_" + effect.buff), QVColor::ricewhite, {9, 0});
            writeRight(Finished{"+" + effect.percent()}, QVColor::ricewhite, {360, 0});
            skip(20);
        }
        skip(20);
        write(_TC("word_source"), QVColor::yellowbrown, {9, 0});
        skip(30);
        write(_T("item_desc_" + tips.item_id), QVColor::ricewhite, {9, 0});
        skip(50);
    }
};

const TipsRow<GemTipsLayout> row{GemTips{"GEM1_5"}};

}  // namespace
