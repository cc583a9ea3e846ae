/*
 * Gathers log entries in two queues and sends them by different roads: user actions go by UDP on a
 * timer, download entries by TCP once there is a connection and a player record. Reports on used
 * files go out by HTTP. Sending starts with LoginComplete, since the servers' addresses come from
 * the record "actorInfo". Download entries that come earlier wait in their queue, while actions
 * are dropped. Both queues share messageOf for the message and hold for the limit.
 */
#include "game/login/LogMgr.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/DeveloperFiles.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/Phone.h"
#include "engine/network/ByteBuffer.h"
#include "engine/network/TcpSocket.h"
#include "engine/network/UdpSocket.h"
#include "game/login/Login.h"
#include "game/lord/LordMessages.h"
#include "game/task/TaskMessages.h"
#include "net/http/GameNetwork.h"

#include <algorithm>

namespace {

constexpr std::size_t mostHeld = 1000;  ///< entries, while no server takes them
constexpr std::size_t batch = 50;
constexpr const char* quietLoadsKey = "QUIET_LOAD_STATUS";

struct MbQuietLoad {
    static constexpr auto action = "UserAction.mbQuietLoad";
    int load;
    std::string network;
    Data fields() const { return Data::map({{"load", load}, {"network", network}}); }
    struct Answer {};
};

Data actor() { return gUser->getModuleData("actorInfo"); }
double now() { return engine().clock().now(); }
std::string lordUid() { return ask(LordUid{}).value_or(""); }

/// The entries, and whose they are.
std::string messageOf(const std::deque<Data>& entries, std::size_t count, Data more = Data::map()) {
    // Keys count from 1, so the first entry goes out under 1 and the fiftieth under 50, in one map
    // with the fields of `more`.
    for (std::size_t i = 0; i < count; ++i) more.set(static_cast<std::int64_t>(i + 1), entries[i]);
    more.set("stp", 2);
    more.set("a", actor()["app_id"]);
    const Data registered = actor()["reg_time"];
    more.set("t", registered.number() ? registered : Data(now()));
    ByteBuffer frame;
    frame.writeText<std::uint32_t>(writeJson(more));
    return frame.bytes();
}

void hold(std::deque<Data>& entries, Data entry) {
    entries.push_back(std::move(entry));
    // The oldest entry makes room: the 1001st pushes out the first.
    if (entries.size() > mostHeld) entries.pop_front();
}

}  // namespace

LogMgr::LogMgr() : http_(engine().machine().network) {}
LogMgr::~LogMgr() = default;

void LogMgr::init() {
    engine().resources().logFileInfo(true);
    gEvent->addTaskListener<LoginComplete>(scope_, [this](const auto&) {
        startLog();
        connectDlLogSocket();
    });
}

void LogMgr::startLog() {
    if (!gEdition->allowsPlainHttp) return log::info("the edition allows no connection to log servers");
    const Data host = actor()["client_log_server_udp_url"], port = actor()["client_log_server_udp_port"];
    // The timer for actions starts only when udp_ has been made, so sendActions may use the socket
    // without a check.
    if (host && port) {
        if (!udp_)
            udp_ = std::make_unique<UdpSocket>(engine().machine().network, host.text(),
                                               static_cast<int>(port.whole()));
        gTimer->start("LOG_ACTION_TO_SERVER", {.interval = 5}, scope_,
                      [this](const auto&) { sendActions(); });
    }
    constexpr double reports = 9;
    gTimer->start("LOG_TEXTURE_TO_SERVER", {.count = reports, .interval = 600}, scope_,
                  [this](const Timer::Tick& tick) {
                      // A `counts` of 8 gives 10 minutes and a `counts` of 0 gives 90, in step
                      // with the interval of 600 seconds.
                      const int minutes = static_cast<int>(reports - tick.counts) * 10;
                      if (engine().machine().phone.system() != "windows")
                          return logUsedTextureDetails(minutes);
                      saveTableDataToJsonFile("usedInfo.py", usedFiles());
                      log::info("已生成", minutes, "分钟资源配置!");
                      logUsedTextureDetails(minutes, "android");
                  });
}

// Drops the entry while there is no player record. The uid and the time are set last and replace
// those that the caller may have given.
void LogMgr::addAction(Data entry) {
    if (!actor()) return;
    entry.set("u", lordUid());
    entry.set("t", now());
    hold(actions_, std::move(entry));
}

void LogMgr::logUserAction(const std::string& suffix) {
    addAction(Data::map({{"tp", "t"}, {"taskId", ask(NowMQTaskId{}).value_or("") + suffix}}));
}

void LogMgr::SendRequestAction(const Data& status, const std::string& action, const Data& params) {
    const Data index = params["index"];
    addAction(
        Data::map({{"tp", "r"}, {"c", index ? text::of(action, "&index=", index) : action}, {"st", status}}));
}

/// One alone waits for company.
void LogMgr::sendActions() {
    if (actions_.size() < 2) return;
    udp_->send(messageOf(actions_, actions_.size()));
    actions_.clear();
}

// Defaults go in first, so fields of the entry with the same name win, its own `t` included.
// Anything but a container is ignored. `sendNow` only lifts the one-second limit: without a player
// record or a connection the entry still waits.
void LogMgr::addDlLog(const Data& entry, bool sendNow) {
    if (!entry.isContainer()) return;
    Data kept = Data::map({{"st", 0}, {"tp", "d"}, {"user", "a0"}, {"t", now()}});
    entry.each([&](std::string_view name, const Data& value) { kept.set(name, value); });
    hold(downloads_, std::move(kept));
    if (sendNow) lastSent_ = 0;
    if (actor()) sendDlLog();
}

void LogMgr::sendDlLog(std::size_t count) {
    // The default count of -1 becomes the largest size_t, and this cuts it to the length of the
    // queue.
    count = std::min(count, downloads_.size());
    if (!socket_ || !socket_->isConnected() || count == 0 || now() - lastSent_ < 1) return;
    for (std::size_t i = 0; i < count; ++i) {
        // Entries may have been held since before the login, so the uid and the test group are
        // filled in only here; the group replaces the "a0" from addDlLog.
        downloads_[i].set("u", lordUid());
        downloads_[i].set("user", gLogin->getABTest());
    }
    const bool isSent = socket_->send(messageOf(downloads_, count, Data::map({{"chanel", getChanel()}})));
    // A failed send leaves the entries and `lastSent_` as they were, so the next call may try them
    // again at once.
    if (!isSent) return;
    downloads_.erase(downloads_.begin(), downloads_.begin() + static_cast<std::ptrdiff_t>(count));
    lastSent_ = now();
}

void LogMgr::connectDlLogSocket() {
    const Data host = actor()["client_log_server_url"], port = actor()["client_log_server_port"];
    if (!host || !port || !gEdition->allowsPlainHttp) return;
    socket_ =
        std::make_unique<TcpSocket>(engine().machine().network, host.text(), static_cast<int>(port.whole()));
    // The handler is in place before connect() is called, so even a connection that comes up at
    // once empties the queue.
    socket_->connected.connect(scope_, [this] {
        while (!downloads_.empty() && socket_->isConnected()) {
            // Without this the one-second limit would hold back the batches after the first. If
            // each send succeeds, 120 held entries go out as 50, 50 and 20.
            lastSent_ = 0;
            sendDlLog(batch);
        }
    });
    socket_->connect();
}

void LogMgr::closeSocket() { socket_.reset(); }

// Works in two ways: with a `queue_index` the package is marked as not yet told, without one the
// marks stored on the device are read back. Either way, open marks then go to the server if there
// is a player record, and the whole state is stored again. The first network kind that comes in is
// kept.
void LogMgr::addQuiteDlLog(const Data& info) {
    if (network_.empty()) network_ = info["net_status"].text();
    if (const Data index = info["queue_index"]) {
        quietLoads_[static_cast<int>(index.whole())] = false;
        log::info("TAG: quite dlownload, queue ", index, " completed.");
    } else {
        gLocal->getData(quietLoadsKey)["load"].each([this](std::string_view index, const Data& isTold) {
            quietLoads_[static_cast<int>(text::toWhole(index).value_or(0))] = isTold.whole() == 1;
        });
    }
    if (actor() && network_.empty()) network_ = engine().machine().phone.networkKind();
    Data kept = Data::map();
    for (auto& [index, isTold] : quietLoads_) {
        // The mark is set before the answer comes, so another call does not send the same package
        // again. Without a player record it stays false and is stored as 0 for a later call.
        if (actor() && !std::exchange(isTold, true))
            gNetwork->request(scope_, MbQuietLoad{index, network_},
                              [index = index](const Reply<MbQuietLoad>&) {
                                  log::info("TAG: quite dlownload, queue ", index, " uploaded.");
                              },
                              {.mask = false});
        kept.set(std::to_string(index), isTold ? 1 : 0);
    }
    gLocal->writeData(quietLoadsKey, Data::map({{"load", kept}, {"network", network_}}));
}

void LogMgr::logUsedTextureDetails(int minutes, const std::string& channel) {
    if (!actor()) return log::info("require actorInfo!");
    const Data report = Data::map({{"uid", lordUid()},
                                   {"online_time", minutes},
                                   {"a", actor()["app_id"]},
                                   {"chanel", channel.empty() ? getChanel() : channel},
                                   {"source", usedFiles()},
                                   {"reg_time", actor()["reg_time"]}});
    sendLogMsgToServer(
        text::of("http://", actor()["client_log_server2_url"], ":", actor()["client_log_server2_port"], "/"),
        {}, Data::map({{"method", "mobileLog.save"}, {"data", writeJson(report)}}));
}

void LogMgr::sendLogMsgToServer(const std::string& url, std::function<void(const std::string&)> answered,
                                const Data& fields) {
    // An https address passes in any edition; plain http needs the edition's permission.
    if (!url.starts_with("https://") && !gEdition->allowsPlainHttp) return;
    std::string form;
    fields.each([&](std::string_view name, const Data& value) {
        // The fields become a form such as method=mobileLog.save&data=... in which only the values
        // are percent-encoded, so names must not need it.
        text::append(form, text::of(form.empty() ? "" : "&", name, "=", text::percentEncoded(value.text())));
    });
    http_.send(scope_, {.address = url, .body = form},
               [answered = std::move(answered)](const HttpAnswer& answer) {
                   // The callback hears nothing of an answer with a status other than 200.
                   if (answer.status == 200 && answered) answered(answer.body);
               });
}

const std::string& LogMgr::getChanel() {
    if (channel_.empty()) channel_ = engine().machine().phone.system();
    if (channel_ == "windows") channel_ = "android";
    return channel_;
}

void LogMgr::printLog(const std::string& kind) const {
    log::info("LogMgr -printLog");
    if (kind == "qdl_log") return log::info(writeJson(gLocal->getData(quietLoadsKey)));
    for (const Data& entry : downloads_) log::info(writeJson(entry));
}

void LogMgr::saveLogLocal(const Data& record, const std::string& tag) const {
    log::raw(log::Target::File, text::of(tag, ":", writeJson(record)));
}
