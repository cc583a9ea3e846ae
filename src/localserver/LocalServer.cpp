#include "localserver/LocalServer.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "localserver/Clerk.h"
#include "localserver/Codes.h"
#include "localserver/PackedRecord.h"
#include "localserver/Sockets.h"
#include "localserver/TcpSide.h"
#include "localserver/UdpSide.h"
#include "localserver/UpdateFiles.h"
#include "localserver/WebSide.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <algorithm>
#include <cstdint>
#include <future>
#include <mutex>
#include <thread>
#include <utility>

namespace localserver {

namespace {

/// Rest length, type, serial, command, length of the body, body.
std::string gateFrame(int code, const Data& body) {
    constexpr std::size_t headLength = 11;
    const std::string text = writeJson(body);
    std::string frame;
    putNumber(frame, headLength + text.size(), 4);
    putNumber(frame, 1, 1);
    putNumber(frame, 0, 4);
    putNumber(frame, static_cast<std::uint64_t>(code), 2);
    putNumber(frame, text.size(), 4);
    return frame + text;
}

std::string sideFrame(int code, const Data& body) {
    Data message = body.clone();
    message.set("stp", code);
    const std::string text = writeJson(message);
    std::string frame;
    putNumber(frame, text.size(), 4);
    return frame + text;
}

/// As long as it was, but unreadable.
std::string garbled(std::string text) {
    for (std::size_t i = 0; i < text.size(); i += 2) text[i] = '\xff';
    return text;
}

}  // namespace

/// Lives on the server's thread; `call` is the way in.
class LocalServer::Parts {
public:
    Parts(const Clock& clock, const std::string& assets, Pace pace)
        : clock_(clock),
          pace_(pace),
          gateCodes_(assets + "/protocol/gateCodes.json"),
          sideCodes_(assets + "/protocol/sideCodes.json"),
          actionNames(assets + "/protocol/httpCodes.json"),
          clerk(clock),
          files(makeUpdateFiles(assets + "/localserver/update", assets + "/protocol/update.json", assets)),
          web(clock, [this](const WebRequest& request) { return answer(request); }),
          gate(clock, [this](TcpSide::Peer& peer, std::string_view message) { hearGate(peer, message); }),
          side(clock,
               [this](TcpSide::Peer& peer, std::string_view message) {
                   hearSide(message, peer.token, [&](const std::string& frame, const Trouble& trouble) {
                       side.send(peer, frame, trouble);
                   });
               }),
          udp([this](std::string_view message, const UdpSide::Reply& reply) {
              std::string nobody;
              hearSide(message, nobody, [&](const std::string& frame, const Trouble&) { reply(frame); });
          }),
          maps(
              clock, [this](TcpSide::Peer& peer, std::string_view message) { hearMap(peer, message); },
              [this](TcpSide::Peer& peer) { leaveMap(peer); }),
          ports{web.port(), gate.port(), side.port(), udp.port(), maps.port()} {
        clerk.tell = [this](const std::string& token, const std::string& command, const Data& body) {
            tell(token, command, body);
        };
        clerk.world.ports = ports;
        clerk.world.assets = assets;
        clerk.world.tables = Tables(assets + "/config");
        thread_ = std::thread([this] { run(); });
    }

    ~Parts() {
        call([this] { ending_ = true; });
        thread_.join();
        ::close(bell_);
    }

    /// Runs the job on the server's thread and waits for it.
    void call(const std::function<void()>& job) {
        std::packaged_task<void()> task(job);
        auto done = task.get_future();
        {
            const std::lock_guard lock(mutex_);
            jobs_.push_back(std::move(task));
        }
        ::eventfd_write(bell_, 1);
        done.get();
    }

    bool isQuiet() {
        while (work()) moved_ = true;
        return !std::exchange(moved_, false);
    }

    /// To everybody at the gate whom the condition lets through.
    void push(const std::string& command, const Data& body, const Trouble& trouble = {},
              const std::string& token = {}) {
        const std::string frame = gateFrame(gateCodes_.code(command), body);
        for (TcpSide::Peer* peer : gate.peers())
            if (token.empty() || peer->token == token) gate.send(*peer, frame, trouble);
    }

    /// What is for one account doesn't reach the connections on which another one has logged in.
    void pushSide(const std::string& command, const Data& body, const std::string& token = {}) {
        const std::string frame = sideFrame(sideCodes_.code(command), body);
        for (TcpSide::Peer* peer : side.peers())
            if (token.empty() || peer->token.empty() || peer->token == token) side.send(*peer, frame);
    }

private:
    void run() {
        while (!ending_) {
            std::vector<std::packaged_task<void()>> jobs;
            {
                const std::lock_guard lock(mutex_);
                jobs.swap(jobs_);
            }
            for (auto& job : jobs) job();
            if (pace_ == Pace::Own && work())
                moved_ = true;
            else if (!ending_)
                sleep();
        }
    }

    /// True when anything moved.
    bool work() {
        lookAfterPlayers();
        const int moved = web.work() + gate.work() + side.work() + udp.work() + maps.work();
        return moved > 0;
    }

    void lookAfterPlayers() {
        const auto second = static_cast<std::int64_t>(clock_.now());
        if (std::exchange(lookedAfter_, second) == second) return;
        for (TcpSide::Peer* peer : gate.peers())
            clerk.lookAfter(peer->token, [&](const std::string& command, const Data& body) {
                tellPlayer(*peer, command, body);
            });
    }

    /// Over the connections that have such messages.
    void tell(const std::string& token, const std::string& command, const Data& body) {
        const PackedRecord* record = PackedRecord::find(command);
        if (!record)
            return gateCodes_.has(command) ? push(command, body, {}, token) : pushSide(command, body, token);
        const std::string frame = record->pack(sideCodes_.code(command), body);
        for (TcpSide::Peer* peer : maps.peers())
            if (!token.empty() && peer->token == token) maps.send(*peer, frame);
    }

    /// Over this connection to the gate, unless the gate has no such message.
    void tellPlayer(TcpSide::Peer& peer, const std::string& command, const Data& body,
                    const Trouble& trouble = {}) {
        if (!gateCodes_.has(command)) return tell(peer.token, command, body);
        gate.send(peer, gateFrame(gateCodes_.code(command), body), trouble);
    }

    void sleep() {
        std::vector<pollfd> polls{{bell_, POLLIN, 0}};
        int longest = -1;
        if (pace_ == Pace::Own) {
            polls.insert(polls.end(), {{web.socket(), POLLIN, 0}, {udp.socket(), POLLIN, 0}});
            gate.watch(polls);
            side.watch(polls);
            maps.watch(polls);
            const bool hasPlans = web.hasPlans() || gate.hasPlans() || side.hasPlans() || maps.hasPlans();
            longest = hasPlans ? 20 : 1000;
        }
        ::poll(polls.data(), polls.size(), longest);
        eventfd_t rings = 0;
        ::eventfd_read(bell_, &rings);
    }

    WebReply answer(const WebRequest& request) {
        const bool isAction = request.query.has("method");
        const std::string action = request.query["method"].text();
        const std::string name = isAction ? actionNames.name(action) : request.path;
        Data fields = request.query.clone();
        for (const auto& [field, value] : request.form.entries()) fields.set(field, value);
        observer.note(name, fields);
        const Trouble trouble = observer.next(name);

        WebReply reply{.status = trouble.status, .trouble = trouble};
        if (isAction) {
            const Answer answer = trouble.stopsRequest() ? Answer::refusal(trouble.refusal)
                                                         : act(findAction(name) ? name : action, fields);
            Data body = Data::map({{"msg", answer.msg}, {"time", static_cast<std::int64_t>(clock_.now())}});
            if (!trouble.stopsRequest()) body.set("info", answer.info);
            reply.body = writeJson(body);
        } else if (const auto file = files.find(name); file != files.end()) {
            reply.body = file->second;
            reply.pack = false;
        } else {
            reply.status = 404;
        }
        if (trouble.garbled) reply.body = garbled(reply.body);
        return reply;
    }

    Answer act(const std::string& action, const Data& fields) {
        return clerk.act(action, fields,
                         [this](const Account& account, const std::string& command, const Data& body) {
                             tell(account.token, command, body);
                         });
    }

    void hearGate(TcpSide::Peer& peer, std::string_view message) {
        constexpr std::size_t headLength = 11;
        if (message.size() < headLength || numberAt(message, 7, 4) != message.size() - headLength)
            return log::warn("a broken message at the gate");
        const std::string name = gateCodes_.name(static_cast<int>(numberAt(message, 5, 2)));
        const Trouble trouble = observer.next(name);
        const auto push = [&](const std::string& command, const Data& answer) {
            tellPlayer(peer, command, answer, trouble);
        };
        if (!trouble.refusal.empty())
            push("ACK_ERROR_CODE", Data::map({{"code", 1}, {"msg", trouble.refusal}, {"kick", 0}}));
        obey(name, readJson(message.substr(headLength)).data, trouble, peer.token, push);
    }

    void hearSide(std::string_view message, std::string& token,
                  const std::function<void(const std::string& frame, const Trouble& trouble)>& send) {
        const Data body = readJson(message).data;
        const std::string name = sideCodes_.name(static_cast<int>(body["stp"].whole()));
        const Trouble trouble = observer.next(name);
        obey(name, body, trouble, token, [&](const std::string& command, const Data& answer) {
            send(sideFrame(sideCodes_.code(command), answer), trouble);
        });
    }

    /// The requests of shared maps are JSON, and the answers packed records.
    void hearMap(TcpSide::Peer& peer, std::string_view message) {
        const Data body = readJson(message).data;
        const std::string name = sideCodes_.name(static_cast<int>(body["stp"].whole()));
        const Trouble trouble = observer.next(name);
        obey(name, body, trouble, peer.token, [&](const std::string& command, const Data& answer) {
            const PackedRecord* record = PackedRecord::find(command);
            if (!record) return tell(peer.token, command, answer);
            maps.send(peer, record->pack(sideCodes_.code(command), answer), trouble);
        });
    }

    void leaveMap(TcpSide::Peer& peer) {
        if (!peer.token.empty() && findCommand(leftMap))
            clerk.obey(leftMap, Data::map(), peer.token, [](const std::string&, const Data&) {});
    }

    void obey(const std::string& command, const Data& body, const Trouble& trouble, std::string& token,
              const Clerk::Push& push) {
        observer.note(command, body);
        if (!trouble.stopsRequest()) clerk.obey(command, body, token, push);
    }

    const Clock& clock_;
    const Pace pace_;
    const Codes gateCodes_;
    const Codes sideCodes_;

public:
    const ActionNames actionNames;
    Clerk clerk;
    Observer observer;
    std::map<std::string, std::string> files;  ///< of the update server, by path
    WebSide web;
    TcpSide gate;
    TcpSide side;
    UdpSide udp;
    TcpSide maps;  ///< the shared maps, on which players meet
    const Ports ports;

private:
    const int bell_ = ::eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);  ///< wakes the thread
    std::mutex mutex_;
    std::vector<std::packaged_task<void()>> jobs_;
    bool ending_ = false;
    bool moved_ = false;            ///< anything, since somebody asked
    std::int64_t lookedAfter_ = 0;  ///< the second in which the chores were done last
    std::thread thread_;
};

LocalServer::LocalServer(const Clock& clock, const std::string& assets, Pace pace)
    : parts_(std::make_unique<Parts>(clock, assets, pace)) {}

LocalServer::~LocalServer() = default;

const Ports& LocalServer::ports() const { return parts_->ports; }

std::string LocalServer::address() const { return text::of("http://127.0.0.1:", ports().http, "/"); }

bool LocalServer::isQuiet() {
    bool quiet = false;
    parts_->call([&] { quiet = parts_->isQuiet(); });
    return quiet;
}

std::vector<Data> LocalServer::received(const std::string& name) {
    std::vector<Data> found;
    parts_->call([&] { found = parts_->observer.received(parts_->actionNames.name(name)); });
    return found;
}

void LocalServer::upset(const std::string& name, Trouble trouble, int times) {
    parts_->call([&] { parts_->observer.upset(parts_->actionNames.name(name), trouble, times); });
}

void LocalServer::calm() {
    parts_->call([&] { parts_->observer.calm(); });
}

int LocalServer::clientsAtGate() {
    int clients = 0;
    parts_->call([&] { clients = static_cast<int>(parts_->gate.peers().size()); });
    return clients;
}

void LocalServer::push(const std::string& command, const Data& body, const Trouble& trouble) {
    parts_->call([&] { parts_->push(command, body, trouble); });
}

void LocalServer::pushBytes(const std::string& bytes) {
    parts_->call([&] {
        for (TcpSide::Peer* peer : parts_->gate.peers()) parts_->gate.send(*peer, bytes);
    });
}

void LocalServer::pushSide(const std::string& command, const Data& body) {
    parts_->call([&] { parts_->pushSide(command, body); });
}

void LocalServer::pushSideBytes(const std::string& bytes) {
    parts_->call([&] {
        for (TcpSide::Peer* peer : parts_->side.peers()) parts_->side.send(*peer, bytes);
    });
}

void LocalServer::dropConnections() {
    parts_->call([&] {
        parts_->gate.dropPeers();
        parts_->side.dropPeers();
        parts_->maps.dropPeers();
    });
}

void LocalServer::goAway() {
    parts_->call([&] {
        parts_->web.close();
        parts_->gate.close();
        parts_->side.close();
        parts_->maps.close();
    });
}

void LocalServer::comeBack() {
    parts_->call([&] {
        parts_->web.open();
        parts_->gate.open();
        parts_->side.open();
        parts_->maps.open();
    });
}

void LocalServer::serve(const std::string& path, std::string content) {
    parts_->call([&] { parts_->files[path] = std::move(content); });
}

void LocalServer::with(const std::function<void(World&)>& look) {
    parts_->call([&] { look(parts_->clerk.world); });
}

}  // namespace localserver
