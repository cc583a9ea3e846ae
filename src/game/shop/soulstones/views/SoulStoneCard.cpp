/*
 * Shows one slot of the soul-stone store as a card and handles its three buttons. slot_ is the
 * card's own copy of the offer: a purchase writes the new count and price into it, and showOffer
 * draws them. The progress bar follows the bag instead, so it also moves when stones come from
 * elsewhere.
 */
#include "game/shop/soulstones/views/SoulStoneCard.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroTable.h"
#include "game/hero/HeroViewMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/Purchase.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/soulstones/SoulStoneMgr.h"
#include "game/shop/soulstones/SoulStoneTables.h"
#include "game/shop/soulstones/views/SoulStoneProgress.h"
#include "ui/effects/AnimationManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/PriceButton.h"
#include "ui/widgets/QVProgressBar.h"

SoulStoneCard::SoulStoneCard(const SoulStoneSlot& slot)
    : slot_(slot),
      hero_(hero::getHeroIDBySoulId(stoneStoreItems[slot.good].item)),
      card_(add(Layout::load("soulStoneCard.layout"))) {
    setSize(card_.size());
    setName("card_" + hero_);
    showHero();
    card_.part("arrowLight").add(gAnimation->getPlayingAnimation("soul_stone_store"));
    card_.part<QVButton>("btnHero").onClicked([this] { gHeroMgr->createHeroNoOwnView(hero_); });
    card_.part<QVButton>("btnArrow").onClicked([this] { goToHero(); });
    card_.part<PriceButton>("btnBuy").onClicked([this] { buy(); });
    showOffer();
    showProgress();
    UserItemMgr::follow(scope(), heroes[hero_].soulstone, [this] { showProgress(); });
}

void SoulStoneCard::showHero() {
    card_.part<Sprite>("bust").setPicture(text::of("hero_bust_", hero_, ".png"));
    card_.part<Label>("name").setText(Words::key("hero_name_" + hero_));
    const int quality = gHeroMgr->store.getQualityByHeroId(hero_);
    card_.part<Label>("quality").setText(_T(text::of("hero_quality_", quality)));
    card_.part<Label>("quality").setColor(hero::getColorByQuality(quality));
    // The number of the coming purchase: with 5 at most and 3 left, two are done and this is the
    // third.
    const int purchase = f_stonestore_general::getMaxTimes() - slot_.left + 1;
    card_.part<Label>("count").setText(Finished{text::of("x", f_stonestore_general::getBuyNum(purchase))});
}

void SoulStoneCard::showOffer() {
    auto& button = card_.part<PriceButton>("btnBuy");
    button.setPrice({{"D", slot_.price}});
    button.setIsEnabled(slot_.left > 0);
    card_.part<Label>("left").setText(Finished{text::of(_TC("STONESTORE_tips2"), " ", slot_.left)});
}

void SoulStoneCard::showProgress() {
    const SoulStoneProgress stones(hero_);
    auto& bar = card_.part<QVProgressBar>("progress");
    // A need of 0 would mean a division by zero, so the bar is full then. 15 of 20 stones fill it
    // to 0.75 and show plus; ready appears from 20 on.
    bar.updateSale(stones.need > 0 ? float(stones.held / stones.need) : 1);
    bar.text().setText(Finished{text::of(stones.held, "/", stones.need)});
    card_.part("plus").setVisible(!stones.isEnough());
    card_.part("ready").setVisible(stones.isEnough());
}

void SoulStoneCard::buy() {
    // Tied to the card's scope because it writes to the card, which may be gone when the answer
    // comes.
    const Scoped<const SoulStonePurchase&> bought(scope(), [this](const SoulStonePurchase& purchase) {
        slot_.left = purchase.can_buy_num;
        slot_.price = purchase.next_diamond;
        showOffer();
    });
    // The request is sent from the callback, not here; the price handed over is the one slot_ has
    // at this moment.
    purchase(scope(),
             {.price = {{"D", slot_.price}}, .promptKey = "soul_stone_store_buy_no_promt", .asksFirst = true},
             [this, bought] { gSoulStoneMgr->buySoulStone(slot_.slot, bought); });
}

void SoulStoneCard::goToHero() const {
    const SoulStoneProgress stones(hero_);
    // With all stars there is nothing left to raise, so the store stays open and only a message
    // appears. Otherwise the store closes and the player gets to the star view of a hero he owns,
    // or to the hero browser.
    if (stones.hasAllStars) return showMsg("hero_tips11");
    gSoulStoneMgr->removeView<Store>();
    if (stones.own)
        gHeroMgr->openView(HeroStarLvUp{.id = hero_});
    else
        gHeroMgr->createHeroBroseView();
}
