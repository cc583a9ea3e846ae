#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/mail/older/OlderMailRecords.h"

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

/// The older mailbox. It hears of new mails from the first time its window is opened.
class MailMgr : public ModuleBase {
public:
    struct List {
        int count = 0;
        OlderMails mail;
    };

    void init() override;
    /// All mails, and the friends to whom the player can write.
    void load();
    void getMailInfo(int kind, int start, int num);

    /// Null before the server has told of that kind.
    const List* list(int kind) const;
    /// The newest first; the threads with the staff by their numbers.
    std::vector<OlderMail> inOrder(int kind) const;
    /// A mail as it was last read, with all its messages; null before.
    const OlderMail* opened(const std::string& id) const;
    /// Those whose name holds the text.
    std::vector<MailFriend> findFriends(const std::string& text) const;
    /// Of the last answer or push, for what says how long ago something was.
    double serverTime() const { return serverTime_; }

    std::set<int> hasAttachment() const;  ///< the kinds with a reward that waits
    std::set<int> hasRead() const;        ///< the kinds with an unread mail
    bool checkItemRedDotFlag(const OlderMail& mail) const;
    std::string selectedKey;  ///< the mail that the player has opened last

    void readMail(const OlderMail& mail);
    void writeMail(const OlderMail& to, const std::string& text, Scoped<> sent);
    /// Asks the player first. Mails whose reward waits can't be deleted.
    void delMail(int kind, const std::vector<std::string>& mails, Scoped<> deleted);
    void getMailReward(const OlderMail& mail, Scoped<> taken);

    Signal<> changed;
    Signal<int> listed;  ///< how many mails a list has that has just come

private:
    void take(int kind, OlderMails mails, int count, double time);
    void receive(const Data& push);
    void addMessage(const OlderMail& mail, const OlderMessage& message);
    void remove(int kind, const std::vector<std::string>& mails);
    std::set<int> kindsWith(bool (*wanted)(const OlderMail&)) const;

    std::map<int, List> lists_;
    OlderMails opened_;
    std::vector<MailFriend> friends_;
    double serverTime_ = 0;
};

inline constexpr Module<MailMgr> gMailMgr;

/// To whom a text goes: his id, with his server if he is on another one.
std::string recipientOf(const OlderMail& mail);
/// The list in which a kind's mails stand: those to a whole guild are among the player's own.
int listOf(int kind);
