#pragma once

#include "core/language/LangManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

#include <concepts>
#include <utility>

/// Tells the player why the server refuses. The network itself reports an answer that never came.
inline void showRefusal(const std::string& msg) {
    if (!msg.empty()) showMsg(_T(msg));
}

/// Whether the server has agreed. A refusal is shown.
template <class Action>
bool isGranted(const Reply<Action>& reply) {
    if (!reply) showRefusal(reply.msg);
    return bool(reply);
}

/// Sends an action and calls `granted` after a success, with the answer if it takes one. A refusal is shown.
///
///     requestGranted(scope(), TakeMailReward{.mail = id}, [this](const auto& answer) { … });
template <class Action, class Granted>
void requestGranted(const Scope& owner, Action action, Granted granted, RequestOptions options = {}) {
    const auto answered = [granted = std::move(granted)](const Reply<Action>& reply) {
        if (!isGranted(reply)) return;
        if constexpr (std::invocable<const Granted&>)
            granted();
        else
            granted(reply.answer);
    };
    gNetwork->request(owner, std::move(action), answered, options);
}
