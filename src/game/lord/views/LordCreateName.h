#pragma once

#include "game/lord/LordViewMessages.h"
#include "ui/dialogs/QVMsgBox.h"

/// The dialog in which the player types the lord's new name or nickname. It checks the length, in bytes;
/// all else is the server's to decide. A tap outside doesn't close it.
class LordCreateName : public QVMsgBox {
public:
    explicit LordCreateName(LordNaming naming);

    /// The server has taken the name; the dialog closes next.
    Signal<> createNameFinished;

private:
    void createContent() override;
    void onBtnClicked(int button) override;
    void showRemaining();
    void onCreateNameCallback(const std::string& msg);

    LordNaming naming_;
    TextField* field_ = nullptr;
    Label* remaining_ = nullptr;
};
