/*
 * Makes the services of one login in a fixed order, then lets the registered starts bind
 * themselves to the session's scope. Destroying the session undoes both.
 */
#include "game/Session.h"

#include "core/Edition.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"
#include "game/buffs/BuffMgr.h"
#include "game/login/LogMgr.h"
#include "game/login/Login.h"
#include "game/redtips/RedTips.h"
#include "net/ProtocolNames.h"
#include "net/ProxyManager.h"
#include "net/gate/SocketProxy.h"
#include "net/http/GameNetwork.h"
#include "net/side/SocketBase.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/effects/GuidePointer.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/scenes/NextScene.h"
#include "ui/screens/Controls.h"
#include "ui/screens/HeldNotifications.h"
#include "ui/tips/QVIconTips.h"
#include "ui/tips/QVToolTip.h"

Session::Session() {
    services_.make<Questions>();
    services_.make<Timer>();
    services_.make<BuffMgr>();
    services_.make<Controls>();
    services_.make<PromptMarks>();
    services_.make<GuideArrowInfo>();
    services_.make<CurrentToolTip>();
    services_.make<SharedFrames>();
    services_.make<Tips>();
    services_.make<HeldNotifications>();
    services_.make<NextScene>();
    services_.make<User>();
    services_.make<RedTips>();
    services_.make<ProtocolNames>();
    services_.make<GameNetwork>();
    services_.make<SocketProxy>();
    services_.make<SocketClient>();
    services_.make<ProxyManager>();
    services_.make<Login>();
    // Runs once the services above exist, since a start may use them at once, as the activities do
    // with gQuestions. scope_ is declared after services_, so it ends while they still stand.
    for (const auto& [name, start] : Registry<SessionStartKind>::all()) start.begin(scope_);
    // Made after the starts, and only where the edition wants logs, so no start can count on it.
    if (gEdition->sendsLogs) services_.make<LogMgr>();
}
