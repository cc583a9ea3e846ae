#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <string>

class Layout;

/// The header of a group of members. A tap opens the group or folds it.
class GuildMemberClass : public Node {
public:
    struct Options {
        std::string icon;
        Words name;
        std::string totalNum;                     ///< members of the group, perhaps with its seats
        std::function<void(bool open)> callback;  ///< after a tap
    };
    explicit GuildMemberClass(const Options& options);

    void setState(bool open);
    void setTotalNum(const std::string& totalNum);

private:
    Layout& page_;
    bool isOpen_ = false;
};
