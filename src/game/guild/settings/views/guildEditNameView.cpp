/*
 * Lets a leader type a new full or short name and save it once the server has found it free.
 * Ending the input sends a check; the mediator passes the answer to refreshCheck(), which sets
 * canChange_ and shows the verdict. Saving sends the name only while canChange_ is set. The view
 * closes through refershUI(), not on pressing the button.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVTextInput.h"

namespace {

// The captions and the greatest length for one kind of name.
struct NameRules {
    const char *title, *description;
    std::size_t limit;
};
constexpr NameRules shortName{"clan_function_74", "clan_function_85", 3};
constexpr NameRules fullName{"clan_function_73", "clan_function_81", 10};

}  // namespace

/// A new name or tag for the guild. The server says whether it is free before it can be saved.
class guildEditNameView : public GuildScreen<SHOW_GUILD_EDIT_NAME_VIEW> {
public:
    /// The guild has its new name.
    void refershUI() override { removeUI(); }

    void refreshCheck(int code) {
        constexpr int taken = 2;
        // Code 0 is the one answer that permits saving. Code 2 says that the name is taken, and
        // other codes share the general refusal text.
        canChange_ = code == 0;
        page_->part("legalTips").setVisible(canChange_);
        auto& illegal = page_->part<Label>("illegalTips");
        illegal.setVisible(!canChange_);
        // Also set for code 0, which does no harm as the label has just been hidden.
        illegal.setText(code == taken ? "clan_function_80" : "clan_function_79");
    }

private:
    void build() override {
        const GuildNameKind type = options().type;
        // The rules live at namespace scope, so the callbacks below can hold a reference to them
        // after build() returns.
        const NameRules& rules = type == GuildNameKind::Short ? shortName : fullName;
        // Nothing can be saved until an answer has come for this input.
        canChange_ = false;
        page_ = &add(Layout::load("changeNameNode.layout"));
        auto& frame = page_->part<FrameLayout>("frame");
        frame.closeButton().onClicked([this] { removeUI(); });
        frame.title().setText(rules.title);
        page_->part<Label>("editDesc").setText(rules.description);

        Node& place = page_->part("inputPlace");
        auto& input = place.add(createTextInput({.size = place.size(),
                                                 .image = "new_scale9_edit_box_bg_1.png",
                                                 .placeholder = "please_click_input",
                                                 .color = QVColor::ricewhite,
                                                 .limit = rules.limit}));
        input.setName("input");
        input.setAnchor(anchor::leftBottom);
        const auto showLeft = [this, &input, &rules] {
            // Both sizes become int before the subtraction, as unsigned values would wrap round
            // below zero. With a limit of 10 and a size of 4 the label tells 6.
            page_->part<Label>("lastChar")
                .setText(_T("clan_function_78", int(rules.limit) - int(input.text().size())));
        };
        // The field has not changed yet, so the first figure has to be set by hand.
        showLeft();
        input.changed.connect(contentScope(), showLeft);
        // Asks when the input ends and not at each change, which spares the server a request per
        // letter.
        input.ended.connect(contentScope(),
                            [&input, type] { _GPHP<HGuildProxy>()->requestCheckName(input.text(), type); });
        page_->part<QVButton>("btnSave").onClicked([this, &input, type] {
            // Without a good answer from the server the press has no effect.
            if (canChange_) _GPHP<HGuildProxy>()->requestChangeName(input.text(), type);
        });
    }

    Layout* page_ = nullptr;
    bool canChange_ = false;  ///< what was typed last is free
};

namespace {

// Extends the usual mediator by one message: the server's answer to a name check.
class guildEditNameMediator
    : public Mediator<guildEditNameView, REMOVE_GUILD_EDIT_NAME_VIEW, REFRESH_GUILD_EDIT_NAME_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        // Keeps the base's registrations, which this override would otherwise replace.
        Mediator::registerAllNotificationCode();
        // refreshCheck() works through page_, which is null before build(), so the answer is
        // handled just while the view is shown.
        whileShown<REFRESH_CHECK_GUILD_NAME>(
            [this](const auto& check) { getView().refreshCheck(check.code); });
    }
};

const ScreenRow<guildEditNameMediator> row{ScreenTable::Common, 41};

}  // namespace
