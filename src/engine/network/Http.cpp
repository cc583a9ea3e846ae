/*
 * Sends each request as a transfer, whose callbacks gather the body and read it as JSON on the
 * network thread. The mailbox then brings the answer to `finish` on the frame loop, while a tick
 * once a frame ends requests that are late or have lost their owner. Both ways take the entry out
 * of `waiting_`, so whichever comes first settles the request and the other finds nothing.
 */
#include "engine/network/Http.h"

#include "base/Clock.h"
#include "base/Mailbox.h"
#include "engine/network/Network.h"
#include "engine/network/NetworkThread.h"

#include <memory>
#include <utility>

namespace {

constexpr std::size_t longestAnswer = 32u << 20;

}  // namespace

Http::Http(Network& network) : network_(network) {
    network.onFrame(scope_, [this] { endLateOnes(); });
}

Http::~Http() {
    while (!waiting_.empty()) abort(waiting_.begin()->first);
}

Http::Id Http::send(const Scope& owner, HttpRequest request, Listener answered) {
    const Id id = ++lastId_;
    const auto answer = std::make_shared<HttpAnswer>();
    const auto transfer = network_.thread().start({
        .address = std::move(request.address),
        .body = std::move(request.body),
        .headers = std::move(request.headers),
        .received =
            [answer](const TransferHead&, std::string_view piece) {
                answer->body += piece;
                return answer->body.size() <= longestAnswer;
            },
        .ended =
            [this, id, answer, alive = scope_.watch(),
             &mailbox = network_.mailbox()](const TransferEnd& end) {
                answer->status = end.status;
                // Without a status the answer isn't whole, so the part that came is dropped.
                if (end.status == 0) answer->body.clear();
                answer->json = end.status ? readJson(answer->body) : JsonResult{{}, end.error};
                mailbox.post([this, id, answer, alive] {
                    if (alive) finish(id, *answer);
                });
            },
    });
    const double deadline = network_.clock().steady() + request.timeout;
    waiting_.emplace(id, Waiting{owner.watch(), std::move(answered), deadline, transfer});
    return id;
}

void Http::abort(Id id) {
    const auto found = waiting_.find(id);
    if (found == waiting_.end()) return;
    network_.thread().stop(found->second.transfer);
    waiting_.erase(found);
}

void Http::finish(Id id, const HttpAnswer& answer) {
    // The entry leaves the map before the listener runs, so the listener may send, abort or
    // destroy this object; the extracted node keeps the listener itself alive.
    const auto waiting = waiting_.extract(id);
    if (waiting && waiting.mapped().owner) waiting.mapped().answered(answer);
}

void Http::endLateOnes() {
    const double now = network_.clock().steady();
    const auto alive = scope_.watch();
    // Ids are gathered first because a listener called below may change the map.
    std::vector<Id> late;
    for (const auto& [id, waiting] : waiting_)
        if (!waiting.owner || waiting.deadline <= now) late.push_back(id);
    for (const Id id : late) {
        if (!alive) return;
        const auto found = waiting_.find(id);
        if (found == waiting_.end()) continue;
        network_.thread().stop(found->second.transfer);
        // The default answer has status 0 and the error "no answer". When the owner is gone, this
        // only removes the entry.
        finish(id, {});
    }
}
