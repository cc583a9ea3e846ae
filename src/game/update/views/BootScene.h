#pragma once

#include "engine/nodes/Node.h"
#include "game/update/BootUpdate.h"

#include <functional>
#include <memory>
#include <string>

class Layout;

/// The first screen of every run: brings the game's files up to date and hands over to the game.
class BootScene : public Node {
protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void build();
    void begin();
    void startMain();

    void showProgress(const BootUpdate::Progress& progress);
    void offerNewApp(const VersionInfo& version);
    /// Once: many files may fail for the same reason.
    template <class Failure>
    void offerRestartAfter(const char* message);
    void showRestartDlg(const Words& message);

    BootUpdate update_;
    Layout* page_ = nullptr;
    Weak<Node> wheel_;
    Weak<Node> notice_;
};
