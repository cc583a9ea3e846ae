#include "ui/icons/VipSign.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVAtlasNum.h"

VipLevel::VipLevel(int vip) {
    setSize({40, 40});
    make<Sprite>("world_lv.png").setPosition({20, 20});
    digits_ = &make<Node>();
    digits_->setPosition({22, 25});
    digits_->setScale(0.7f);
    setVip(vip);
}

void VipLevel::setVip(int vip) {
    digits_->removeChildren();
    const std::string text = text::of(vip);
    const float apart = 20, first = -apart / 2 * float(text.size() - 1);
    for (std::size_t i = 0; i < text.size(); ++i)
        digits_->make<Sprite>(text::of("vip_big_", text[i], ".png"))
            .setPosition({first + apart * float(i), 0});
}

VipSign::VipSign(int vip, bool active, Size sign) : sign_(sign) {
    engine().pictures().loadSheet("vip_sign");
    light_ = &add(gAnimation->getPlayingAnimation("vip_sign"));
    light_->setPosition({15, 15});
    number_ = &add(createAtlasNum({.cfgId = 4}));
    number_->setScale(0.35f);
    number_->setPosition({sign.width - 7, 0});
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
