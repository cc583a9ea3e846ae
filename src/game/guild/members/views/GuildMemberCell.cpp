/*
 * Shows one member as a row and gives its button the action for which the list was opened. The
 * list's `source` picks an entry from a fixed table, which holds the button's text, its action and
 * whether it needs a castle in a kingdom. A tap on the button first calls `touched`, then plays a
 * sound and then goes through `reach`, which runs the action only if the member's coordinates are
 * usable. marchTo builds the target that two of these actions send.
 */
#include "game/guild/members/views/GuildMemberCell.h"

#include "base/Text.h"
#include "core/LorwickConfig.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/HGuildCommand.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <map>

namespace {

struct RowButton {
    const char* text;  ///< of the button
    void (*act)(const GuildMemberDataStruct& member);
    bool isMarch = false;  ///< only to a castle in a kingdom
};

// The constructor looks a source up with at(), which throws if there is no entry, so a new source
// needs one here.
const std::map<G_M_V_Source, RowButton> buttons = {
    {G_M_V_Source::GMV_GuildMain,
     {"clan_function_13", [](const auto& member) { _GSN(SHOW_GUILD_MANAGER_VIEW{member}); }}},
    {G_M_V_Source::GMV_Transport,
     {"Watchtower_52",
      [](const auto& member) { _GSN(SHOW_TRANSPORTVIEW{marchTo(member, March_Type::MARCH_TP_TRANSPORT)}); },
      true}},
    {G_M_V_Source::GMV_Reinforce,
     {"Watchtower_53",
      [](const auto& member) {
          _GSN(SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = member.kingdom,
                                          .meshId = member.meshId(),
                                          .name = member.name,
                                          .head = member.head,
                                          .status = member.status});
      },
      true}},
    {G_M_V_Source::GMV_Stationed,
     {"Watchtower_50",
      [](const auto& member) { _GSN(SHOW_ACTIONVIEW{marchTo(member, March_Type::MARCH_TP_GARRISON)}); },
      true}},
    {G_M_V_Source::GMV_Transfer,
     {"word_transfer",
      [](const auto& member) {
          _GSN(SHOW_GUILD_LEADER_TRANSFER_VIEW{member});
          // The list goes last, since removing it can destroy the row and with it the member that
          // this handler was given.
          _GSN(REMOVE_GUILD_MEMBER_VIEW{});
      }}},
    {G_M_V_Source::GMV_OpenInformation,
     {"clan_function_18", [](const auto& member) {
          _GSN(SHOW_SENDMAILVIEW{
              .uid = member.uid, .name = member.name, .source = G_M_V_Source::GMV_OpenInformation});
      }}}};

void reach(const GuildMemberDataStruct& member, const RowButton& what) {
    // This holds for each action, mail included. A member at 0, 0 passes; one at -1, 5 gets a
    // message, and his uid is reported to the server.
    if (member.x >= 0 && member.y >= 0) return what.act(member);
    showMsg("err_code_6");
    gNetwork->sendErrorMsgToServer(text::of("此成员坐标数据有误", member.uid),
                                   static_cast<int>(BUG_LEVEL::eGuild), false);
}

}  // namespace

MarchTarget marchTo(const GuildMemberDataStruct& member, March_Type type) {
    return {{member.kingdom, member.meshId()}, type, member.name, member.head, member.status};
}

GuildMemberCell::GuildMemberCell(const GuildMemberDataStruct& member, const SHOW_GUILD_MEMBER_VIEW& list,
                                 std::function<void()> touched)
    : page_(add(Layout::load("guildMemberCell.layout"))) {
    setName("member_" + member.uid);
    setSize(page_.size());
    page_.part("head").add(newHeroImg({}, member.head)).align(anchor::centre, {});
    page_.part<Label>("name").setText(Finished{member.name});
    page_.part<Label>("nickname").setText(Finished{member.nickname});
    page_.part<Label>("power").setText(_N(member.power));
    page_.part<Label>("kills").setText(_N(member.killNum));
    // An empty guildId stands for the player's own guild, and only there is the presence shown.
    if (list.guildId.empty()) showPresence(member);

    constexpr float tapTolerance = 10;  // a longer way scrolls the list
    onTap(touched, tapTolerance);
    auto& button = page_.part<QVButton>("btnAct");
    const RowButton& what = buttons.at(list.source);
    // The player's own row has no button. At kingdom 0, a list for transport hides it too, while
    // one for mail still shows it.
    button.setVisible(!_GPHC<HGuildCommand>()->isOwn({.userId = member.uid}) &&
                      (!what.isMarch || member.kingdom > 0));
    button.setText(what.text);
    // The member is copied, because the constructor's argument may be gone by the time of the tap;
    // `what` refers to the constant table and stays.
    button.onClicked([member, &what, touched] {
        touched();
        _GSN(PLAY_DEFAULT_MUSIC{});
        reach(member, what);
    });
}

void GuildMemberCell::showPresence(const GuildMemberDataStruct& member) const {
    auto& presence = page_.part<Label>("presence");
    const bool isOnline = member.isOnline == 1;
    // At server time 5000 with a last login at 4400, the span to be put into words is 600.
    presence.setText(isOnline ? Words("word_onLine")
                              : Finished{changeTimeFormat(getServerTime() - member.lastLoginTime)});
    presence.setColor(isOnline ? QVColor::green : QVColor::gray);
}
