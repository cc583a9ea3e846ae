#pragma once

#include "engine/layout/Layout.h"

#include <functional>
#include <string>

struct LoginTools;

/// What developers have on the common login screen: typed accounts, other servers, tries of the phone's
/// services, and behind some taps on the version the log and the device's id.
class DeveloperLogin : public Node {
public:
    explicit DeveloperLogin(const LoginTools& options);

    /// Sends all later requests to a machine of the house, by its number, or without one to the usual server.
    /// False when they can't go there.
    bool pointAt(const std::string& machine) const;

private:
    void fillPanel();
    void addCorner();
    void showAccountPanel(bool shown);
    void logIn(const Layout& form, const std::string& machine) const;
    void openRegisterForm();
    void showPanel(bool shown);
    void renewPanel();

    void onVersionTapped(int taps);
    void addCornerButtons();
    void addIdLine();
    void addDeviceId();

    Layout& page_;
    std::function<void()> remakeButtons_;  ///< after a change of the channel, or with their panel
    Node& dot_;
    Weak<Node> form_, tests_;  ///< what `fillPanel` has added
};
