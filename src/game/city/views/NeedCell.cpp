/*
 * Fills one row of the needs list from a loaded layout. The constructor sets icon, text and
 * colour, then picks the way to act on the need: a tick, a button of the layout, or a tap on the
 * whole cell. A need with work under way also shows its remaining time, renewed by the timer. The
 * red outline is held weakly, so starting and stopping it both depend on whether it still exists.
 */
#include "game/city/views/NeedCell.h"

#include "core/Timer.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/city/Building.h"
#include "game/city/construction/BuildQueues.h"
#include "ui/widgets/QVButton.h"

namespace {

using Kind = UpgradeNeed::Kind;

constexpr Color met{236, 214, 160}, unmet{244, 92, 72};

/// The part of the layout that leads to what is missing; the lord's row has none.
const char* buttonOf(Kind kind) {
    if (kind == Kind::Lord) return nullptr;
    return kind == Kind::Cost ? "btnAdd" : kind == Kind::Queue ? "btnHurry" : "btnGo";
}

// The listener belongs to the label's scope because it holds the label by reference, while the
// shared pointer keeps the building alive. The direct call at the end fills the label before the
// first timer event.
void showCountDown(Label& time, const std::shared_ptr<const Building>& working) {
    const auto show = [&time, working] { time.setText(Finished{getTimeString(working->need_time)}); };
    gTimer->addEventListener(BuildQueues::timerOf(*working), time.scope(), [show](const auto&) { show(); });
    time.setColor(unmet);
    show();
}

}  // namespace

NeedCell::NeedCell(UpgradeNeed need, WorkKind work, Size size, const Leave& leave) : need_(std::move(need)) {
    setSize(size);
    if (need_.kind == Kind::Cost && !need_.isMet) setName("shortCost");
    const Layout& cell = add(Layout::load("needCell.layout"));
    cell.part("left").setPosition(size.at(anchor::left));
    cell.part("right").setPosition(size.at(anchor::right));
    cell.part("line").setSize({size.width - 8, 2});

    cell.part("icon").make<Sprite>(need_.icon).setScale(need_.iconScale);
    cell.part<Label>("text").setText(need_.text);
    cell.part<Label>("text").setColor(need_.isMet ? met : unmet);
    if (need_.working) showCountDown(cell.part<Label>("time"), need_.working);

    // Copies all it needs, since it runs long after the constructor's arguments are gone. When
    // `stopsDiamonds` holds, the holding screen closes first and help follows; otherwise help
    // opens over it.
    const auto help = [leave, help = need_.help, leaves = need_.stopsDiamonds()] {
        leaves ? leave(help) : help();
    };
    // A met need gets the tick only in a construction. For other work its button stays visible but
    // disabled, and a met lord's row shows neither.
    if (need_.isMet && work == WorkKind::Construction) {
        cell.part("tick").setVisible(true);
    } else if (const char* name = buttonOf(need_.kind)) {
        auto& button = cell.part<QVButton>(name).onClicked(help);
        button.setVisible(true);
        button.setIsEnabled(!need_.isMet);
    } else if (!need_.isMet) {
        setName("tappableNeed");
        onTap(help);
        setSwallows(false);
    }
}

void NeedCell::flash() {
    if (outline_) return;
    outline_ = make<NineSlice>("new_scale9_red_frame.png", size());
    outline_->setName("outline");
    outline_->setPosition(size().at(anchor::centre));
    // Removing the outline at the end empties `outline_`, so a later `flash` can start again.
    outline_->run(act::sequence({act::blink(3, 3), act::remove()}));
}

void NeedCell::stopFlashing() {
    if (outline_) outline_->remove();
}
