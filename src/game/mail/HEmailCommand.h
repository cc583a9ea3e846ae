#pragma once

#include "game/mail/MailActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// The player's mails. The lists are asked for anew after everything that changes them.
class HEmailCommand : public HCommandBase {
public:
    /// By their lists: "0", "1", "6" and "7" of `MailType`.
    using Lists = std::map<std::string, std::vector<AllSystemMailDataStruct>>;
    /// Mails that the player has marked: 1 for one with a reward.
    using Selection = std::map<std::string, std::map<std::string, int>>;

    /// Bound: `selectedNums`, how many mails are marked.
    HEmailCommand();

    const Lists& allMailData() const { return allMailData_; }
    /// As they were last read, by their ids.
    const std::map<std::string, AM_ReadDataStruct>& readMailData() const { return readMailData_; }

    const Selection& isSelect() const { return isSelect_; }
    void select(const std::string& type, const std::string& mail, int haveAnnex);
    void unselect(const std::string& type, const std::string& mail);
    void cleanSelectedEmails();

    /// The list shows the mail as read.
    void updateMailData(const std::string& mail, int type);
    /// Mails were marked as favourites, or the player looks at them.
    void onRecvCollectMail();

    void handleMsg(const Reply<Get_All_Email>& reply);
    void handleMsg(const Reply<Read_Email>& reply);
    void handleMsg(const Reply<Look_Email>&) {}
    void handleMsg(const Reply<Get_Email_Reward>& reply);
    void handleMsg(const Reply<Get_Multi_Mail_Reward>& reply);
    void handleMsg(const Reply<Delete_Email>& reply);
    void handleMsg(const Reply<Mark_Emails_Read>& reply);
    void handleMsg(const Reply<Write_Email>& reply);
    void handleMsg(const Reply<Collect_Email>&) { onRecvCollectMail(); }

private:
    void tellSelected();

    Lists allMailData_;
    std::map<std::string, AM_ReadDataStruct> readMailData_;
    Selection isSelect_;
};

class HEmailProxy : public HttpProxyBase<HEmailCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestGetAllEMail(std::optional<double> update_time = {}) const;
    void requestReadEMail(const std::string& mail, int type) const;
    void requestLookEmail(int start, int num, int type) const;
    void requestGetEmailReward(const std::string& mail, int type) const;
    void requestGetAllEmailReward(const MailIds& mails) const;
    void requestDeleteEMail(const MailsByType& mails) const;
    void requestWriteEMail(const Write_Email& mail) const;
    void requestCollectEMail(const std::string& mail, int type) const;
    void requestAllMailIsReadEMail(const std::string& type, const MailIds& mails) const;
};
