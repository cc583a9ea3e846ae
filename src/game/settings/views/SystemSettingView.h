#pragma once

#include "base/Data.h"
#include "game/settings/SettingsMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <string>
#include <vector>

class QVButton;

/// What the player has set on this device, his account and his server, by pages. Every change counts at once;
/// when the view closes, the player keeps them all or has the old ones back.
class SystemSettingView : public QVCommonFrame {
public:
    explicit SystemSettingView(const Settings& options);

    void onClose() override;

private:
    struct Tab {
        std::string page;
        QVButton* button;
        Node* mark;
        Weak<Node> shown;  ///< the page itself, made when it is first chosen
    };

    void createBase() override;
    void addTabs();
    void addClock();
    void showPage(const std::string& name);
    void choose(Tab& tab);
    void askToKeep();

    std::string page_;
    Data earlier_;
    std::vector<Tab> tabs_;
};
