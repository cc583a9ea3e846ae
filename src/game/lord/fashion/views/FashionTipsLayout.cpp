/*
 * Fills the tip from top to bottom: picture and name, the piece's attributes with the addition of
 * its level, then those of the suit and where the piece is to be had. Text is placed relative to a
 * line that skip moves down, so the order of the calls is the order on the panel. Level and
 * activation come in with FashionTips, the numbers from the fashion tables.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/LordMessages.h"
#include "game/lord/fashion/FashionTables.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// What a piece of clothing adds to the lord, alone and with its suit.
class FashionTipsLayout : public TipsPanel {
public:
    explicit FashionTipsLayout(const FashionTips& tips) {
        auto& icon = put(std::make_unique<Sprite>(fashion::iconOf(tips.fashion_id)), {9, 10});
        for (int star = 0; star < tips.fashion_streng && star < 5; ++star)
            icon.make<Sprite>("star_small_light.png").align(anchor::leftBottom, {16 * float(star) - 2, 5});
        write(_T(text::of("fashion_name_", tips.fashion_id)), QVColor::orange, {100, 10});
        // The picture begins at 10, so 15 more than its height leaves 5 before the rule.
        skip(15 + icon.size().height);
        drawRule();
        skip(5);

        const FashionRow& piece = fashions[tips.fashion_id];
        for (const auto& [name, value] : lordAttributes) {
            write(name, QVColor::ricewhite, {15, 0});
            // The right edge of the piece's own value. An addition 50 wide moves it to 310, so
            // that the two stand side by side; at level 0 there is no addition and it stays at
            // 360.
            float end = 360;
            if (tips.fashion_streng > 0)
                end -= writeAddition(fashionLevels[tips.fashion_streng].*value).size().width;
            writeRight(Finished{text::of(piece.*value)}, QVColor::ricewhite, {end, 0});
            skip(30);
        }

        const Label& suit = write("word_setAttribute", QVColor::yellowbrown, {15, 0});
        write(_TB(tips.fashion_activaition ? "word_aA" : "word_notActivated"),
              tips.fashion_activaition ? QVColor::green : QVColor::red, {20 + suit.size().width, 0});
        skip(30);
        for (const auto& [name, value] : lordAttributes) {
            write(name, QVColor::ricewhite, {15, 0});
            // Written whether or not the suit is active; just the word beside the heading tells
            // the difference.
            writeAddition(fashionSuits[piece.suit_id].*value);
            skip(30);
        }
        write("bk_access", QVColor::yellowbrown, {15, 0});
        write("word_shoppingMall", QVColor::ricewhite, {15, 30});
        skip(107);
    }

private:
    Label& writeAddition(double value) {
        return writeRight(Finished{text::of("+", value)}, QVColor::green, {360, 0});
    }
};

const TipsRow<FashionTipsLayout> row{FashionTips{.fashion_id = 1002, .fashion_streng = 3}};

}  // namespace
