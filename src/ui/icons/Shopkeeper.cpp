/*
 * Shows an animated figure that speaks in a loop: a bubble appears at once, goes after 5 seconds,
 * and the next one follows 10 seconds later. The constructor starts the loop, and speak builds
 * each bubble and leaves it in bubble_ for the removing step.
 */
#include "ui/icons/Shopkeeper.h"

#include "base/Clock.h"
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVColor.h"

Shopkeeper::Shopkeeper(Size size) : random_(std::uint64_t(engine().clock().now() * 1000)) {
    setSize(size);
    engine().pictures().loadSheet("shop_boss");
    add(gAnimation->getPlayingAnimation("shop_boss")).setPosition({9, 6});
    run(act::forever(act::sequence({act::call([this] { speak(); }), act::wait(5), act::call([this] {
                                        if (bubble_) bubble_->remove();
                                    }),
                                    act::wait(10)})));
}

void Shopkeeper::speak() {
    constexpr float frameBottom = 13, margin = 5;
    Node& bubble = make<Node>();
    bubble.setPosition({0, size().height});
    bubble_ = bubble;

    auto text = std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 280});
    text->setMarkup(_TM(text::of("Shop_Propaganda_tips", random_.upTo(3))).text);
    // The size is known only once the markup is set, and the frame is built around it: a text of
    // 200 x 40 gets a frame of 210 x 50.
    const auto [width, height] = text->size();
    bubble.make<NineSlice>("new_scale9_bubble_frame.png", Size{width + 2 * margin, height + 2 * margin})
        .align(anchor::bottom, {0, frameBottom});
    bubble.make<Sprite>("new_scale9_bubble_triangle.png").align(anchor::bottom, {});
    // For that text the top is at 13 + 40 + 5 = 58, which is 5 below the frame's upper edge at 63.
    bubble.add(std::move(text)).align(anchor::leftTop, {-width / 2, frameBottom + height + margin});
}
