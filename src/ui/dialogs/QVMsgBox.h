#pragma once

#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVButton.h"

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class CheckBox;
class QVMsgBox;
class TextField;

/// Which buttons there are when the caller names none.
enum class MsgBoxType {
    eConfirm,       ///< OK
    eQuery,         ///< OK and cancel
    eUpdateForce,   ///< update
    eUpdateNormal,  ///< enter the game, or update
    eNonWifi,       ///< leave, or update
    eUpdateFinish,  ///< take the reward
    eLvUpVip,       ///< raise the VIP level
    eUseDiamond,    ///< one without words
};
enum class MsgBoxTextType {
    eNormal,
    eRichText,   ///< markup; names and other outside text in it have to be escaped
    eTwoNormal,  ///< with `secondText` below, in green
    eInPut,      ///< with a field to type in
};

struct MsgBoxButton {
    ButtonOptions look;
    bool confirms = false;
};

/// What became of a message box.
struct MsgBoxAnswer {
    int btnTag = 0;           ///< the button, from 1
    bool confirmed = false;   ///< the only button, or the one that says yes
    bool bNotPrompt = false;  ///< not asked: the player has said yes once and for all
    QVMsgBox* box = nullptr;  ///< none when not asked

    /// Buttons leave the box open: whoever has the answer closes it.
    void close() const;
};

struct MsgBoxOptions {
    LabelText text;
    LabelText secondText;
    MsgBoxType type = MsgBoxType::eConfirm;
    MsgBoxTextType textType = MsgBoxTextType::eNormal;
    std::vector<MsgBoxButton> btns;  ///< each takes the place of the type's button, or is one more
    Words titleName = "word_prompt";
    FRAME_STYLE style = FRAME_STYLE::eMin;

    /// Offers not to ask this again; see `PromptMarks`.
    std::string prompt_key;
    Words tipsName = "word_nPrompt";
    Color tipsNameColor = QVColor::ricewhite;
    bool isEnableBtn = false;  ///< the last button waits for that tick

    std::vector<std::pair<std::string, double>> reward_list;  ///< items and counts, for updates
    std::optional<std::string> diamondNum;                    ///< a price on the buttons
    Node* parent = nullptr;                                   ///< none: the scene's UI layer
    std::optional<int> zorder;                                ///< none: over all that was opened before
};

/// Asks the player something.
///
///     createMsgBox(scope(), {.text = "mail_deleteAll", .type = MsgBoxType::eQuery},
///                  [this](const MsgBoxAnswer& answer) {
///                      if (answer.confirmed) deleteAll();
///                      answer.close();
///                  });
class QVMsgBox : public QVCommonFrame {
public:
    explicit QVMsgBox(MsgBoxOptions options);

    Signal<const MsgBoxAnswer&> answered;

    void setString(const Words& text);
    std::string getInputLabel() const;
    const std::vector<QVButton*>& getButtons() const { return buttons_; }
    /// For a yes that comes to nothing, or counts after all: see `PromptMarks`.
    void setConfirmed(bool yes) { confirmed_ = yes; }

protected:
    void createBase() override;
    virtual void createContent();
    virtual void onBtnClicked(int button);
    void onNodeEvent(NodeEvent event) override;

    /// Under the message.
    Node& panel() const { return *panel_; }
    /// The player isn't offered to be left in peace.
    void hideCheckBox();
    void untick();

    MsgBoxOptions box_;

private:
    void createText();
    LabelOptions fitted(const LabelText& text, Color color) const;
    void createButtons();
    void addPrice(QVButton& button) const;
    void createRewards();
    void createCheckBox();
    void onTicked(bool ticked);
    void rememberTick() const;

    Node* panel_ = nullptr;
    Label* message_ = nullptr;
    TextField* input_ = nullptr;
    CheckBox* tick_ = nullptr;
    Label* tickLabel_ = nullptr;
    std::vector<QVButton*> buttons_;
    bool confirmed_ = false;
};

/// Nothing comes back when the player doesn't want to be asked; the answer is there at once then.
/// Without anybody to hear it, every button closes the box.
QVMsgBox* createMsgBox(MsgBoxOptions options);
QVMsgBox* createMsgBox(const Scope& owner, MsgBoxOptions options,
                       std::function<void(const MsgBoxAnswer&)> answered);
