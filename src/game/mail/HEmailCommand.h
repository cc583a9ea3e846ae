#pragma once

#include "game/mail/MailActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

/// The player's mails. The lists are asked for anew after everything that changes them.
class HEmailCommand : public HCommandBase {
public:
    using Mails = std::vector<AllSystemMailDataStruct>;
    /// By their lists: "0", "1", "6" and "7" of `MailType`.
    using Lists = std::map<std::string, Mails>;

    /// Bound: `selectedNums`, how many mails are marked. It is set with every change of what is marked.
    HEmailCommand();

    const Lists& allMailData() const { return allMailData_; }
    /// Of one `MailType`, the newest first and without those of players whom this one has blocked.
    const Mails& mails(int type) const;
    /// Nothing when the mail has left the list.
    const AllSystemMailDataStruct* find(int type, const std::string& mail) const;
    void leaveOutBlocked();
    /// As they were last read, by their ids.
    const std::map<std::string, AM_ReadDataStruct>& readMailData() const { return readMailData_; }

    // --- What the player has marked, in one list at a time
    void select(int type, const std::string& mail, bool selected);
    void selectAll(int type);
    bool isSelected(int type, const std::string& mail) const;
    void cleanSelectedEmails();

    void markSelectedRead(int type) const;
    /// Mails whose reward waits stay, which the player is told.
    void deleteSelected(int type) const;
    void takeSelectedRewards() const;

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
    AllSystemMailDataStruct* toChange(int type, const std::string& mail);
    void changeSelection(const std::function<void()>& change);
    MailIds selected(int type, const std::function<bool(const AllSystemMailDataStruct&)>& wanted) const;
    void hideReward(const std::string& mail);

    Lists allMailData_;
    std::map<std::string, AM_ReadDataStruct> readMailData_;
    std::map<int, std::set<std::string>> isSelect_;  ///< ids, by `MailType`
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
