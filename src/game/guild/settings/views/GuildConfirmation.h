/*
 * Shows a warning with a tick box and a confirm button, leaving the actual request to the
 * subclass. Ticking enables the button; pressing it runs request(), then close(), then removes the
 * guild's function menu.
 */
#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

/// A warning before the president gives up his guild. He ticks that he has read it before he can confirm.
template <class Show>
class GuildConfirmation : public GuildScreen<Show> {
protected:
    // Keeps the bare pointer until build() reads it, so the text must outlive the view, as a
    // string literal does.
    explicit GuildConfirmation(const char* warning) : warning_(warning) {}

    virtual void request() const = 0;
    // The base depends on Show, so its members are reached through this->.
    virtual void close() { this->removeUI(); }

private:
    void build() override {
        Layout& page = this->add(Layout::load("guildLeaderTransferView.layout"));
        page.part<Label>("tipsStr").setText(warning_);
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { close(); });
        auto& button = page.part<QVButton>("saveBtn");
        page.part<CheckBox>("cbx_prompt").changed.connect(this->contentScope(), [&button](bool isRead) {
            button.setIsEnabled(isRead);
        });
        button.onClicked([this] {
            // The request goes first, as a subclass may read its options() for it, and those
            // belong to the view being closed.
            request();
            close();
            _GSN(REMOVE_GUILD_FUNC_VIEW{});
        });
    }

    const char* warning_;
};
