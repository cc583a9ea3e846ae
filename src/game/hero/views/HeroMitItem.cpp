/*
 * Draws one slot for an item and reports taps on it. The state of the slot decides between two
 * looks: worn, with the frame of the hero's rank and a coloured picture, or not worn, with a grey
 * picture under a sign. Taps come only through the sign's button, so hiding the sign is what makes
 * a worn slot silent.
 */
#include "game/hero/views/HeroMitItem.h"

#include "base/Text.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutKind.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/MilitaryRank.h"
#include "ui/widgets/QVButton.h"

static const LayoutKind<HeroMitItem> kind("heroSlot");

HeroMitItem::HeroMitItem() : page_(add(Layout::load("heroSlot.layout"))), resId_(unknownItemPicture) {
    setSize(page_.size());
    setAnchor(anchor::centre);
    auto& sign = page_.part<QVButton>("sign");
    sign.onClicked([this] { clicked(); });
    // The point arrives in the sign's own coordinates and is taken to its parent's. The area joins
    // the whole slot with the sign's box, so a tap on the item counts as well as one on a sign
    // that juts out.
    sign.setHitTest([this, &sign](Vec2 own) {
        return Rect{0, 0, size().width, size().height}.unionWith(sign.box()).contains(sign.toParent()(own));
    });
}

void HeroMitItem::show(const HeroRanks::Slot& slot, int rank) {
    const bool isWorn = slot.state == MIT_STATE::HAS_USER;
    // A slot without a worn item takes the frame of rank 1. If the table has no row for the rank,
    // the frame keeps its picture.
    if (const MilitaryQualityRow* row = militaryQualities.find(text::of(isWorn ? rank : 1)))
        page_.part<Sprite>("frame").setPicture(text::of("mit_qlt_", row->quality, ".png"));

    resId_ = lookOf(slot.item_id).picture;
    auto& picture = page_.part<Sprite>("item");
    picture.setPicture(resId_);
    picture.setShader(isWorn ? nullptr : Shader::grey());

    auto& sign = page_.part<QVButton>("sign");
    sign.setVisible(!isWorn);
    if (isWorn) return;
    sign.setImage(PushButton::State::Normal, signOf(slot.state) + "_normal.png");
    sign.setImage(PushButton::State::Pressed, signOf(slot.state) + "_press.png");
}

std::string HeroMitItem::signOf(MIT_STATE state) {
    switch (state) {
        case MIT_STATE::NO_ITEM:
            return "hero_gray_ask";
        case MIT_STATE::Lv_DISABLED:
            return "hero_yellow_add";
        case MIT_STATE::CAN_USER:
            return "hero_green_add";
        case MIT_STATE::NO_ITEM_BUT_COMPOSE:
            return "hero_yellow_ask";
        case MIT_STATE::HAS_USER:
            break;
    }
    return {};
}
