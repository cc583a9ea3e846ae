/*
 * Shows the guild flags in a strip, with a preview and a button whose text and price fit the
 * chosen flag. A tap goes through choose(), which marks the cell and ends in refresh(); changes of
 * the guild and the list of bought flags lead to refresh() too. The button only passes the wish on
 * through change_, and the view catches up when the guild's record changes.
 */
#include "game/guild/views/GuildFlagChooser.h"

#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float flagWidth = 134;

std::string currentFlag() {
    const auto& own = _GPHC<HGuildCommand>()->selfGuild().data;
    return own ? own->guildFlag : "";
}

}  // namespace

GuildFlagChooser::GuildFlagChooser(std::function<void(const std::string&)> change)
    : change_(std::move(change)),
      page_(&add(Layout::load("guildFlagChooser.layout"))),
      strip_(&page_->part<ListView>("flags")) {
    setSize(page_->size());
    // The cells have to be there before choose() below, which marks the chosen one by going
    // through the rows.
    addFlags();
    strip_->moved.connect(scope(), [this] { showArrows(); });
    page_->part<QVButton>("btnLeft").onClicked([this] { scroll(-flagWidth); });
    page_->part<QVButton>("btnRight").onClicked([this] { scroll(flagWidth); });
    page_->part<QVButton>("btnModify").onClicked([this] { modify(); });

    choose(currentFlag());
    showArrows();
    _GPHC<HGuildCommand>()->changed.connect(scope(), [this] { refresh(); });
    gGuildMgr->membership.showGroupImg([this, alive = Weak<Node>(*this)](const Reply<Guild_Images>& reply) {
        // The answer may come after the chooser is gone, so alive is tested before any member is
        // touched. After a refusal the offer stays as it was.
        if (!alive || !reply) return;
        bought_.insert(reply.answer.begin(), reply.answer.end());
        refresh();
    });
}

void GuildFlagChooser::addFlags() {
    for (const guildRules::Flag& flag : guildRules::getUnionFlagList()) {
        auto cell = Layout::load("GuildFlagManageLayout.layout");
        // The name carries the flag's id, by which choose() finds the cell again.
        cell->setName(flag.id);
        cell->part<Sprite>("flag").setPicture(guildFlagPicture(flag.id));
        cell->onTap([this, id = flag.id] {
            choose(id);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        strip_->addRow(std::move(cell));
    }
}

void GuildFlagChooser::choose(const std::string& flag) {
    chosen_ = flag;
    // Rows of the strip count from 1.
    for (int i = 1; i <= strip_->rowCount(); ++i) {
        auto& cell = static_cast<Layout&>(strip_->row(i));
        cell.part("bgBorder").setVisible(cell.name() == flag);
    }
    page_->part("preview").setVisible(!flag.empty());
    page_->part<Sprite>("preview").setPicture(guildFlagPicture(flag));
    refresh();
}

void GuildFlagChooser::refresh() {
    // The flag that the guild has now counts as bought, even before the server's list arrives or
    // when it has changed since.
    bought_.insert(currentFlag());
    const FlagOffer offer = flagOffer(chosen_, currentFlag(), bought_);
    auto& button = page_->part<QVButton>("btnModify");
    button.setText(offer.text);
    button.setIsEnabled(offer.isEnabled);
    page_->part("cost").setVisible(offer.price > 0);
    page_->part<Label>("price").setText(Finished{text::of(offer.price)});
}

void GuildFlagChooser::modify() {
    // The offer is worked out afresh, as the guild may have changed since the last refresh().
    // Having exactly the price is enough.
    if (gUser->getItem("D") < flagOffer(chosen_, currentFlag(), bought_).price) return showMsg("msg_code_2");
    change_(chosen_);
}

/// The arrows push the strip their way.
void GuildFlagChooser::scroll(float way) {
    constexpr float seconds = 0.2f;
    // Offsets run from 0 down to this negative limit. A view of 600 over content of 1340 gives
    // -740, so a push of -134 from -700 stops there. Content narrower than the view gives 0, and
    // the strip stays put.
    const float last = std::min(0.0f, strip_->view().width - strip_->content().size().width);
    strip_->scrollTo({std::clamp(strip_->offset().x + way, last, 0.0f), 0}, seconds);
}

void GuildFlagChooser::showArrows() const {
    // The left arrow moves the content left, towards its right end, so it is the right end that
    // disables it.
    page_->part<QVButton>("btnLeft").setIsEnabled(!strip_->isAtRight());
    page_->part<QVButton>("btnRight").setIsEnabled(!strip_->isAtLeft());
}
