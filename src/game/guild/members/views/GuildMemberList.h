#pragma once

#include "game/guild/GuildRecords.h"
#include "ui/lists/LongList.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// The members of a guild in groups, of which one at a time is unfolded.
class GuildMemberList : public LongList {
public:
    struct Group {
        std::string name;  ///< of the header's node
        std::string icon;
        Words title;
        std::string totalNum;
        std::vector<GuildMemberDataStruct> members;
    };
    using CreateMember = std::function<std::unique_ptr<Node>(const GuildMemberDataStruct& member)>;

    GuildMemberList(Size size, CreateMember createMember)
        : LongList({.size = size, .gap = 2.5f}), createMember_(std::move(createMember)) {}

    void show(std::vector<Group> groups);

private:
    void build();

    CreateMember createMember_;
    std::vector<Group> groups_;
    std::string open_;  ///< the name of the unfolded group
};
