#pragma once

#include "engine/widgets/ListView.h"
#include "game/guild/GuildRecords.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// The members of a guild in groups, of which one at a time is unfolded.
class GuildMemberList : public ListView {
public:
    struct Group {
        std::string name;  ///< of the header's node
        std::string icon;
        Words title;
        std::string totalNum;
        std::vector<GuildMemberDataStruct> members;
    };
    using CreateRow = std::function<std::unique_ptr<Node>(const GuildMemberDataStruct& member)>;

    GuildMemberList(Size size, CreateRow createRow)
        : ListView({.size = size, .gap = 2.5f}), createRow_(std::move(createRow)) {}

    void show(std::vector<Group> groups);

private:
    void build();

    CreateRow createRow_;
    std::vector<Group> groups_;
    std::string open_;  ///< the name of the unfolded group
};
