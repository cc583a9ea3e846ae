/*
 * Builds one half of the summon screen from a row of constants for its side, and keeps the display
 * of the free summon current by polling. Both summon buttons pass their type to the callback that
 * the owner gave, so the panel starts no summon itself. The free state and the wait are read
 * afresh from `SummonRecord` and not stored here. Sliding out and in run between a point beyond
 * the screen's edge and the home position that the constructor works out.
 */
#include "game/hero/summon/views/SummonPanel.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/city/CityMgr.h"
#include "game/hero/summon/SummonMessages.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

// Holds what differs between the two panels. The rows live in a static table, so the reference
// that a panel keeps stays good however long the panel lives.
struct SummonPanel::Side {
    const char* name;
    const char* layout;
    float outward;  ///< -1 is to the left
    SummonRecord::Type once, ten;
    int funct_id;
    const char* controlId;  ///< of the once button
    std::vector<const char*> tips;
    const char* smallTip;  ///< on a plate of its own; null without one
    bool showsFreeCount;

    static const Side& of(bool isTop) {
        using enum SummonRecord::Type;
        static const Side sides[] = {{"normal",
                                      "summonNormal.layout",
                                      -1,
                                      One,
                                      Ten,
                                      1,
                                      "btn_tavern_gold_one",
                                      {"pub_tips2", "pub_tips3"},
                                      nullptr,
                                      true},
                                     {"top",
                                      "summonTop.layout",
                                      1,
                                      OneTop,
                                      TenTop,
                                      2,
                                      "btn_tavern_diamond_one",
                                      {"pub_tips5"},
                                      "pub_tips6",
                                      false}};
        // The flag is the index: false takes the first row and true the second, so the order of
        // the rows matters.
        return sides[isTop];
    }
};

namespace {

constexpr int slideTag = 1;

std::unique_ptr<RichText> createTip(const char* key, float width) {
    auto tip =
        std::make_unique<RichText>(RichTextOptions{.size = 16, .color = QVColor::ricewhite, .width = width});
    tip->setMarkup(_TM(key));
    return tip;
}

}  // namespace

// The part must have a child "scroll" that is a `Sprite` and a child "count" that is a `Label`.
// The casts are to references, so a child of another type throws `std::bad_cast`.
void showScrollPrice(Node& part, const SummonRecord::Terms& terms) {
    dynamic_cast<Sprite&>(*part.child("scroll")).setPicture(terms.scroll + "_80_80.png");
    dynamic_cast<Label&>(*part.child("count")).setText(Finished{text::of(terms.price)});
}

SummonPanel::SummonPanel(bool isTop, std::function<void(SummonRecord::Type)> chosen)
    : side_(Side::of(isTop)), page_(add(Layout::load(side_.layout))) {
    constexpr Vec2 fromMiddle{20, -302};  // of the inner bottom corner
    setName(side_.name);
    setSize(page_.size());
    home_ = engine().screen().at(anchor::centre) + Vec2{side_.outward * fromMiddle.x, fromMiddle.y};
    // The anchor is the panel's lower corner next to the middle of the screen. For the normal
    // side, outward = -1 gives an anchor x of 1, the right corner, 20 left of the middle. For the
    // top side it gives 0, the left corner, 20 right of it, which leaves a gap of 40 between the
    // two.
    align({(1 - side_.outward) / 2, 0}, home_);

    for (const auto& [name, type] : {std::pair{"btnOne", side_.once}, {"btnTen", side_.ten}}) {
        // Each handler keeps its own copy of the callback and of the type, as the loop's variables
        // and the parameter are gone when the button is clicked.
        auto& button = page_.part<QVButton>(name).onClicked([chosen, type = type] { chosen(type); });
        showScrollPrice(*button.child("price"), SummonRecord::termsOf(type));
    }
    page_.part<QVButton>("btnRewards").onClicked([this] {
        gCityMgr->openView(SummonCheckReward{side_.funct_id});
    });
    addTips();
    refreshFree();
    // The panel listens to no message about the free summons, so this timer is what makes the wait
    // run down and the free label appear.
    every(0.1f, [this] { refreshFree(); });
    onEvent([this](NodeEvent event) {
        if (event == NodeEvent::Enter) gControls->registerControlID(side_.controlId, {page_.part("btnOne")});
    });
}

void SummonPanel::addTips() {
    Node& box = page_.part("tips");
    auto& list = box.make<QVScrollList>(
        ScrollListOptions{.viewSize = box.size(), .gridSpace = {10, 3}, .stacked = true});
    list.initWithArray(side_.tips, [&](const char* key) { return createTip(key, box.size().width - 20); });
    list.setPosition({0, box.size().height});
    if (!side_.smallTip) return;
    Node& plate = page_.part("smallTip");
    auto tip = createTip(side_.smallTip, 0);
    // This tip is fitted to its plate afterwards, while the tips in the list get their width, 20
    // less than the box, when they are made.
    tip->shrinkTo(plate.size().width);
    plate.add(std::move(tip)).align(anchor::centre, plate.size().at(anchor::centre));
}

void SummonPanel::refreshFree() {
    const SummonRecord::Terms terms = SummonRecord::termsOf(side_.once);
    // The price and the free label take turns on the once button. With 3 free summons left, the
    // normal side adds " (3)" to the label, while the top side shows the word alone.
    page_.part("btnOne.price").setVisible(!terms.isFree);
    auto& free = page_.part<Label>("btnOne.free");
    free.setVisible(terms.isFree);
    free.setText(side_.showsFreeCount ? Finished{text::of(_T("word_freeofcharge"), " (", terms.freeLeft, ")")}
                                      : _T("word_freeofcharge"));
    page_.part("wait").setVisible(terms.wait > 0);
    page_.part<Label>("wait.time").setText(Finished{getTimeString(terms.wait)});
    page_.part<LayoutBox>("wait.line").layOut();
}

void SummonPanel::enableButtons(bool enabled) {
    for (const char* name : {"btnOne", "btnTen"}) page_.part<QVButton>(name).setIsEnabled(enabled);
    // Shows the current terms at once and doesn't wait for the next tick of the timer.
    refreshFree();
}

void SummonPanel::slideOut() {
    constexpr float beyondEdge = 100;
    // `x` is where the inner corner goes, so the whole panel ends up outside: the normal one has
    // its right edge at -100, the top one its left edge 100 past the screen's width.
    const float x = side_.outward < 0 ? -beyondEdge : engine().screen().width + beyondEdge;
    run(act::sequence({act::moveTo(slideSeconds, {x, home_.y}), act::hide()}), slideTag);
}

// `slideOut()` ends by hiding the panel, so it has to be shown again before it moves.
void SummonPanel::slideIn() { run(act::sequence({act::show(), act::moveTo(slideSeconds, home_)}), slideTag); }
