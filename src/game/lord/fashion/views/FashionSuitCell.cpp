/*
 * Builds a suit's row once, in the constructor, by putting pieces into the numbered places of the
 * layout and adding lines for the bonuses. refresh makes no nodes itself; it sets the title and
 * colours and passes the call on to the pieces, so it can be repeated whenever ownership changes.
 * Having bonuses or not decides the layout, which is why the part "lines" is used only behind that
 * test.
 */
#include "game/lord/fashion/views/FashionSuitCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/views/FashionPieceCell.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVLabel.h"

FashionSuitCell::FashionSuitCell(FashionSuitOptions options)
    : options_(std::move(options)),
      page_(add(Layout::load(options_.bonuses.empty() ? "fashionSuitNarrow.layout" : "fashionSuit.layout"))) {
    setName(text::of("suit_", options_.suit));
    setSize(page_.size());
    int place = 0;
    for (const int piece : options_.pieces) {
        // The place moves on past a 0 too: {1001, 0, 1201} fills place1 and place3, while pieces_
        // gets just two entries. An index in pieces_ is therefore not a place.
        Node& slot = page_.part(text::of("place", ++place));
        if (piece != 0) pieces_.push_back(&slot.make<FashionPieceCell>(piece));
    }
    if (!options_.bonuses.empty()) addBonuses();
    refresh();
}

void FashionSuitCell::addBonuses() {
    constexpr float pitch = 18, width = 160;
    float y = 0;
    Node& lines = page_.part("lines");
    for (const auto& [name, value] : options_.bonuses) {
        auto& label = lines.add(
            createLabel({.text = name, .size = QVFont::qv_16, .verticalAlign = VerticalAlign::Middle}));
        label.setPosition({0, y});
        auto& number = lines.add(createLabel({.text = value, .size = QVFont::qv_16, .align = Align::Right}));
        number.setPosition({width, y});
        // The name gets what the value leaves, less a gap of 4: a value 40 wide leaves 160 - 40 -
        // 4 = 116. The value has to be made first for that.
        label.setSize({width - number.size().width - 4, pitch});
        y -= pitch;
    }
}

void FashionSuitCell::refresh() {
    const LordDress& dress = gLordMgr->fashion;
    const bool isComplete = dress.bolHaveSuitFashion(options_.suit);
    auto& title = page_.part<Label>("title");
    title.setText(Finished{text::of(_T(text::of("suit_name_", options_.suit)), " (",
                                    dress.getOneSuitNum(options_.suit), "/3)")});
    title.setColor(isComplete ? options_.completeTitle : QVColor::orange);
    for (FashionPieceCell* piece : pieces_) piece->refresh(options_.showsLevels);
    if (options_.bonuses.empty()) return;
    constexpr Color incomplete{129, 129, 129};
    // addBonuses adds name and value in turn, and the colours follow that order. Another child in
    // "lines" would shift them, and one that isn't a Label would break the cast.
    bool isName = true;
    for (const auto& line : page_.part("lines").children()) {
        static_cast<Label&>(*line).setColor(!isComplete ? incomplete
                                            : isName    ? options_.completeBonus
                                                        : QVColor::green);
        isName = !isName;
    }
}

void FashionSuitCell::showEndOfSale(std::int64_t end) {
    Node& time = page_.part("time");
    // An end equal to the server's time counts as over. A sale that ends while the cell is in view
    // is hidden by the countdown.
    time.setVisible(double(end) > getServerTime());
    countDownTo(page_.part<Label>("timeLeft"), double(end),
                {.days = CountDownDays::IfAny, .ended = {scope(), [&time] { time.setVisible(false); }}});
}
