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

/// The default buttons of a message box.
enum class MsgBoxType {
    eConfirm,       ///< OK
    eQuery,         ///< OK and cancel
    eUpdateForce,   ///< update
    eUpdateNormal,  ///< enter the game, or update
    eNonWifi,       ///< leave, or update
    eUpdateFinish,  ///< take the reward
    eLvUpVip,       ///< raise the VIP level
    eUseDiamond,    ///< one button without a caption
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

/// The player's answer to a message box.
struct MsgBoxAnswer {
    int btnTag = 0;           ///< the button, from 1
    bool confirmed = false;   ///< the player tapped the only button, or the one that confirms
    bool bNotPrompt = false;  ///< no box was shown, because the player chose "don't ask again"
    QVMsgBox* box = nullptr;  ///< null if no box was shown

    /// Closes the box. Its buttons don't, so the receiver of the answer must.
    void close() const;
};

struct MsgBoxOptions {
    LabelText text;
    LabelText secondText;
    MsgBoxType type = MsgBoxType::eConfirm;
    MsgBoxTextType textType = MsgBoxTextType::eNormal;
    std::vector<MsgBoxButton> btns;  ///< each replaces the type's button at its position, or is added
    Words titleName = "word_prompt";
    FRAME_STYLE style = FRAME_STYLE::eMin;

    /// If set, the box offers "don't ask again" under this key; see `PromptMarks`.
    std::string prompt_key;
    Words tipsName = "word_nPrompt";
    Color tipsNameColor = QVColor::ricewhite;
    bool isEnableBtn = false;  ///< the last button is disabled until the check box is ticked
    bool isOfToday = false;    ///< it names a price or attempts of this day, and ends with it

    std::vector<std::pair<std::string, double>> reward_list;  ///< items and counts, for updates
    std::optional<std::string> diamondNum;                    ///< a price on the buttons
    Node* parent = nullptr;                                   ///< null: the scene's UI layer
    std::optional<int> zorder;                                ///< unset: above everything opened before
};

/// Asks the player something, for as long as whoever asks is there.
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
    /// Overrides whether the answer counts as a yes, which decides if "don't ask again" is remembered.
    void setConfirmed(bool yes) { confirmed_ = yes; }

protected:
    void createBase() override;
    virtual void createContent();
    virtual void onBtnClicked(int button);
    void onNodeEvent(NodeEvent event) override;

    /// The panel behind the message.
    Node& panel() const { return *panel_; }
    /// Hides the "don't ask again" check box.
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

/// Shows a message box. If the player chose "don't ask again", it answers at once and returns null. Without a
/// listener, every button closes the box.
QVMsgBox* createMsgBox(MsgBoxOptions options);
QVMsgBox* createMsgBox(const Scope& owner, MsgBoxOptions options,
                       std::function<void(const MsgBoxAnswer&)> answered);
