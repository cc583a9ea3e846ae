#include "game/mail/HEmailCommand.h"

#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "game/items/ItemsMessages.h"
#include "game/mail/MailMessages.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HEmailCommand, HEmailProxy> row{6};

constexpr const char* selectedNums = "selectedNums";

HEmailCommand::Lists emptyLists() { return {{"0", {}}, {"1", {}}, {"6", {}}, {"7", {}}}; }

const HEmailProxy& proxy() { return *_GPHP<HEmailProxy>(); }

}  // namespace

HEmailCommand::HEmailCommand() : allMailData_(emptyLists()) { cleanSelectedEmails(); }

// --- What the player has marked

void HEmailCommand::tellSelected() {
    std::size_t count = 0;
    for (const auto& [type, mails] : isSelect_) count += mails.size();
    bindData_.set(selectedNums, count);
}
void HEmailCommand::select(const std::string& type, const std::string& mail, int haveAnnex) {
    isSelect_[type][mail] = haveAnnex;
    tellSelected();
}
void HEmailCommand::unselect(const std::string& type, const std::string& mail) {
    isSelect_[type].erase(mail);
    tellSelected();
}
void HEmailCommand::cleanSelectedEmails() {
    isSelect_ = {{"0", {}}, {"1", {}}, {"6", {}}, {"7", {}}};
    tellSelected();
}

// --- Answers

void HEmailCommand::onRecvCollectMail() { proxy().requestGetAllEMail(); }

void HEmailCommand::updateMailData(const std::string& mail, int type) {
    for (AllSystemMailDataStruct& listed : allMailData_[std::to_string(type)]) {
        if (listed.id != mail || listed.isRead != 0) continue;
        listed.isRead = 1;
        return;
    }
}

void HEmailCommand::handleMsg(const Reply<Get_All_Email>& reply) {
    if (reply.answer.mail) {
        allMailData_ = emptyLists();
        readMailData_.clear();
        for (const auto& [type, mails] : *reply.answer.mail) allMailData_[type] = mails;
    }
    _GSN(REFRESH_ALL_MAIL_VIEW{});
}

void HEmailCommand::handleMsg(const Reply<Read_Email>& reply) {
    const AM_ReadDataStruct& mail = readMailData_[reply.answer.mail] = reply.answer;
    _GSN(REFRESH_MAIL{});
    updateMailData(mail.mail, mail.type);
    _GSN(REDTIP_READ_MAIL{mail.mail});
}

/// The resources of the reward have been counted with the answer.
void HEmailCommand::handleMsg(const Reply<Get_Email_Reward>& reply) {
    if (!reply.hasInfo) return;
    _GSN(REFRESH_EMAIL_REWARD_STATE{reply.asked.mail});
    proxy().requestReadEMail(reply.answer.mail, MailType::System);
    if (const Data& reward = reply.answer.reward) {
        for (const auto& [code, count] : reward.entries())
            if (!item::isCurrency(code)) tell(AddItem{code, count.number()});
        gSceneMgr->getScene().openView(GainReward{reward});
    }
    _GSN(PLAY_LVUP_MUSIC{});
}

void HEmailCommand::handleMsg(const Reply<Get_Multi_Mail_Reward>& reply) {
    proxy().requestGetAllEMail();
    if (const Data& rewards = reply.answer.getreward_arr) {
        Data list = Data::list();
        for (const auto& [code, count] : rewards.entries())
            list.append(Data::map({{"itemId", code}, {"num", count}}));
        tell(AddItemNums{list});
    }
    _GSN(REFRESH_EMAIL_ALL_SELECTED_STATE{});
    _GSN(REFRESH_EMAIL_REWARD_STATE{});
    _GSN(PLAY_LVUP_MUSIC{});
}

void HEmailCommand::handleMsg(const Reply<Delete_Email>&) {
    cleanSelectedEmails();
    proxy().requestGetAllEMail();
}

void HEmailCommand::handleMsg(const Reply<Mark_Emails_Read>&) {
    _GSN(REFRESH_FRAMEVIEW{});
    proxy().requestGetAllEMail();
}

void HEmailCommand::handleMsg(const Reply<Write_Email>& reply) {
    if (reply.hasInfo) proxy().requestReadEMail(reply.answer.id, reply.answer.type);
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
