#pragma once

#include "core/tables/ServerRecord.h"
#include "net/CommandBase.h"
#include "net/ProtocolNames.h"

#include <functional>
#include <optional>
#include <string>

/// The body that a push must have for its handler to be called.
enum class PushBody {
    Readable,  ///< a push with an unreadable body is logged and dropped
    Any,       ///< an unreadable body counts as an empty record
    None,      ///< the push needs no body
};

/// Handles the gate's pushes for one area. A push is a struct that names its code, and has a `fieldsOf` if it
/// has fields:
///
///     struct Ack_Arrest_Lord {
///         static constexpr STPCODE code{"Ack_Arrest_Lord"};
///         int num = 0;
///     };
///
///     on<Ack_Arrest_Lord>([this](const Ack_Arrest_Lord& push) { … });   // in the constructor
///
/// A push that holds lists of records defines `static Push read(const Data& body)` instead. A handler that
/// throws loses only that push.
class SCommandBase : public CommandBase {
protected:
    template <class Push>
    void on(std::function<void(const Push&)> handler) {
        listen(Push::code, needOf<Push>(), [handler = std::move(handler)](const Data& body) {
            if constexpr (requires { Push::read(body); })
                handler(Push::read(body));
            else if constexpr (std::is_empty_v<Push>)
                handler(Push{});
            else
                handler(readServerRecord<Push>(body));
        });
    }

private:
    template <class Push>
    static constexpr PushBody needOf() {
        if constexpr (requires { Push::needs; })
            return Push::needs;
        else
            return std::is_empty_v<Push> ? PushBody::None : PushBody::Readable;
    }
    void listen(STPCODE code, PushBody needs, std::function<void(const Data& body)> handler);
};
