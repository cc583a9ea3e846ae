#pragma once

#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <functional>

/// The frame of a guild screen that is opened as a view. Like a `GuildScreen` it is for members alone, and
/// closes when the player has no guild any more.
class GuildFrame : public QVCommonFrame {
protected:
    using QVCommonFrame::QVCommonFrame;

    static HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }
    /// Whether the view shows another guild, which anybody may look at.
    virtual bool isForAll() const { return false; }

    /// For an answer that may come when the view has closed. A refusal changes nothing.
    auto whileOpen(std::function<void()> act) {
        return [alive = Weak<Node>(*this), act = std::move(act)](const auto& reply) {
            if (alive && reply) act();
        };
    }

    bool checkPrecondition() override { return isForAll() || guild().hasGuild(); }
    void createFrame() override {
        QVCommonFrame::createFrame();
        guild().left.connect(scope(), [this] { onClose(); });
    }
};
