#pragma once

#include "engine/layout/Layout.h"
#include "game/mail/MailRecords.h"
#include "ui/screens/UiBaseNode.h"

#include <functional>
#include <optional>
#include <string_view>

/// What differs between the screens that show a mail.
struct MailReaderOptions {
    /// When the favourite button of an already saved mail is greyed.
    enum class Locks { AtOnce, WhenRead, Never };

    const char* layout;
    bool closesOutside = true;  ///< a tap beside the screen closes it
    Locks savedLocks = Locks::AtOnce;
    bool waitsForAnswer = false;  ///< shows nothing of what was read before
};

/// The screen of one opened mail. Whenever it is opened it asks the server for the mail, and it draws its
/// layout anew with every answer. It has the buttons of these names that its layout has: `btnClose`,
/// `collectBtn`, which saves the mail, and `deleBtn`. The last two close the screen, too.
class MailReaderBase : public UiBaseNode {
public:
    explicit MailReaderBase(MailReaderOptions options) : options_(options) {}

    void refershUI() override;

protected:
    void openMail(const AllSystemMailDataStruct& mail);

    /// What can be seen before the mail is there. `entry()` and `page()` are.
    virtual void showFrame() {}
    virtual void show(const AM_ReadDataStruct& mail) = 0;

    const AllSystemMailDataStruct& entry() const { return entry_; }  ///< as the list showed it
    Layout& page() const { return *page_.get(); }
    void setText(std::string_view label, const Words& text) const;
    /// After the button's tip and action the click sounds.
    void onButton(std::string_view button, std::function<void()> action) const;
    /// A text beside a button. It outlives the screen.
    void showTips(std::string_view button, const char* text) const;

private:
    void build() override;
    void drawPage();
    void readNews() const;
    void bindButtons();

    const MailReaderOptions options_;
    AllSystemMailDataStruct entry_;
    std::optional<AM_ReadDataStruct> mail_;  ///< as it was last read; the command may have forgotten it
    Weak<Layout> page_;
};

/// A reader that the notification `Show` opens:
///
///     class GiftView : public MailReader<SHOW_GIFTVIEW> {
///     public:
///         GiftView() : MailReader({.layout = "giftNode.layout"}) {}
///
///     private:
///         void show(const AM_ReadDataStruct& mail) override { setText("title", translatedText(mail.msgKey));
///         }
///     };
///     const ScreenRow<Mediator<GiftView, void, REFRESH_MAIL>> row{ScreenTable::Common, 40, {sample}};
template <class Show>
class MailReader : public MailReaderBase {
public:
    using ShownBy = Show;
    using MailReaderBase::MailReaderBase;

    void showUI(const Show& show) { openMail(show.options); }
};
