/*
 * Keeps a check box in step with the guild's setting, where 0 means ticked, and passes taps on to
 * the server.
 */
#include "game/guild/members/views/ApprovalBox.h"

#include "core/messages/SoundMessages.h"
#include "engine/widgets/CheckBox.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

void bindApproval(CheckBox& box, const Scope& owner) {
    HGuildCommand& guild = *_GPHC<HGuildCommand>();
    const auto show = [&box, &guild] { box.setChecked(guild.guildSettingModule() == 0); };
    show();
    guild.changed.connect(owner, show);
    box.changed.connect(owner, [show](bool isAutomatic) {
        // The tap has already flipped the box, so this puts the stored setting back until the
        // guild reports a change.
        show();
        _GPHP<HGuildProxy>()->requestApplySetModule(isAutomatic ? 0 : 1);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}
