/*
 * Flies a closed reward box from its place on the screen to the middle, then replaces it with a
 * layout that asks for a tap to go on. The reward is claimed when the panel closes, not when the
 * box lands.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/campaign/ChapterBoxes.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/screens/Views.h"

#include <utility>

namespace {

/// See `BoxRecv`.
class BoxRecvView : public QVPanelBase {
public:
    explicit BoxRecvView(BoxRecv wanted)
        : QVPanelBase({.maskAlpha = 153, .needScale = false}), wanted_(std::move(wanted)) {
        registerViewType(SMALL_VIEW);
    }

    void onClose() override {
        // The box is taken out of wanted_ before it is claimed, so a second close claims nothing.
        // The same holds for a message without a box.
        if (const auto box = std::exchange(wanted_.box, std::nullopt)) claimBox(*box);
        QVPanelBase::onClose();
    }

private:
    void createBase() override {
        after(0, [this] { fly(); });
    }

    void fly() {
        constexpr float flightTime = 0.6f;
        const Vec2 middle = size().at(anchor::centre);
        Sprite& box = make<Sprite>("dungeon_reward_box_close.png");
        box.setName("flyingBox");
        box.align({0.55f, 0.5f}, wanted_.icon_pos ? fromScreen(*wanted_.icon_pos) : middle);
        // 60 degrees in each 0.1 s make one full turn during the 0.6 s of flight.
        box.run(act::forever(act::rotateBy(0.1f, 60)));
        box.run(act::sequence(
            {act::together({act::moveTo(flightTime, middle + Vec2{0, 33}), act::wait(flightTime)}),
             act::call([this] { showOpenBox(); }), act::remove()}));
    }

    void showOpenBox() {
        swallow(false);
        Layout& page = add(Layout::load("boxRecv.layout"));
        page.part<Label>("goOn").setText(_TB("word_pleaseClickCon"));
        page.part("glow").run(act::forever(act::sequence({act::fadeOut(1), act::fadeIn(1)})));
    }

    BoxRecv wanted_;
};

const ViewRow<BoxRecvView> row{"app.View.dungeon.BoxRecvView", BoxRecv{}};

}  // namespace
