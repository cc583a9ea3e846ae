#pragma once

#include "core/tables/ServerRecord.h"
#include "net/CommandBase.h"
#include "net/ProtocolNames.h"

#include <functional>
#include <optional>
#include <string>

/// What a push needs of its body to be worth hearing.
enum class PushBody {
    Readable,  ///< anything else is logged and left out
    Any,       ///< one that can't be read counts as an empty record
    None,      ///< also without a body
};

/// Hears what the gate says about one area. A push is a struct that names its code, with its `fieldsOf` when
/// it has fields:
///
///     struct Ack_Arrest_Lord {
///         static constexpr STPCODE code{"Ack_Arrest_Lord"};
///         int num = 0;
///     };
///
///     on<Ack_Arrest_Lord>([this](const Ack_Arrest_Lord& push) { … });   // in the constructor
///
/// One that holds lists of records reads itself: `static Push read(const Data& body)`. A handler that fails
/// costs that push alone.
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
