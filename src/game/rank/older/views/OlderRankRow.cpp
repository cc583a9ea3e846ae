#include "game/rank/older/views/OlderRankRow.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/rank/older/views/RankServiceView.h"
#include "game/rank/views/RankingList.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The server's number, which a lord's key has too.
std::string serverOf(const Data& row) {
    if (row.has("s_id")) return row["s_id"].text();
    const auto key = text::split(row["uid_w"].text(), '_');
    return key.size() > 1 ? key[1] : "";
}

Finished nameWithServer(const RankKind& kind, const std::string& name, const Data& row) {
    const std::string server = serverOf(row);
    return {kind.tab == RankServiceView::warZone && !server.empty() ? text::of(name, " (S", server, ")")
                                                                    : name};
}

std::string orNone(const std::string& text) { return text.empty() ? _T("word_notHaveing").text : text; }

void fillLord(Layout& page, const RankKind& kind, const Data& row) {
    page.part("portrait").add(newHeroImg(row["img"].text(), row["head"].text())).setScale(0.8f);
    page.part<Label>("name").setText(nameWithServer(kind, row["name"].text(), row));
    page.part<Label>("guild").setText(Finished{_TC("word_guild").text + " " + orNone(row["gname"].text())});
    page.part("btnJoin").setVisible(false);
    page.part<QVButton>("btnSearch").onClicked([key = row["uid_w"].text()] {
        if (!key.empty() && !openPackageDownload()) gLordMgr->openView(CheckLord{key});
    });
}

void join(const std::string& gid, std::optional<int> server) {
    if (gUser->getModuleData("guildInfo")["isMember"].whole() == 1) return showMsg("guild_tips20");
    gGuildMgr->membership.joinGuild(gid, server, [](const auto& reply) {
        if (reply && reply.answer.pass == 1) gGuildMgr->openView(GuildMain{});
    });
}

void fillGuild(Layout& page, const RankKind& kind, const Data& row) {
    constexpr float flagScale = 0.6f, tapTolerance = 10;
    const std::string flag = row["g_img"].text(), gid = row["gid"].text();
    if (!flag.empty()) page.part("portrait").make<Sprite>(guildFlagPicture(flag)).setScale(flagScale);
    page.part<Label>("name").setText(nameWithServer(kind, row["g_name"].text(), row));
    page.part<Label>("guild").setText(Finished{_TC("word_president").text + " " + row["cu_name"].text()});
    page.part("btnSearch").setVisible(false);
    if (gid.empty()) return page.part("btnJoin").setVisible(false);
    std::optional<int> server;
    if (const auto sent = row["s_id"].asWhole()) server = int(*sent);
    page.part<QVButton>("btnJoin").onClicked([=] { join(gid, server); });
    page.part("touchArea")
        .onTap([=] { gGuildMgr->openView(GuildMember{.isReadOnly = true, .gid = gid, .s_id = server}); },
               tapTolerance);
}

}  // namespace

std::unique_ptr<Node> createOlderRankRow(const RankKind& kind, int place, const Data& row) {
    auto page = Layout::load("olderRankRow.layout");
    page->setName(text::of("place", place));
    page->part("place").add(createPlace(place));
    page->part<Label>("value").setText(kind.isLevel ? Finished{"lv." + row[kind.value].text()}
                                                    : _N(row[kind.value].number()));
    kind.isOfGuilds ? fillGuild(*page, kind, row) : fillLord(*page, kind, row);
    return page;
}
