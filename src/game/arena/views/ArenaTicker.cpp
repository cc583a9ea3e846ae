/*
 * Stacks the battles as lines on a belt inside the clipping window and moves the belt up by one
 * line at a time, for ever. Each change of the logs throws the belt away and builds a new one, so
 * lines_ holds only pointers into the current belt.
 */
#include "game/arena/views/ArenaTicker.h"

#include "core/language/TimeTexts.h"
#include "game/arena/ArenaTexts.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

ArenaTicker::ArenaTicker(ArenaMgr& mgr, Size window)
    : ClipBox({0, 0, window.width, window.height}), mgr_(mgr) {
    setName("ticker");
    mgr.logsChanged.connect(scope(), [this] { show(); });
    show();
}

void ArenaTicker::show() {
    constexpr float wait = 4, move = 1;
    removeChildren();
    belt_ = &make<Node>();
    lines_.clear();
    for (const ArenaBattle& battle : mgr_.logs().top3_log) lines_.push_back(&belt_->add(createLine(battle)));
    place();
    // With a single line or none there is nothing to move to, so the belt stands still.
    if (lines_.size() < 2) return;
    // After a move of A, B, C the window shows B. The order becomes B, C, A and the belt goes back
    // to 0, so B stays where it is seen and A waits at the end.
    const auto next = [this] {
        std::ranges::rotate(lines_, lines_.begin() + 1);
        belt_->setPosition({});
        place();
    };
    belt_->run(act::forever(
        act::sequence({act::wait(wait), act::moveBy(move, {0, size().height}), act::call(next)})));
}

std::unique_ptr<Node> ArenaTicker::createLine(const ArenaBattle& battle) const {
    constexpr float gap = 12;
    auto line = std::make_unique<Node>();
    line->setSize(size());
    const float middle = size().height / 2;
    auto& text = line->add(createRichText({.text = changeTimeFormat(mgr_.logs().time - battle.time) + " " +
                                                   battleText(battle, ArenaLogPlace::Ticker),
                                           .fontSize = 18,
                                           .fontColor = QVColor::ricewhite}));
    text.align(anchor::left, {0, middle});
    text.shrinkTo(size().width - 50);
    auto& camera = line->add(createButton({.images = "ArenaReplay.png"}));
    camera.setName("btnReplay");
    // The button follows the text as it is drawn, so the width is multiplied by the scale that
    // shrinkTo may have changed.
    camera.align(anchor::left, {text.size().width * text.scale().x + gap, middle});
    // The key is copied, since the battle belongs to logs that may be replaced before the click.
    camera.onClicked([this, key = battle.pk_key] { mgr_.PlayBack(key); });
    return line;
}

void ArenaTicker::place() {
    for (std::size_t i = 0; i < lines_.size(); ++i) lines_[i]->setPosition({0, -size().height * float(i)});
}
