#pragma once

#include "base/Scope.h"
#include "core/tables/ServerRecord.h"
#include "net/ProtocolNames.h"

#include <functional>
#include <type_traits>
#include <utility>

/// The body that a push must have for its handler to be called.
enum class PushBody {
    Readable,  ///< a push with an unreadable body is logged and dropped
    Any,       ///< an unreadable body counts as an empty record
    None,      ///< the push needs no body
};

void listenToGate(const Scope& owner, STPCODE code, PushBody needs,
                  std::function<void(const Data& body)> handler);

/// Hears one push of the gate. A push is a struct that names its code, and has a `fieldsOf` if it has fields:
///
///     struct Ack_Arrest_Lord {
///         static constexpr STPCODE code{"Ack_Arrest_Lord"};
///         int num = 0;
///     };
///
///     onPush<Ack_Arrest_Lord>(scope(), [this](const Ack_Arrest_Lord& push) { … });
///
/// A push that holds lists of records defines `static Push read(const Data& body)` instead. A handler that
/// throws loses only that push.
template <class Push>
void onPush(const Scope& owner, std::type_identity_t<std::function<void(const Push&)>> handler) {
    constexpr auto needs = [] {
        if constexpr (requires { Push::needs; })
            return Push::needs;
        else
            return std::is_empty_v<Push> ? PushBody::None : PushBody::Readable;
    }();
    listenToGate(owner, Push::code, needs, [handler = std::move(handler)](const Data& body) {
        if constexpr (requires { Push::read(body); })
            handler(Push::read(body));
        else if constexpr (std::is_empty_v<Push>)
            handler(Push{});
        else
            handler(readServerRecord<Push>(body));
    });
}
