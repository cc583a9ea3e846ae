#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/gifts/views/GuildGiftViewCell.h"
#include "game/guild/views/GuildScreen.h"
#include "game/shop/PaymentTable.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <functional>

namespace {

/// How the boxes come about, with the box of each of the usual diamond packages.
std::vector<std::string> rules() {
    constexpr int packages = 6;
    std::vector<std::string> lines{_T("union_gift_tips1").text};
    for (const auto& [key, row] : getPaymentConfig()) {
        if (lines.size() > packages) break;
        const std::string box = row.reward_sort.empty() ? "" : "item_name_" + row.reward_sort.front();
        lines.push_back("   " + _T("union_gift_tips13", row.diamond, _T(box)).text);
    }
    for (const char* key : {"union_gift_tips2", "union_gift_tips3", "union_gift_tips4"})
        lines.push_back(_T(key).text);
    return lines;
}

}  // namespace

/// The boxes that the guild has given the player, each to be opened before its time is over.
class GuildGiftView : public GuildScreen<SHOW_GUILD_GIFT_VIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("list");
        const auto& gifts = _GPHC<HGuildCommand>()->gifts();
        list.removeRows();
        for (const GuildGiftDataStruct& gift : gifts) list.addRow(std::make_unique<GuildGiftViewCell>(gift));
        const auto claimable = std::ranges::count_if(
            gifts, [now = getServerTime()](const auto& gift) { return gift.isClaimable(now); });
        page_->part<QVButton>("getAllBtn").setIsEnabled(claimable > 0);
        page_->part<QVButton>("eliminateBtn").setIsEnabled(claimable < std::ssize(gifts));
        page_->part("nothing").setVisible(gifts.empty());
    }

private:
    void build() override {
        page_ = &add(Layout::load("guildGift.layout"));
        page_->part<QVButton>("eliminateBtn").setIsEnabled(false);
        page_->part<QVButton>("getAllBtn").setIsEnabled(false);
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        onButton<PLAY_DEFAULT_MUSIC>("storedBtn", [] { _GSN(SHOW_PAYMENT_VIEW{}); });
        onButton<PLAY_DEFAULT_MUSIC>("tipsBtn", [] { _GSN(SHOW_GUILD_GOD_HELP_DESC_VIEW{rules()}); });
        onButton<PLAY_DEFAULT_MUSIC>("eliminateBtn", [] { _GPHP<HGuildProxy>()->deleteAllGuildGift(); });
        onButton<PLAY_LVUP_MUSIC>("getAllBtn", [] { _GPHP<HGuildProxy>()->openAllGuildGift(); });
        gGuildMgr->help.gotGifts.connect(contentScope(),
                                         [](const auto&) { _GPHP<HGuildProxy>()->requestGuildGiftView(); });
        _GPHP<HGuildProxy>()->requestGuildGiftView();
    }

    template <class Sound>
    void onButton(const char* button, std::function<void()> act) {
        page_->part<QVButton>(button).onClicked([act = std::move(act)] {
            act();
            _GSN(Sound{});
        });
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<GuildGiftView, REMOVE_GUILD_GIFT_VIEW, REFRESH_GUILD_GIFT_VIEW>> row{
    ScreenTable::Common, 50};
