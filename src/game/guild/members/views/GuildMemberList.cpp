/*
 * Flattens the groups into one list of row builders: a header for each group, and under the header
 * named in open_ its members. A tap on a header changes open_ and builds the list anew.
 */
#include "game/guild/members/views/GuildMemberList.h"

#include "core/messages/SoundMessages.h"
#include "game/guild/members/views/GuildMemberClass.h"
#include "ui/screens/NotificationCenter.h"

void GuildMemberList::show(std::vector<Group> groups) {
    groups_ = std::move(groups);
    build();
}

void GuildMemberList::build() {
    std::vector<std::function<std::unique_ptr<Node>()>> rows;
    for (const Group& group : groups_) {
        // The builders hold references into groups_, so whoever replaces groups_ must call build()
        // again, as show() does.
        rows.push_back([this, &group] {
            auto header = std::make_unique<GuildMemberClass>(GuildMemberClass::Options{
                group.icon, group.title, group.totalNum, [this, name = group.name](bool open) {
                    open_ = open ? name : "";
                    _GSN(PLAY_DEFAULT_MUSIC{});
                    build();
                }});
            header->setName(group.name);
            header->setState(open_ == group.name);
            return header;
        });
        if (open_ != group.name) continue;
        for (const GuildMemberDataStruct& member : group.members)
            rows.push_back([this, &member] { return createMember_(member); });
    }
    // The count is read first because the move below empties rows.
    const int count = static_cast<int>(rows.size());
    onCreateRow([rows = std::move(rows)](int index) { return rows[std::size_t(index)](); });
    reload(count, Show::Top);
}
