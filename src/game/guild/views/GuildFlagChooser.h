#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <set>
#include <string>

class Layout;
class ListView;

/// The flags that a guild may have, with the chosen one large above them and the button that raises it. It
/// follows the player's guild.
class GuildFlagChooser : public Node {
public:
    /// `change` sends the wish for a flag to the server. It is called only when the player can pay for it.
    explicit GuildFlagChooser(std::function<void(const std::string& flag)> change);

private:
    void addFlags();
    void choose(const std::string& flag);
    void refresh();
    void modify();
    void scroll(float way);
    void showArrows() const;

    std::function<void(const std::string&)> change_;
    Layout* page_;
    ListView* strip_;
    std::string chosen_;
    std::set<std::string> bought_;  ///< by the guild
};
