/*
 * Lays out a tips panel from top to bottom: the item's name, its source, its description and, when
 * there are any, the ways to get it. Each skip moves the place where the next write begins.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/shop/payment/PaymentMessages.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// An item that comes with a package, and where else it is to be had.
class ChargeVipTips : public TipsPanel {
public:
    explicit ChargeVipTips(const VipItemTips& tips) {
        constexpr float left = 9, lineHeight = 25;
        describe(tips.item_id, item::getNameById(tips.item_id), 35);
        skip(write(_TC("word_source"), QVColor::yellowbrown, {left, 5}).size().height + 10);
        // The description's height depends on its text, so the measured height is skipped here
        // rather than a fixed lineHeight.
        skip(write(tips.desc, QVColor::ricewhite, {left, 0}, 350).size().height + 5);
        if (!tips.way.empty()) {
            write(_TC("bk_access"), QVColor::yellowbrown, {left, 0});
            skip(lineHeight);
        }
        for (const std::string& way : tips.way) {
            write(Words::key(way), QVColor::ricewhite, {left, 0});
            skip(lineHeight);
        }
        skip(5);
    }
};

const TipsRow<ChargeVipTips> row{
    VipItemTips{.item_id = "DVIPA9", .desc = "item_desc_DVIPA9", .way = {"word_PAYMENT"}}};

}  // namespace
