#pragma once

#include "engine/layout/Layout.h"

#include <functional>
#include <string>

/// What developers have on the common login screen: typed accounts, other servers, tries of the phone's
/// services, and behind some taps on the version the log and the device's id.
class DeveloperLogin : public Node {
public:
    /// `remakeButtons` takes the sign-in buttons away: after a change of the channel, or with their panel.
    DeveloperLogin(Layout& page, std::function<void()> remakeButtons);

    /// That of the login screen.
    void fillPanel();
    void onVersionTapped(int taps);
    /// With the debug dot, which belongs to it.
    void showAccountPanel(bool shown);
    /// Where guests log in.
    const std::string& server() const { return server_; }
    /// Sends all later requests to a machine of the house, by its number, or without one to the usual server.
    /// False when they can't go there.
    bool pointAt(const std::string& machine) const;

private:
    void logIn(const Layout& form, const std::string& machine) const;
    void openRegisterForm();
    void showPanel(bool shown);
    void renewPanel();

    void addCornerButtons();
    void addIdLine();
    void addDeviceId();

    Layout& page_;
    std::function<void()> remakeButtons_;
    std::string server_;
    Node& dot_;
    Weak<Node> form_, tests_;  ///< what `fillPanel` has added
};
