#pragma once

#include "net/CommandBase.h"
#include "net/gate/GatePush.h"

/// Keeps what the gate tells of one area. Its constructor says what it hears:
///
///     on<Ack_Arrest_Lord>([this](const Ack_Arrest_Lord& push) { … });
class SCommandBase : public CommandBase {
protected:
    template <class Push>
    void on(std::type_identity_t<std::function<void(const Push&)>> handler) {
        onPush<Push>(scope(), std::move(handler));
    }
};
