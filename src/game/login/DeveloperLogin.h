#pragma once

#include "engine/Layout.h"

#include <functional>
#include <string>

/// What developers have on the common login screen: typed accounts, other servers, tries of the phone's
/// services, and behind some taps on the version the log and the device's id.
class DeveloperLogin : public Node {
public:
    /// `remakeButtons` follows a change of the channel.
    DeveloperLogin(Layout& page, std::function<void()> remakeButtons);

    /// That of the login screen.
    void fillPanel();
    void onVersionTapped(int taps);
    /// Where guests log in.
    const std::string& server() const { return server_; }

private:
    /// At a machine of the house, by its number, or at the usual server. False for anything else.
    bool pointAt(const std::string& machine) const;
    void logIn(const Layout& form, const std::string& machine) const;
    void openRegisterForm();

    void addCornerButtons();
    void addIdLine();
    void addDeviceId();

    Layout& page_;
    std::function<void()> remakeButtons_;
    std::string server_;
    Weak<Node> corner_, idLine_;
};
