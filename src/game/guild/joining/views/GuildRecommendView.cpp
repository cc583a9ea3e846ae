/*
 * Builds a bubble with one recommended guild and lets it slide in and out. newGuildRecommendView()
 * is the way in and takes the guild from HGuildCommand. The constructor reads what it shows out of
 * the Data at once, so the bubble does not follow later changes. From then on
 * ShowGuildRecommendView orders steer it, which showOpen() turns into a move and a fade.
 */
#include "game/guild/joining/views/GuildRecommendView.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildRecommendMessages.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Long names lose their end, never half a letter.
std::string shortened(const std::string& name) {
    // A name of 14 Latin letters keeps 13 of them. Of 14 Cyrillic letters, at two bytes each, 6
    // stay: they fill 12 bytes, and a seventh would make 14. The dots come on top of the limit.
    constexpr std::size_t most = 13;  // letters of a whole name, bytes of a cut one
    if (text::length(name) <= most) return name;
    std::string kept;
    for (const std::string& letter : text::characters(name)) {
        if (kept.size() + letter.size() > most) break;
        kept += letter;
    }
    return kept + "...";
}

/// The bubble over the main screen that recommends a guild to a player who has none.
class GuildRecommendView : public Node {
public:
    explicit GuildRecommendView(const Data& guild) {
        const Layout& page = add(Layout::load("guildRecommend.layout"));
        setSize(page.size());
        setCascade(true, false);
        const std::string tag = guild["g_s_name"].text();
        page.part<Sprite>("flag").setPicture(guildFlagPicture(guild["g_img"].text()));
        page.part<Label>("name").setText(Finished{tag.empty() ? guild["g_name"].text() : tag});
        page.part<Label>("leader").setText(
            Finished{text::of(_TC("word_president"), " ", shortened(guild["cu_name"].text()))});
        page.part<Label>("members").setText(
            _T("clan_function_4", text::of(guild["member"].whole(), "/", guild["maxmember"].whole())));
        page.part("power").add(createAtlasNum({.num = guild["g_sword"].number()})).align(anchor::left, {});
        page.part<QVButton>("btnClose").onClicked([this] { remove(); });
        // Captures nothing, so the second message can still be sent if the first one has taken the
        // bubble away.
        page.part<QVButton>("btnJoin").onClicked([] {
            _GSN(REMOVE_JOIN_GUILD_REMIND{});
            _GSN(SHOW_GUILD_LIST_VIEW{});
        });
        gQuestions->obey<ShowGuildRecommendView>(
            scope(), [this](const ShowGuildRecommendView& order) { showOpen(order.shown); });
    }

private:
    void showOpen(bool shown) {
        constexpr int slide = 1;
        constexpr float seconds = 0.3f, way = 175;
        // An order that comes during the 0.3 seconds of a slide is dropped, not queued. The move
        // is relative, 175 to the left to show and 175 back to hide, so one of each brings the
        // bubble back to where it began.
        if (isSliding_) return;
        isSliding_ = true;
        run(act::sequence({act::together({shown ? act::fadeIn(seconds) : act::fadeOut(seconds),
                                          act::moveBy(seconds, {shown ? -way : way, 0})}),
                           act::call([this] { isSliding_ = false; })}),
            slide);
    }

    bool isSliding_ = false;
};

}  // namespace

std::unique_ptr<Node> newGuildRecommendView() {
    const HGuildCommand& guild = *_GPHC<HGuildCommand>();
    const Data recommended = guild.getRecommendGroupInfo();
    if (guild.hasGuild() || !recommended) return nullptr;
    return std::make_unique<GuildRecommendView>(recommended);
}
