#pragma once

#include "game/mail/MailMessages.h"
#include "ui/screens/UiBaseNode.h"

#include <functional>

class Layout;
class QVButton;

/// The window of all mails: its tabs and what is done to the marked mails. The page of a tab is a screen of
/// its own, which lies above the window.
class FrameView : public UiScreen<SHOW_FRAMEVIEW> {
public:
    /// The page goes along.
    void removeUI() override;
    /// Begins anew with the page that is shown.
    void refershUI() override;
    /// Takes all marks away.
    void startSelection();

private:
    void build() override;
    void bindButtons();
    void addBadges();
    void showTab(int tab);
    /// Marks all mails of the page, or takes the marks away again.
    void toggleAll();
    enum class Sound { Click, OfAnswer };
    /// Shows the tip beside the button and then acts.
    void onButton(const char* button, const Words& tip, std::function<void()> act,
                  Sound sound = Sound::Click);

    Layout* page_ = nullptr;
    int tab_ = 0;              ///< the current one
    bool nextSelects_ = true;  ///< always when nothing is marked
};
