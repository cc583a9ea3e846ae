#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

#include <functional>
#include <optional>
#include <vector>

class GuildMemberClass;

/// Lets the player hold a member's row for a second and drop it on the header of another grade. These headers
/// take the list's place meanwhile.
class MemberDrag : public Node {
public:
    using Dropped = std::function<void(const GuildMemberDataStruct& member, G_M_Status grade)>;

    MemberDrag(Node& list, Dropped dropped);
    void addTarget(std::unique_ptr<GuildMemberClass> header, G_M_Status grade);
    void addRow(Node& row, const GuildMemberDataStruct& member);

private:
    struct Target {
        GuildMemberClass* header;
        G_M_Status grade;
    };

    struct Row {
        Weak<Node> node;
        GuildMemberDataStruct member;
    };

    void follow(const Touch& touch);
    void pickUp(Vec2 point);
    void move(Vec2 point);
    void drop(Vec2 point, bool counts);
    const Target* targetAt(Vec2 point) const;
    void showTargets(bool show);

    Node& list_;
    Dropped dropped_;
    Node& headers_;
    std::vector<Target> targets_;
    std::vector<Row> rows_;
    std::optional<int> finger_;
    TimerId hold_ = 0;
    GuildMemberDataStruct member_;  ///< who is dragged …
    Weak<Node> pointer_;            ///< … while this is there
};
