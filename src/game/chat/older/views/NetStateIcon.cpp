/*
 * Binds a sprite in the top left corner to the ping value, so each new value shows or hides it.
 */
#include "game/chat/older/views/NetStateIcon.h"

#include "engine/nodes/Sprite.h"
#include "game/chat/older/ChatMgr.h"

void addNetStateIcon(BaseScene& scene) {
    Node& layer = scene.getUILayer();
    auto& icon = layer.make<Sprite>("net_state.png");
    icon.setName("netState");
    icon.align(anchor::leftTop, {0, layer.size().height});
    gChatMgr->getPingData().bind(icon.scope(), "value", [&icon](const std::string&, const Data& value) {
        constexpr std::int64_t slow = 500;  // milliseconds
        constexpr int blinking = 1;
        // Exactly 500 still counts as quick.
        icon.setVisible(value.whole() > slow);
        if (!icon.isVisible())
            icon.stop(blinking);
        else if (!icon.isActing(blinking))
            icon.run(act::forever(act::sequence({act::fadeOut(0.4f), act::fadeIn(0.2f)})), blinking);
    });
}
