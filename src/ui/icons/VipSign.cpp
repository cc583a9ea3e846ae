/*
 * Shows VIP levels in two ways. VipLevel rebuilds a row of digit pictures, centred on a badge, at
 * each change; VipSign keeps one number node beside an animation and fits its own width to it.
 */
#include "ui/icons/VipSign.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVAtlasNum.h"

std::unique_ptr<Node> createVipNumber(int number, const std::string& family, float apart) {
    auto row = std::make_unique<Node>();
    // The new sprite is already among the children when its place is worked out, so the first
    // digit stands at 0 and the second at apart.
    for (const char digit : text::of(number))
        row->make<Sprite>(text::of(family, digit, ".png"))
            .setPosition({apart * float(row->children().size() - 1), 0});
    return row;
}

VipLevel::VipLevel(int vip) {
    setSize({40, 40});
    make<Sprite>("world_lv.png").setPosition({20, 20});
    // This holder keeps the place and scale, so setVip can replace the digits without setting them
    // again.
    digits_ = &make<Node>();
    digits_->setPosition({22, 25});
    digits_->setScale(0.7f);
    setVip(vip);
}

void VipLevel::setVip(int vip) {
    digits_->removeChildren();
    constexpr float apart = 20;
    Node& number = digits_->add(createVipNumber(vip, "vip_big_", apart));
    // Two digits start at -10 and so stand at -10 and 10; a single one stays at 0.
    number.setPosition({-apart / 2 * float(number.children().size() - 1), 0});
}

VipSign::VipSign(int vip, bool active, Size sign) : sign_(sign) {
    engine().pictures().loadSheet("vip_sign");
    light_ = &add(gAnimation->getPlayingAnimation("vip_sign"));
    light_->setPosition({15, 15});
    number_ = &add(createAtlasNum({.cfgId = 4}));
    number_->setScale(0.35f);
    number_->setPosition({sign.width - 7, 0});
    // This comes after scaling and placing the number, since setVip takes the sign's width from
    // the number's right edge.
    setVip(vip);
    setGray(!active);
}

void VipSign::setVip(int vip) {
    number_->setNum(vip);
    setSize({number_->box().right(), sign_.height});
}

void VipSign::setGray(bool grey) {
    light_->setShader(grey ? Shader::grey() : nullptr);
    number_->setGray(grey);
}
