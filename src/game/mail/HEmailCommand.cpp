/*
 * Holds the player's mail lists and marks, sends mail requests through HEmailProxy and takes in
 * their answers. A request changes nothing here by itself: its answer reaches a handleMsg, which
 * updates the shared lists or asks for them anew, and messages sent with _GSN tell the views. A
 * new set of lists replaces the old one, is sorted and loses the mails of blocked players. Marks
 * are kept apart from the lists as ids, and they change only through changeSelection, so that the
 * bound count agrees with them.
 */
#include "game/mail/HEmailCommand.h"

#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "game/chat/ChatMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/mail/MailMessages.h"
#include "game/mail/SendMailMessages.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace {

const HttpRow<HEmailCommand, HEmailProxy> row{6};

constexpr const char* selectedNums = "selectedNums";

// leaveOutBlocked reads the list of MailType::Player with at(), which throws when the key is
// absent, so that list must be among these.
HEmailCommand::Lists emptyLists() { return {{"0", {}}, {"1", {}}, {"6", {}}, {"7", {}}}; }

const HEmailProxy& proxy() { return *_GPHP<HEmailProxy>(); }

}  // namespace

HEmailCommand::HEmailCommand() : allMailData_(emptyLists()) { cleanSelectedEmails(); }

// --- The lists

const HEmailCommand::Mails& HEmailCommand::mails(int type) const {
    // Static, because the caller gets a reference that has to outlive the call.
    static const Mails none;
    const auto list = allMailData_.find(std::to_string(type));
    return list == allMailData_.end() ? none : list->second;
}

// The pointer leads into the list itself, so it must not be kept past the next answer with new
// lists or the next removal of blocked mails.
const AllSystemMailDataStruct* HEmailCommand::find(int type, const std::string& mail) const {
    const Mails& list = mails(type);
    const auto found = std::ranges::find(list, mail, &AllSystemMailDataStruct::id);
    return found == list.end() ? nullptr : &*found;
}
AllSystemMailDataStruct* HEmailCommand::toChange(int type, const std::string& mail) {
    return const_cast<AllSystemMailDataStruct*>(find(type, mail));
}

void HEmailCommand::leaveOutBlocked() {
    // Without an answer about blocked players, nobody counts as blocked.
    const std::set<std::string> blocked = ask(BlockedPlayers{}).value_or(std::set<std::string>{});
    std::erase_if(allMailData_.at(std::to_string(MailType::Player)),
                  [&](const AllSystemMailDataStruct& mail) { return blocked.contains(mail.uid); });
    // Marks of mails that are no longer in their lists go too, whether blocked or absent from a
    // new answer; otherwise they would still be counted.
    changeSelection([this] {
        for (auto& [type, ids] : isSelect_)
            std::erase_if(ids, [this, type = type](const std::string& id) { return !find(type, id); });
    });
}

// Both lists are searched, so a mail that stands in both loses its reward flag in each.
void HEmailCommand::hideReward(const std::string& mail) {
    for (const int type : {MailType::System, MailType::Saved})
        if (AllSystemMailDataStruct* listed = toChange(type, mail)) listed->haveAnnex = 0;
}

// --- What the player has marked

void HEmailCommand::changeSelection(const std::function<void()>& change) {
    change();
    std::size_t count = 0;
    for (const auto& [type, ids] : isSelect_) count += ids.size();
    bindData_.set(selectedNums, count);
}
void HEmailCommand::select(int type, const std::string& mail, bool selected) {
    changeSelection(
        [&] { selected ? (void)isSelect_[type].insert(mail) : (void)isSelect_[type].erase(mail); });
}
void HEmailCommand::selectAll(int type) {
    changeSelection([&] {
        for (const AllSystemMailDataStruct& mail : mails(type)) isSelect_[type].insert(mail.id);
    });
}
bool HEmailCommand::isSelected(int type, const std::string& mail) const {
    const auto ids = isSelect_.find(type);
    return ids != isSelect_.end() && ids->second.contains(mail);
}
void HEmailCommand::cleanSelectedEmails() {
    changeSelection([this] { isSelect_.clear(); });
}

// Goes by the list, so the ids come in its order and a mark without a listed mail is left out.
MailIds HEmailCommand::selected(int type,
                                const std::function<bool(const AllSystemMailDataStruct&)>& wanted) const {
    MailIds ids;
    for (const AllSystemMailDataStruct& mail : mails(type))
        if (isSelected(type, mail.id) && wanted(mail)) ids.push_back(mail.id);
    return ids;
}

void HEmailCommand::markSelectedRead(int type) const {
    proxy().requestAllMailIsReadEMail(std::to_string(type), selected(type, [](const auto&) { return true; }));
}

void HEmailCommand::deleteSelected(int type) const {
    // A haveAnnex of 1 is a waiting reward. With one such mail and one without marked, the message
    // is shown and only the second is put in the request.
    const auto isEmptied = [](const AllSystemMailDataStruct& mail) { return mail.haveAnnex != 1; };
    if (!selected(type, std::not_fn(isEmptied)).empty()) showMsg("mail_function_385");
    proxy().requestDeleteEMail({{std::to_string(type), selected(type, isEmptied)}});
}

// Looks at the system list alone; with nothing to take there, a message replaces the request.
void HEmailCommand::takeSelectedRewards() const {
    const MailIds full =
        selected(MailType::System, [](const AllSystemMailDataStruct& mail) { return mail.haveAnnex == 1; });
    full.empty() ? showMsg("mail_tips1") : proxy().requestGetAllEmailReward(full);
}

// --- Answers

void HEmailCommand::onRecvCollectMail() { proxy().requestGetAllEMail(); }

void HEmailCommand::handleMsg(const Reply<Get_All_Email>& reply) {
    if (reply.answer.mail) {
        // Reached for an empty map too, which empties the lists, whereas an answer without mail
        // leaves lists, read mails and marks as they were.
        allMailData_ = emptyLists();
        readMailData_.clear();
        for (const auto& [type, mails] : *reply.answer.mail) allMailData_[type] = mails;
        for (const int type : {MailType::System, MailType::Report})
            std::erase_if(allMailData_[std::to_string(type)],
                          [type](const AllSystemMailDataStruct& mail) { return mail.type != type; });
        for (auto& [type, mails] : allMailData_)
            std::ranges::sort(mails, [](const auto& a, const auto& b) {
                // The times are compared crosswise and the ids straight: time 9 comes before 5,
                // and at equal times the smaller id is first, which keeps the order the same from
                // one answer to the next.
                return std::tie(b.time, a.id) < std::tie(a.time, b.id);
            });
        leaveOutBlocked();
    }
    _GSN(REFRESH_ALL_MAIL_VIEW{});
}

void HEmailCommand::handleMsg(const Reply<Read_Email>& reply) {
    // The answer is stored before the message goes out, so that it can already be found in
    // readMailData.
    const AM_ReadDataStruct& mail = readMailData_[reply.answer.mail] = reply.answer;
    _GSN(REFRESH_MAIL{});
    if (AllSystemMailDataStruct* listed = toChange(mail.type, mail.mail)) listed->isRead = 1;
    _GSN(REDTIP_READ_MAIL{mail.mail});
}

/// The resources of the reward have been counted with the answer.
void HEmailCommand::handleMsg(const Reply<Get_Email_Reward>& reply) {
    if (!reply.hasInfo) return;
    hideReward(reply.asked.mail);
    _GSN(REFRESH_EMAIL_REWARD_STATE{reply.asked.mail});
    // Taking the reward also asks to read the mail; the answer to that sets isRead.
    proxy().requestReadEMail(reply.answer.mail, MailType::System);
    if (const Data& reward = reply.answer.reward) {
        for (const auto& [code, count] : reward.entries())
            if (!item::isCurrency(code)) gItemMgr->addItem(code, count.number());
        gSceneMgr->getScene().openView(GainReward{reward});
    }
    _GSN(PLAY_LVUP_MUSIC{});
}

void HEmailCommand::handleMsg(const Reply<Get_Multi_Mail_Reward>& reply) {
    // The flags go at once, without waiting for the lists asked for next.
    for (const std::string& mail : reply.asked.mail) hideReward(mail);
    proxy().requestGetAllEMail();
    if (const Data& rewards = reply.answer.getreward_arr) {
        std::vector<SyncItem> gains;
        for (const auto& [code, count] : rewards.entries()) gains.push_back({code, count.number()});
        _GPHC<HItemsCommand>()->addItemNums(gains, true);
    }
    _GSN(REFRESH_EMAIL_ALL_SELECTED_STATE{});
    _GSN(REFRESH_EMAIL_REWARD_STATE{});
    _GSN(PLAY_LVUP_MUSIC{});
}

void HEmailCommand::handleMsg(const Reply<Delete_Email>&) {
    // Mails that stayed because of their reward lose their marks as well.
    cleanSelectedEmails();
    proxy().requestGetAllEMail();
}

void HEmailCommand::handleMsg(const Reply<Mark_Emails_Read>&) {
    _GSN(REFRESH_FRAMEVIEW{});
    proxy().requestGetAllEMail();
}

void HEmailCommand::handleMsg(const Reply<Write_Email>& reply) {
    // Sent in either case; only an answer with info names a mail to read and leads to new lists.
    _GSN(REMOVE_SENDMAILVIEW{});
    if (!reply.hasInfo) return;
    proxy().requestReadEMail(reply.answer.id, reply.answer.type);
    proxy().requestGetAllEMail();
}

void HEmailProxy::requestGetAllEMail(std::optional<double> update_time) const {
    sendMsg(Get_All_Email{update_time});
}
void HEmailProxy::requestReadEMail(const std::string& mail, int type) const {
    sendMsg(Read_Email{mail, type});
}
void HEmailProxy::requestLookEmail(int start, int num, int type) const {
    sendMsg(Look_Email{start, num, type});
}
void HEmailProxy::requestGetEmailReward(const std::string& mail, int type) const {
    sendMsg(Get_Email_Reward{mail, type});
}
void HEmailProxy::requestGetAllEmailReward(const MailIds& mails) const {
    sendMsg(Get_Multi_Mail_Reward{mails});
}
void HEmailProxy::requestDeleteEMail(const MailsByType& mails) const { sendMsg(Delete_Email{mails}); }
void HEmailProxy::requestWriteEMail(const Write_Email& mail) const { sendMsg(mail); }
void HEmailProxy::requestCollectEMail(const std::string& mail, int type) const {
    sendMsg(Collect_Email{mail, type});
}
void HEmailProxy::requestAllMailIsReadEMail(const std::string& type, const MailIds& mails) const {
    sendMsg(Mark_Emails_Read{{{type, mails}}});
}
