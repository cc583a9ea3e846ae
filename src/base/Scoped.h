#pragma once

#include "base/Scope.h"

#include <functional>
#include <utility>

/// An optional callback together with the scope of whoever wants it, for work that must go on when the asker
/// has gone:
///
///     gHeroMgr->actions.lvUpStar(id, {scope(), [this] { celebrate(); }});
template <class... Args>
class Scoped {
public:
    Scoped() = default;
    Scoped(const Scope& owner, std::function<void(Args...)> call)
        : owner_(owner.watch()), call_(std::move(call)) {}

    void operator()(Args... args) const {
        if (owner_ && call_) call_(args...);
    }

private:
    Scope::Watch owner_;
    std::function<void(Args...)> call_;
};
