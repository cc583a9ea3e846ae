#include "game/guild/gifts/views/GuildGiftViewCell.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>
#include <utility>

GuildGiftViewCell::GuildGiftViewCell(const GuildGiftDataStruct& gift)
    : gift_(gift), page_(add(Layout::load("guildGiftCell.layout"))) {
    setName("gift_" + gift.giftId);
    setSize(page_.size());
    page_.part<Sprite>("box").setPicture(gift.item + (gift.isOpened() ? "_open.png" : "_close.png"));
    auto& name = page_.part<Label>("name");
    name.setText(Words::key("item_name_" + gift.item));
    name.setColor(QVColor::getColorByQuality(items[gift.item].quality));
    page_.part<QVButton>("btnErase").onClicked([this] {
        _GPHP<HGuildProxy>()->deleteOneGuildGift(gift_);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    page_.part<QVButton>("btnOpen").onClicked([this] {
        _GPHP<HGuildProxy>()->openOneGuildGift(gift_);
        _GSN(PLAY_LVUP_MUSIC{});
    });
    if (gift.isOpened()) {
        Amounts<double> rewards;
        for (const auto& [code, count] : gift.reward.entries()) rewards.emplace_back(code, count.number());
        Node& place = page_.part("reward");
        place
            .add(createRewardIcons(rewards, {.iconSize = 64, .maxWidth = place.size().width, .inList = true}))
            .align(anchor::centre, place.size().at(anchor::centre));
    }
    countdown_ = every(1, [this] { showState(); });
    showState();
}

void GuildGiftViewCell::showState() {
    const double now = getServerTime();
    const bool isClaimable = gift_.isClaimable(now);
    page_.part("btnOpen").setVisible(isClaimable);
    page_.part("btnErase").setVisible(!isClaimable);
    page_.part("clock").setVisible(isClaimable);
    auto& time = page_.part<Label>("time");
    time.setVisible(!gift_.isOpened());
    time.setText(isClaimable ? Words(Finished{getTimeString(gift_.time - now)}) : Words("word_Expired"));
    if (!isClaimable) cancel(std::exchange(countdown_, 0));
}
