#pragma once

#include "core/language/LangManager.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"

#include <functional>

/// Hears the answer to a request of `GuildMgr`. The state has taken it by then.
template <class Action>
using GuildAnswered = std::function<void(const Reply<Action>&)>;

/// What follows when the server refuses.
enum class OnRefusal {
    TellCaller,  ///< the player reads why, and the caller hears of it
    Show,        ///< the player reads why
    Ignore
};

template <class Action>
void requestOfGuild(const Scope& owner, Action action, GuildAnswered<Action> answered = {},
                    OnRefusal refusal = OnRefusal::TellCaller) {
    gNetwork->request(owner, std::move(action),
                      [answered = std::move(answered), refusal](const Reply<Action>& reply) {
                          if (reply)
                              _GPHC<HGuildCommand>()->take(reply);
                          else if (refusal != OnRefusal::Ignore)
                              showMsg(_T(reply.msg));
                          if (answered && (reply || refusal == OnRefusal::TellCaller)) answered(reply);
                      });
}
