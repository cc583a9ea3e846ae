#pragma once

#include "base/Scope.h"
#include "ui/screens/NotificationCenter.h"

#include <functional>

/// Turns notifications into what belongs to no single screen: orders to marches, the way to a place on the
/// map, the right reader for a mail, the click of a button. City and world each own one while they stand.
class LogicControler {
public:
    virtual ~LogicControler() = default;
    /// After the scene's screens were made.
    virtual void registerLogicMsg();

protected:
    template <class Code>
    void on(std::function<void(const Code&)> handler) {
        gNotificationCenter->addEventListener<Code>(scope_, std::move(handler));
    }
    template <class Code>
    void on(void (*handler)(const Code&)) {
        on<Code>(std::function<void(const Code&)>(handler));
    }

private:
    Scope scope_;
};
