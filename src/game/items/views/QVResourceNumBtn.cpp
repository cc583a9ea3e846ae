/*
 * Shows a needed amount next to the resource's icon and compares it with what the player has.
 * `updateNums` does the comparison, both for a new amount and when the player's holdings change,
 * and sets the colour and the plus button from it. `setAddResBtnVisible` can switch that off,
 * which leaves a plain number.
 */
#include "game/items/views/QVResourceNumBtn.h"

#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/ItemOffers.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <utility>

QVResourceNumBtn::QVResourceNumBtn(ResourceNumOptions options)
    : options_(std::move(options)), color_(options_.color.value_or(QVColor::ricewhite)) {
    auto& icon = make<Sprite>(options_.id + "_" + options_.subfix + ".png");
    icon.setScale(1.2f);
    icon.setPosition({-10, 0});
    amount_ = &add(createLabel({.color = color_}));
    amount_->setPosition({icon.box().right() + 3, 0});
    amount_->setName("num");
    plus_ = &add(createButton(
        {.images = {"button_add_normal.png", "button_add_pressed.png", "button_add_disabled.png"}}));
    plus_->align(anchor::left, {75 + options_.width, 0});
    plus_->setName("btnAddRes");
    plus_->onClicked([this] { openItems(); });

    updateNums();
    // Only a change of this resource counts. The call passes no number, so the needed amount stays
    // and is compared with the new holdings.
    gUser->getUserInfo()["score"].bindUpdate(scope(), [this](const std::string& code, const Data&) {
        if (code == options_.id) updateNums();
    });
}

void QVResourceNumBtn::updateNums(std::optional<double> num) {
    options_.num = num.value_or(options_.num);
    amount_->setText(_N(options_.num));
    if (options_.add) {
        // The amount before it may have become wider or narrower, so the addition is made anew at
        // its right edge. The old one is found by the name "add" that is set below.
        if (Node* old = child("add")) old->remove();
        auto& more = add(createLabel({.text = Finished{"(+" + _N(*options_.add).text + ")"},
                                      .color = options_.color.value_or(QVColor::green)}));
        more.setPosition({amount_->box().right(), 0});
        more.setName("add");
    }
    // With the plus button switched off the number still changes, but its colour and the button
    // stay as `setAddResBtnVisible` left them.
    if (!plusAllowed_) return;
    const bool isEnough = gUser->checkItem(options_.id, options_.num);
    amount_->setColor(isEnough ? color_ : QVColor::red);
    plus_->setVisible(!isEnough);
}

void QVResourceNumBtn::setAddResBtnVisible(bool allowed) {
    plusAllowed_ = allowed;
    // Takes back a red number and hides the button first; if the button is allowed, `updateNums`
    // then decides on both again.
    amount_->setColor(color_);
    plus_->setVisible(false);
    if (allowed) updateNums();
}

void QVResourceNumBtn::openItems() const {
    // The callback runs before the list is asked for, and also for a resource without packs, for
    // which no list opens.
    if (const auto callback = options_.callback) callback();
    if (const ResourcePacks* packs = packsOfResource(options_.id))
        _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderResource,
                                     .item_type = packs->pack,
                                     .need_num = options_.num});
}
