/*
 * Keeps the older mailbox in memory and in step with the server. Answers with whole lists pass
 * through `take`, while pushes and the player's own texts pass through `addMessage`. `lists_`
 * holds the rows by kind and `opened_` the mails with their messages, so a change to a mail often
 * has to reach both. State is changed before `changed` is emitted, and answers that aren't granted
 * leave the lists as they are. Kinds must pass through `listOf` before a lookup, because mails to
 * a whole guild have no list of their own.
 */
#include "game/mail/older/MailMgr.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GrantedRequest.h"
#include "net/side/SocketBase.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <tuple>
#include <utility>

using Kind = OlderMailKind;

namespace {

// The kinds that `take` accepts. `GuildWide` is absent, as `listOf` puts its mails under `Mail`.
constexpr int lists[] = {Kind::System, Kind::Mail, Kind::Group, Kind::Activity, Kind::GM};

bool isUnread(const OlderMail& mail) { return mail.fn == 0; }
bool hasReward(const OlderMail& mail) { return mail.reward_fn == 1; }

std::int64_t threadNumber(const OlderMail& mail) {
    // "GM12" gives 12, so that "GM2" sorts before "GM10", which comparing the texts would reverse.
    // An id that isn't a number after that counts as 0.
    return text::toWhole(text::replaced(mail.id, "GM", "")).value_or(0);
}

}  // namespace

// Id "15" with `w` "3" gives "15_3"; with an empty `w` it stays "15".
std::string recipientOf(const OlderMail& mail) { return mail.w.empty() ? mail.id : mail.id + "_" + mail.w; }

int listOf(int kind) { return kind == Kind::GuildWide ? Kind::Mail : kind; }

void MailMgr::init() {
    gSocketClient->addEventListener(scope(), SOCKET_STP{"MAIL_RECV"},
                                    [this](const Data& push) { receive(push); });
}

void MailMgr::load() {
    requestGranted(scope(), GetMailFriends{}, [this](const auto& answer) {
        friends_ = answer.friends_game;
        changed();
    });
    gNetwork->request(scope(), GetAllOlderMail{}, [this](const Reply<GetAllOlderMail>& reply) {
        if (!isGranted(reply)) return;
        // This answer has no count that is used, so the number of mails sent stands for it. `take`
        // runs once for each kind, and so do its signals.
        for (const auto& [kind, mails] : reply.answer.mail) take(kind, mails, int(mails.size()), reply.time);
    });
}

void MailMgr::getMailInfo(int kind, int start, int num) {
    gNetwork->request(scope(), GetOlderMailInfo{kind, start, num},
                      [this, kind](const Reply<GetOlderMailInfo>& reply) {
                          if (!isGranted(reply)) return;
                          // The mails that come replace the list of that kind, also when `start`
                          // isn't 0; the count is the server's own and may differ from their
                          // number.
                          take(kind, reply.answer.mail, reply.answer.count, reply.time);
                      });
}

void MailMgr::take(int kind, OlderMails mails, int count, double time) {
    // Kinds without a list are dropped here, before any state or signal is touched.
    if (std::ranges::find(lists, kind) == std::end(lists)) return;
    lists_[kind] = {count, std::move(mails)};
    serverTime_ = time;
    listed(count);
    changed();
}

// --- What is there

const MailMgr::List* MailMgr::list(int kind) const {
    const auto found = lists_.find(kind);
    return found == lists_.end() ? nullptr : &found->second;
}

std::vector<OlderMail> MailMgr::inOrder(int kind) const {
    std::vector<OlderMail> mails;
    // The parameterless name `list` is also a local here, hence `this->`. A kind that hasn't been
    // loaded gives an empty result.
    if (const List* list = this->list(kind))
        for (const auto& [id, mail] : list->mail) mails.push_back(mail);
    if (kind == Kind::GM)
        std::ranges::stable_sort(mails, {}, threadNumber);
    else
        std::ranges::stable_sort(mails, std::greater<>(), &OlderMail::date);
    return mails;
}

const OlderMail* MailMgr::opened(const std::string& id) const {
    const auto found = opened_.find(id);
    return found == opened_.end() ? nullptr : &found->second;
}

std::vector<MailFriend> MailMgr::findFriends(const std::string& text) const {
    std::vector<MailFriend> found = friends_;
    // Upper and lower case must match, and an empty text keeps all friends.
    std::erase_if(found, [&](const MailFriend& lord) { return lord.fname.find(text) == std::string::npos; });
    return found;
}

std::set<int> MailMgr::kindsWith(bool (*wanted)(const OlderMail&)) const {
    std::set<int> kinds;
    for (const auto& [kind, list] : lists_)
        for (const auto& [id, mail] : list.mail)
            if (wanted(mail)) kinds.insert(kind);
    return kinds;
}
std::set<int> MailMgr::hasAttachment() const { return kindsWith(hasReward); }
std::set<int> MailMgr::hasRead() const { return kindsWith(isUnread); }

bool MailMgr::checkItemRedDotFlag(const OlderMail& mail) const {
    // The mail opened last has no red dot, even while its reward waits.
    return (isUnread(mail) || hasReward(mail)) && mail.id != selectedKey;
}

// --- What comes from others

void MailMgr::receive(const Data& push) {
    const Data info = push["info"];
    const std::string text = info["preview"].text(info["content"].text());
    OlderMail mail{.id = info["uid"].text(),
                   .key = info["uid"].text(),
                   .type = listOf(int(info["type"].whole())),
                   .fname = info["name"].text(),
                   .fimg = info["img"].text(),
                   .date = push["time"].number(),
                   .preview = text,
                   .content = text,
                   .fn = int(info["fn"].whole()),
                   .reward_fn = int(info["reward_fn"].whole()),
                   .sender = info["sender"].text()};
    if (const List* known = list(mail.type); known && known->mail.contains(mail.id)) {
        const OlderMail& before = known->mail.at(mail.id);
        // The push is read without `fhead` and `w`, and its `key` is just the uid. As `addMessage`
        // overwrites the whole row, the known values are carried over; without `w`, `recipientOf`
        // would leave out the suffix when the player answers.
        std::tie(mail.key, mail.fhead, mail.w) = std::tie(before.key, before.fhead, before.w);
    }
    serverTime_ = mail.date;
    // Staff threads are known by "GM" in their id, and their messages get "GM" as sender whatever
    // the number: a push for "GM3" is written by "GM".
    const bool isStaffs = mail.id.find("GM") != std::string::npos;
    const std::string& author = mail.sender.empty() ? mail.id : mail.sender;  // who wrote to his whole guild
    addMessage(mail, {isStaffs ? "GM" : author, mail.date, text});
}

/// A mail that isn't listed yet comes into its list; of any other the newest text and time are shown.
void MailMgr::addMessage(const OlderMail& mail, const OlderMessage& message) {
    // This makes an entry if the mail hasn't been opened yet. `readMail` later replaces the entry
    // with the one from the server.
    opened_[mail.id].con.push_back(message);
    if (const auto list = lists_.find(listOf(mail.type)); list != lists_.end()) {
        // Adds 1 only for a mail that isn't listed. This has to come before the next line, which
        // lists it and would make the test fail.
        list->second.count += !list->second.mail.contains(mail.id);
        list->second.mail[mail.id] = mail;
    }
    changed();
}

// --- What the player does

void MailMgr::readMail(const OlderMail& mail) {
    // Set before the request, so `checkItemRedDotFlag` treats the mail as opened without waiting
    // for the answer.
    selectedKey = mail.id;
    gNetwork->request(
        scope(), ReadOlderMail{mail.id, listOf(mail.type)}, [this](const Reply<ReadOlderMail>& reply) {
            if (!isGranted(reply)) return;
            const OlderMail& read = reply.answer;
            serverTime_ = reply.time;
            opened_[read.id] = read;
            // The row takes over the two marks that the unread and reward checks go by, and keeps
            // its other values. The asked type is used, as it has been through `listOf` already.
            if (const auto list = lists_.find(reply.asked.type); list != lists_.end())
                if (const auto entry = list->second.mail.find(read.id); entry != list->second.mail.end()) {
                    entry->second.fn = read.fn;
                    entry->second.reward_fn = read.reward_fn;
                }
            changed();
        });
}

void MailMgr::writeMail(const OlderMail& to, const std::string& text, Scoped<> sent) {
    // An empty text sends nothing, and `sent` isn't called.
    if (text.empty()) return;
    const std::string self = gLordMgr->getLordUid();
    // A thread with a sender whose id is the player's own is the one in which he writes to his
    // whole guild, so the text goes out as `GuildWide`.
    const bool isGuilds = !to.sender.empty() && to.id == self;
    const int kind = isGuilds ? int(Kind::GuildWide) : to.type;
    gNetwork->request(scope(), WriteOlderMail{text, kind, recipientOf(to)},
                      [this, to, self, isGuilds, sent = std::move(sent)](const Reply<WriteOlderMail>& reply) {
                          if (!isGranted(reply)) return;
                          // The row is built from the thread that was answered, so `type`, `id`
                          // and `w` stay and `addMessage` finds the same list.
                          OlderMail mail = to;
                          mail.key = reply.answer.key;
                          if (!reply.answer.fname.empty()) mail.fname = reply.answer.fname;
                          mail.date = serverTime_ = reply.time;
                          mail.preview = reply.asked.content;
                          mail.sender = isGuilds ? self : "";
                          // The player's own text must not make the thread unread.
                          mail.fn = 1;
                          // The caller hears of it before `addMessage` emits `changed`.
                          sent();
                          addMessage(mail, {self, reply.time, reply.asked.content});
                      });
}

void MailMgr::delMail(int kind, const std::vector<std::string>& mails, Scoped<> deleted) {
    const List* list = this->list(listOf(kind));
    // One waiting reward holds back the whole selection. Ids that aren't in the list count as
    // having none.
    const bool isFull = list && std::ranges::any_of(mails, [list](const std::string& id) {
                            const auto mail = list->mail.find(id);
                            return mail != list->mail.end() && hasReward(mail->second);
                        });
    createMsgBox(scope(), {.text = isFull ? _T("mail_tips3") : _T("word_deleteE", mails.size())},
                 [this, isFull, kind, mails, deleted = std::move(deleted)](const MsgBoxAnswer& answer) {
                     answer.close();
                     // With a reward waiting the box is just a notice, so its answer closes it and
                     // nothing is deleted.
                     if (isFull) return;
                     gNetwork->request(scope(), DeleteOlderMail{kind, mails},
                                       [this, deleted](const Reply<DeleteOlderMail>& reply) {
                                           if (!isGranted(reply)) return;
                                           // The asked values are used, so just what was sent to
                                           // the server is removed here.
                                           remove(reply.asked.type, reply.asked.mails);
                                           deleted();
                                           changed();
                                       });
                 });
}

/// The threads with the staff stay, but lose their texts.
void MailMgr::remove(int kind, const std::vector<std::string>& mails) {
    const auto list = lists_.find(listOf(kind));
    if (list == lists_.end()) return;
    for (const std::string& id : mails) {
        opened_.erase(id);
        // `erase` returns how many it removed, so unlisted ids don't lower the count: with a count
        // of 10 and three ids, two of them listed, 8 remain.
        if (kind != Kind::GM)
            list->second.count -= int(list->second.mail.erase(id));
        else if (const auto thread = list->second.mail.find(id); thread != list->second.mail.end())
            thread->second.preview.clear();
    }
}

/// Resources are counted with the answer.
void MailMgr::getMailReward(const OlderMail& mail, Scoped<> taken) {
    gNetwork->request(scope(), TakeOlderReward{mail.id, mail.type},
                      [this, taken = std::move(taken)](const Reply<TakeOlderReward>& reply) {
                          if (!isGranted(reply)) return;
                          const auto& [id, kind] = std::tie(reply.asked.mail, reply.asked.type);
                          // Tested first, as `opened_[id]` alone would create an empty mail for
                          // one that was never opened. The row below is guarded for the same
                          // reason.
                          if (opened(id)) opened_[id].reward_fn = reply.answer.reward_fn;
                          if (const auto list = lists_.find(kind);
                              list != lists_.end() && list->second.mail.contains(id))
                              list->second.mail[id].reward_fn = reply.answer.reward_fn;
                          // Items are added before the reward view opens and before `changed`, so
                          // whoever reacts to these finds the new amounts.
                          for (const auto& [code, count] : reply.answer.reward.entries())
                              gItemMgr->addItem(code, count.number());
                          gSceneMgr->getScene().openView(GainReward{reply.answer.reward});
                          taken();
                          changed();
                      });
}
