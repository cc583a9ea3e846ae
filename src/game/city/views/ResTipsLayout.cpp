/*
 * Draws the tip with one row for each of five resources, amount against warehouse limit, and a
 * warning if at least one amount is too high. Rows are written downwards from a current height
 * that `skip` advances, so the order of the calls is the layout. The warning counts down to the
 * end of the day and then closes the tip.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/User.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "ui/tips/QVIconTips.h"
#include "ui/tips/TipsPanel.h"
#include "ui/widgets/CountDown.h"

#include <cctype>

namespace {

/// The stores. What lies above the limit of the warehouse is lost with the day.
class ResTipsLayout : public TipsPanel {
public:
    explicit ResTipsLayout(const ResTips&) {
        skip(20);
        bool isFull = false;
        // `|=` calls `addRow` for every code, where `||` would stop drawing rows after the first
        // full one.
        for (const char code : {'G', 'R', 'W', 'S', 'I'}) isFull |= addRow(code);
        skip(25);
        isFull ? warn() : skip(20);
    }

private:
    /// True when there is too much.
    bool addRow(char code) {
        // Without an answer the level counts as 0.
        const Data effect =
            building::getEffect(building::warehouse, ask(BuildingLevel{building::warehouse}).value_or(0));
        // The effect's key has the code in lower case: 'G' reads "store_limit_g".
        const double limit = effect[text::of("store_limit_", char(std::tolower(code)))].number();
        const double amount = gUser->getItem(text::of(code));
        write(_T(text::of("word_", code)), QVColor::ricewhite, {5, 0});
        // The limit goes first because its width decides where the amount ends: a limit 60 wide
        // puts the amount's right edge at 305.
        const Label& end = writeRight(Finished{"/" + _N(limit).text}, QVColor::ricewhite, {365, 0});
        // An amount equal to the limit is not yet too much.
        writeRight(_N(amount), amount > limit ? QVColor::red : QVColor::ricewhite,
                   {365 - end.size().width, 0});
        skip(25);
        return amount > limit;
    }

    void warn() {
        drawRule();
        skip(5 + write("倉庫已滿，超出部分即將消失", QVColor::ricewhite, {5, 5}, 360).size().height);
        // No `skip` follows, so the caption below lands on the same line as the countdown.
        countDownTo(writeRight(Finished{}, QVColor::green, {360, 0}), dayEnd(),
                    {.ended = {scope(), [] { gTips->close(); }}});
        skip(write("剩餘時間", QVColor::yellowbrown, {5, 0}, 350).size().height + 15);
    }
};

const TipsRow<ResTipsLayout> row{ResTips{}};

}  // namespace
