/*
 * Shows a heading with an icon, a name and a count, and switches between an open and a closed look
 * at each tap.
 */
#include "game/guild/members/views/GuildMemberClass.h"

#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

GuildMemberClass::GuildMemberClass(const Options& options)
    : page_(add(Layout::load("guildMemberClass.layout"))) {
    setSize(page_.size());
    page_.part<Sprite>("img").setPicture(options.icon);
    page_.part<Label>("post").setText(options.name);
    setTotalNum(options.totalNum);
    constexpr float tapTolerance = 10;  // a longer way scrolls the list
    onTap(
        [this, callback = options.callback] {
            // The state flips first, so the callback gets the new one: true when a closed heading
            // is tapped.
            setState(!isOpen_);
            callback(isOpen_);
        },
        tapTolerance);
}

void GuildMemberClass::setTotalNum(const std::string& totalNum) {
    page_.part<Label>("memNumber").setText(Finished{totalNum});
}

// Called directly, it changes the look without running the callback.
void GuildMemberClass::setState(bool open) {
    isOpen_ = open;
    page_.part("normalBgPic").setVisible(!open);
    page_.part("normalStatus").setVisible(!open);
    page_.part("selectedBgPic").setVisible(open);
    page_.part("selectedStatus").setVisible(open);
}
