/*
 * Builds what lives as long as one session: its services, then the registered session starts, then
 * the log service where the edition wants it. `gEdition` must be set before a session is created.
 */
#include "game/core/Session.h"

#include "game/core/BuffMgr.h"
#include "game/core/Controls.h"
#include "game/core/Edition.h"
#include "game/core/HeldNotifications.h"
#include "game/core/LogMgr.h"
#include "game/core/Login.h"
#include "game/core/NextScene.h"
#include "game/core/Questions.h"
#include "game/core/RedTips.h"
#include "game/core/SessionStart.h"
#include "game/core/Timer.h"
#include "game/core/User.h"
#include "game/net/GameNetwork.h"
#include "game/net/ProtocolNames.h"
#include "game/net/ProxyManager.h"
#include "game/net/SocketBase.h"
#include "game/net/SocketProxy.h"
#include "game/ui/GuidePointer.h"
#include "game/ui/PromptMarks.h"
#include "game/ui/QVFixedFrame.h"
#include "game/ui/QVIconTips.h"
#include "game/ui/QVToolTip.h"

Session::Session() {
    // While there is no such service, the free `ask` returns nothing and `tell` returns false.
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
    // The starts run after the services above exist and can use them, but `LogMgr` isn't there
    // yet.
    for (const auto& [name, start] : Registry<SessionStartKind>::all()) start.begin(scope_);
    if (gEdition->sendsLogs) services_.make<LogMgr>();
}
