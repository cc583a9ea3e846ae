#pragma once

#include "base/Signal.h"
#include "engine/layout/Layout.h"
#include "game/mail/older/OlderMailRecords.h"

#include <functional>
#include <string>
#include <vector>

class ListView;

/// What the player reads or writes in the older mailbox: a mail of the game, a conversation, or a new letter,
/// for which he first chooses a friend.
class MailContentView : public Node {
public:
    MailContentView();

    void openMail(const OlderMail& mail);
    /// A letter that is begun stays.
    void compose();
    const std::string& mailId() const { return mail_.id; }

    Signal<> closed;
    Signal<> deleted;      ///< the mail that it shows
    Signal<> rewardTaken;  ///< of that mail

private:
    enum class State { Reading, Choosing, Writing };

    void build(State state);
    void bindReply();
    void refresh();
    void showReadOnly(const OlderMail& mail);
    void takeReward();
    void showMessages(std::vector<OlderMessage> messages);
    void showFriends();
    void deleteMail();
    std::unique_ptr<Node> createMessage(const OlderMessage& message) const;

    State state_ = State::Reading;
    OlderMail mail_;
    Weak<Layout> page_;
};
