#pragma once

#include "base/Registry.h"
#include "engine/layout/Layout.h"

#include <memory>
#include <string>

class Label;

/// What the login screens of all editions share: the moving background, the version, whose taps open the
/// developers' tools, and the buttons that come back when a login has failed.
class LoginScreen : public Node {
public:
    explicit LoginScreen(std::string layout) : layout_(std::move(layout)) {}

    /// Once, when the scene has it.
    void init();

protected:
    /// The own part of the screen; it stands when this runs.
    virtual void build() = 0;
    virtual void onLoginFailed() = 0;
    virtual void onVersionTapped(int /*taps*/) {}

    /// The game's name, above the own part of the screen.
    void showTitle();
    Layout& page() const { return *page_; }
    void onNodeEvent(NodeEvent event) override;

private:
    void showVersion();

    std::string layout_;
    Layout* page_ = nullptr;
    int taps_ = 0;
};

/// The screens by their names, "LoginView_" and the channel.
using LoginScreens = Registry<std::unique_ptr<LoginScreen> (*)()>;
/// That of this build's channel, or the one that all others share.
std::unique_ptr<LoginScreen> createLoginScreen();
