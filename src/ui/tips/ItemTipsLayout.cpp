/*
 * Puts the item's icon and name on top, then its description, then the ways to get it.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/text/RichText.h"
#include "ui/icons/ItemTexts.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// What an item does and where it comes from.
class ItemTipsLayout : public TipsPanel {
public:
    explicit ItemTipsLayout(const ItemTips& tips) {
        describe(tips.item_id, item::getNameById(tips.item_id));
        const Label& heading = write(_TC("word_source"), QVColor::yellowbrown, {9, 5});
        skip(10 + heading.size().height);

        auto& text = put(
            std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 350}), {9, 0});
        text.setMarkup(describeItem(tips.item_id).text);
        // The text was placed before it had its markup. Its size has changed since, so its left
        // top corner is aligned again.
        text.align(anchor::leftTop, text.position());
        skip(100);
        addWays(items[tips.item_id].get_way_tips);
        skip(65);
    }

private:
    // The list is taken by value, so the erasure leaves the item table as it is.
    void addWays(std::vector<int> ways) {
        std::erase(ways, 7);  // the purchase from here needs no words
        if (ways.empty()) return;
        const Label& heading = write(_TC("bk_access"), QVColor::yellowbrown, {9, 30});
        // With a heading 20 high, three ways stand at 55, 80 and 105 below the position reached.
        const float first = 35 + heading.size().height;
        for (std::size_t i = 0; i < ways.size(); ++i)
            write(wayText(ways[i]), QVColor::ricewhite, {9, first + 25 * float(i)});
        skip(25 * float(ways.size()));
    }
};

const TipsRow<ItemTipsLayout> row{ItemTips{"PW2"}};

}  // namespace
