/*
 * Runs an HTTP server of libmicrohttpd within the caller's loop, without a thread of its own, and
 * can send answers late, in pieces, half or not at all. The request callback gathers the posted
 * body, asks the handler for a reply and queues a response whose bytes are pulled through
 * Exchange::copy. When the next byte isn't due, copy suspends the connection and files it in
 * paused_ under its time. Then work resumes what has become due and runs the daemon, so it has to
 * be called repeatedly. Nothing here takes a lock, so all calls belong on one thread.
 */
#include "localserver/WebSide.h"

#include "base/Clock.h"
#include "base/Text.h"
#include "localserver/Sockets.h"

#include <microhttpd.h>
#include <poll.h>
#include <sys/socket.h>
#include <zlib.h>

#include <algorithm>
#include <cstring>
#include <limits>
#include <stdexcept>
#include <utility>

namespace localserver {

namespace {

// Infinity sorts behind every real time in paused_ and is never reached by the clock, so such an
// answer waits until close.
constexpr double never = std::numeric_limits<double>::infinity();

// Splits before it decodes, so that an encoded "&" or "=" stays part of its value. "a=1&b" gives
// "1" for a and empty text for b; a pair without a name is skipped.
Data formFields(const std::string& body) {
    Data fields = Data::map();
    for (const std::string& pair : text::split(body, '&')) {
        const std::size_t equals = std::min(pair.find('='), pair.size());
        if (equals > 0)
            fields.set(text::percentDecoded(pair.substr(0, equals)),
                       text::percentDecoded(pair.substr(std::min(equals + 1, pair.size()))));
    }
    return fields;
}

std::string packed(const std::string& body) {
    constexpr int gzip = 16;
    z_stream stream{};
    // Adding 16 to the window bits makes zlib write a gzip header and trailer instead of its own.
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzip + MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
    // The bound is large enough for the whole result, so a single deflate call with Z_FINISH is
    // enough; the text is cut to the real length afterwards.
    std::string out(deflateBound(&stream, body.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(body.data()));
    stream.avail_in = static_cast<uInt>(body.size());
    stream.next_out = reinterpret_cast<Bytef*>(out.data());
    stream.avail_out = static_cast<uInt>(out.size());
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

}  // namespace

/// One request and its answer.
struct WebSide::Exchange {
    WebSide& side;
    MHD_Connection* connection;
    std::string form;
    WebReply reply;
    double begin = 0;

    // Rounds up, so that no more than the wanted number of pieces results: 10 bytes in 3 pieces go
    // as 4, 4 and 2. The number of pieces must be at least 1.
    std::size_t pieceLength() const {
        const auto pieces = static_cast<std::size_t>(reply.trouble.pieces);
        return (reply.body.size() + pieces - 1) / pieces;
    }

    /// When the byte at this place goes out.
    double due(std::size_t place) const {
        if (reply.trouble.silent) return never;
        // All bytes of a piece share one time. With pieces of 4 bytes, byte 5 lies in the second
        // piece and is due one interval after the first.
        return begin + reply.trouble.late +
               Trouble::pieceInterval * static_cast<double>(place / pieceLength());
    }

    ssize_t copy(std::size_t place, char* target, std::size_t room) {
        // While close stops the daemon, daemon_ is already null, so a resumed answer ends here
        // instead of being suspended again.
        if (!side.daemon_) return MHD_CONTENT_READER_END_WITH_ERROR;
        // The response was announced with its full size, so the client sees a cut answer break
        // off: of 101 bytes it gets 50.
        if (reply.trouble.cut && place >= reply.body.size() / 2) return MHD_CONTENT_READER_END_WITH_ERROR;
        if (due(place) > side.clock_.steady()) {
            // Returning 0 goes with the suspension: the daemon asks again for the same place once
            // work or close has resumed the connection.
            side.paused_.emplace(due(place), connection);
            MHD_suspend_connection(connection);
            return 0;
        }
        // Never reads past the end of a piece, so the next piece gets its own check of the time.
        // At place 5 with pieces of 4 bytes, at most 3 are copied.
        std::size_t size = std::min(room, pieceLength() - place % pieceLength());
        if (reply.trouble.cut) size = std::min(size, reply.body.size() / 2 - place);
        std::memcpy(target, reply.body.data() + place, size);
        return static_cast<ssize_t>(size);
    }
};

struct WebSide::Callbacks {
    /// Called at the head of a request, for each piece of its body and at its end.
    static MHD_Result request(void* cls, MHD_Connection* connection, const char* path, const char*,
                              const char*, const char* upload, std::size_t* uploadSize, void** state) {
        WebSide& side = *static_cast<WebSide*>(cls);
        // The first call brings only the head. The Exchange made here is handed back in later
        // calls for this request, and completed deletes it.
        if (!*state) {
            *state = new Exchange{side, connection, {}, {}};
            return MHD_YES;
        }
        Exchange& exchange = *static_cast<Exchange*>(*state);
        if (*uploadSize > 0) {
            exchange.form.append(upload, *uploadSize);
            *uploadSize = 0;
            // Beyond longestForm, MHD_NO makes the daemon close the connection.
            return exchange.form.size() <= longestForm ? MHD_YES : MHD_NO;
        }
        WebRequest request{path + 1, Data::map(), formFields(exchange.form)};
        MHD_get_connection_values(connection, MHD_GET_ARGUMENT_KIND, &addQuery, &request.query);
        exchange.reply = side.handler_(request);
        // Taken after the handler, so that its running time doesn't use up the delay.
        exchange.begin = side.clock_.steady();
        return answer(exchange);
    }

    static MHD_Result addQuery(void* query, MHD_ValueKind, const char* name, const char* value) {
        static_cast<Data*>(query)->set(name, value ? value : "");
        return MHD_YES;
    }

    static MHD_Result answer(Exchange& exchange) {
        const char* accepted =
            MHD_lookup_connection_value(exchange.connection, MHD_HEADER_KIND, "Accept-Encoding");
        const bool pack = exchange.reply.pack && accepted && std::strstr(accepted, "gzip");
        // Packing comes before the response is made, because its size, the pieces and the cut all
        // refer to the bytes as sent.
        if (pack) exchange.reply.body = packed(exchange.reply.body);
        constexpr std::size_t block = 65536;
        // The response keeps a pointer to the exchange, which therefore has to live until
        // completed is called.
        MHD_Response* response =
            MHD_create_response_from_callback(exchange.reply.body.size(), block, &body, &exchange, nullptr);
        if (pack) MHD_add_response_header(response, "Content-Encoding", "gzip");
        const auto queued =
            MHD_queue_response(exchange.connection, static_cast<unsigned>(exchange.reply.status), response);
        // Gives up only this reference; a queued response is kept by the daemon until it is sent.
        MHD_destroy_response(response);
        return queued;
    }

    static ssize_t body(void* exchange, std::uint64_t place, char* target, std::size_t room) {
        return static_cast<Exchange*>(exchange)->copy(place, target, room);
    }

    static void connection(void* cls, MHD_Connection* connection, void**,
                           MHD_ConnectionNotificationCode code) {
        const int socket = MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
        std::set<int>& sockets = static_cast<WebSide*>(cls)->sockets_;
        code == MHD_CONNECTION_NOTIFY_STARTED ? void(sockets.insert(socket)) : void(sockets.erase(socket));
    }

    static void completed(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
        delete static_cast<Exchange*>(*state);
    }
};

WebSide::WebSide(const Clock& clock, Handler handler) : clock_(clock), handler_(std::move(handler)) {
    open();
}

WebSide::~WebSide() { close(); }

void WebSide::open() {
    const int listener = port_.listen(64);
    daemon_ = MHD_start_daemon(MHD_USE_EPOLL | MHD_ALLOW_SUSPEND_RESUME, 0, nullptr, nullptr,
                               &Callbacks::request, this, MHD_OPTION_LISTEN_SOCKET, listener,
                               MHD_OPTION_NOTIFY_COMPLETED, &Callbacks::completed, nullptr,
                               MHD_OPTION_NOTIFY_CONNECTION, &Callbacks::connection, this, MHD_OPTION_END);
    if (!daemon_) throw std::runtime_error("the HTTP side doesn't start");
}

void WebSide::close() {
    if (!daemon_) return;
    // The daemon must not be stopped while connections are suspended, so all are resumed first,
    // also those that would wait forever.
    for (const auto& [due, connection] : std::exchange(paused_, {})) MHD_resume_connection(connection);
    MHD_stop_daemon(std::exchange(daemon_, nullptr));
}

int WebSide::socket() const {
    // The epoll descriptor stands for the listener and all connections, so the caller has a single
    // one to watch.
    return daemon_ ? MHD_get_daemon_info(daemon_, MHD_DAEMON_INFO_EPOLL_FD)->epoll_fd : -1;
}

bool WebSide::isSending() const { return std::ranges::any_of(sockets_, hasUnsentBytes); }

// The first entry has the earliest time. If even that is never, no paused answer goes on by
// itself.
bool WebSide::hasPlans() const { return !paused_.empty() && paused_.begin()->first < never; }

bool WebSide::work() {
    if (!daemon_) return false;
    pollfd events{socket(), POLLIN, 0};
    bool moved = ::poll(&events, 1, 0) > 0;
    // Resuming comes before MHD_run, so that answers now due go on in the same call.
    while (!paused_.empty() && paused_.begin()->first <= clock_.steady()) {
        MHD_resume_connection(paused_.begin()->second);
        paused_.erase(paused_.begin());
        moved = true;
    }
    MHD_run(daemon_);
    MHD_UNSIGNED_LONG_LONG due = 1;  // 0: there is more to do right now
    return (MHD_get_timeout(daemon_, &due) == MHD_YES && due == 0) || moved;
}

}  // namespace localserver
