#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/Services.h"
#include "engine/network/Http.h"

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>

class TcpSocket;
class UdpSocket;

/// Tells the log servers how the game is used: what players do, what they download, which pictures the game
/// shows. There only in editions that want it; nothing of the login goes along.
class LogMgr {
public:
    LogMgr();
    ~LogMgr();
    /// From the login on.
    void init();

    void startLog();
    void logUserAction(const std::string& suffix);
    void SendRequestAction(const Data& status, const std::string& action, const Data& params);

    // --- Downloads
    void addDlLog(const Data& entry, bool sendNow = false);
    /// At most so many, and not more than once a second.
    void sendDlLog(std::size_t count = -1);
    void connectDlLogSocket();
    void closeSocket();
    /// `queue_index` of a package that has arrived beside the game, `net_status` as it came in.
    void addQuiteDlLog(const Data& info);

    void logUsedTextureDetails(int minutes, const std::string& channel = {});
    /// The callback gets what the server answers, when it does.
    void sendLogMsgToServer(const std::string& url, std::function<void(const std::string&)> answered,
                            const Data& fields);

    void setChanel(const std::string& channel) { channel_ = channel; }
    const std::string& getChanel();

    // --- For developers
    void printLog(const std::string& kind = "dl_log") const;
    /// Into the day's file.
    void saveLogLocal(const Data& record, const std::string& tag = "add") const;

private:
    void sendActions();
    void addAction(Data entry);

    std::deque<Data> downloads_;  ///< not yet sent
    double lastSent_ = 0;
    std::deque<Data> actions_;
    std::map<int, bool> quietLoads_;  ///< whether the server has heard of each
    std::string network_;
    std::string channel_;
    Http http_;
    std::unique_ptr<TcpSocket> socket_;
    std::unique_ptr<UdpSocket> udp_;
    Scope scope_;
};

inline constexpr Service<LogMgr> gLogMgr;
