/*
 * Plays a short animation of a found box over a dimmed ground. Rays and box grow in the same two
 * steps, while the box also turns once. The ground takes the tap, which removes the view and then
 * calls what the opener asked for.
 */
#include "engine/nodes/Sprite.h"
#include "game/gifts/boxes/views/BoxLook.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"

namespace {

/// A surprise box whirls into the middle of the dimmed screen. A tap anywhere goes on.
class MisteryBoxObtainEftView : public BaseView {
public:
    explicit MisteryBoxObtainEftView(MisteryBoxObtainEft found) : found_(std::move(found)) {}

    void init() override {
        auto& ground = make<QVMask>(MaskOptions{.alpha = 200});
        ground.setName("ground");
        ground.align(anchor::centre, {});
        ground.clicked.connect(scope(), [this](const Touch&) {
            // Copied out first, because the view that holds `found_` is removed before the call.
            const auto goOn = found_.onTapped;
            gSceneMgr->getScene().removeView(*this);
            if (goOn) goOn();
        });
        appear(createBoxRays(), {1, 1.25f});
        auto box = std::make_unique<Sprite>(boxLookOf(int(found_.boxData["box_id"].whole(1))).picture);
        box->setName("box");
        // One full turn lasts as long as both scaling steps together, two seconds.
        box->run(act::rotateBy(2 * stepTime, 360));
        appear(std::move(box), {1.25f, 1});
    }

private:
    static constexpr float stepTime = 1;  // seconds

    void appear(std::unique_ptr<Node> part, std::pair<float, float> scales) {
        // From a tenth of the size, the rays reach 1 and then 1.25; the box overshoots to 1.25 and
        // settles at 1.
        part->align(anchor::centre, {});
        part->setScale(0.1f);
        part->run(
            act::sequence({act::scaleTo(stepTime, scales.first), act::scaleTo(stepTime, scales.second)}));
        add(std::move(part));
    }

    const MisteryBoxObtainEft found_;
};

const ViewRow<MisteryBoxObtainEftView> row{"app.View.dungeon.MisteryBoxObtainEft",
                                           MisteryBoxObtainEft{.boxData = Data::map({{"box_id", 2}})}};

}  // namespace
