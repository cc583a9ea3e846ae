/*
 * Puts what stands on a cell in its place and hangs a countdown above it.
 */
#include "game/stage/views/field/BattleTeamBase.h"

#include "core/language/TimeTexts.h"
#include "engine/text/Label.h"
#include "game/stage/views/field/FieldKit.h"

void BattleTeamBase::setPositionByPoint(battle::Cell cell, float seconds) {
    constexpr int moving = 1;
    // Set before the order, which is taken from it. During a glide `cell` thus already names the
    // goal.
    cell_ = cell;
    setDefaultZorder();
    // Ends a glide under way, which would otherwise go on pulling at the position; the tag spares
    // other actions.
    stop(moving);
    if (seconds > 0)
        run(act::moveTo(seconds, placeOfCell(cell)), moving);
    else
        setPosition(placeOfCell(cell));
}

void BattleTeamBase::showCountDown(int seconds) {
    constexpr int overBars = 5;
    const auto textOf = [](int left) { return Finished{getTimeString(left, TimeForm::Minutes)}; };
    Label& label = make<Label>(LabelOptions{.text = textOf(seconds),
                                            .size = 18,
                                            .color = {255, 235, 210},
                                            .outline = Color{0, 0, 0},
                                            .outlineWidth = 1,
                                            .align = Align::Centre});
    label.setName("countDown");
    label.setOrder(overBars);
    label.setPosition({0, 120});
    // The lambda counts down its own copy of `seconds`: a start of 3 shows 3, then 2, 1 and 0.
    if (seconds > 0)
        every(
            1, [&label, textOf, seconds]() mutable { label.setText(textOf(--seconds)); }, seconds);
}
