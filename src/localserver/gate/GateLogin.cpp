/*
 * Logs a client in at the gate by its token, then pushes the player's current state: mail,
 * marches, tasks, chat, warnings, troops and more. It runs without a login because it is what sets
 * the caller's account. The result is pushed before all else, and the functions after it work on
 * the account found here.
 */
#include "localserver/Actions.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/chat/News.h"
#include "localserver/cityfunctions/Embassy.h"
#include "localserver/cityfunctions/Prison.h"
#include "localserver/cityfunctions/Watchtower.h"
#include "localserver/guild/GuildWorks.h"
#include "localserver/mail/MailBox.h"
#include "localserver/task/Tasks.h"
#include "localserver/world/ActionPower.h"
#include "localserver/world/Cells.h"
#include "localserver/world/Marches.h"
#include "localserver/world/Troops.h"

namespace localserver {

namespace {

/// What the server says only by a push is told here, too: the gate may have been away when it was said.
const Command login(
    "Req_Login",
    [](Caller& caller, const Data& body) {
        const auto found = caller.world.accounts.find(body["token"].text());
        caller.account = found == caller.world.accounts.end() ? nullptr : &found->second;
        caller.push(caller.account ? "Ack_Login_Successed" : "Ack_Login_Failued", Data::map());
        // An unknown token ends here with the failure notice; without an account there is no
        // player whose state could be told.
        if (!caller.account) return;
        tellUnread(caller);
        tellMarches(caller);
        tellEnds(caller);
        Tasks(caller).tellBranches();
        for (const int channel : {worldChannel, guildChannel}) tellHistory(caller, channel);
        skipNews(caller);
        tellEmbassy(caller);
        tellWarnings(caller);
        tellOwnPlace(caller);
        tellTroops(caller);
        tellActionPower(caller);
        tellPrisoners(caller);
    },
    Login::NotNeeded);

}  // namespace

}  // namespace localserver
