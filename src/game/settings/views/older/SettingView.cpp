// For developers: the game in the English texts, or in those of the device.

#include "core/MyApp.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "game/settings/SettingsMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#ifndef NDEBUG

namespace {

// Offers two buttons, each of which stores a language and starts the game again. Exists only in
// builds without NDEBUG.
class SettingView : public QVCommonFrame {
public:
    SettingView() : QVCommonFrame({.title = "word_TI", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        // The last number is the button's height as a share of the content's, so this one stands
        // above the other.
        addButton("语言包测试,切换测试语言包", "en", 0.65f);
        addButton("语言包测试,切换默认语言包", LangManager::getDeviceLanguage(), 0.35f);
    }

    void addButton(const char* text, const std::string& language, float height) {
        auto& button = content().add(
            createButton({.images = ButtonImages::plate("green_360_50"), .text = Finished{text}}));
        button.setPosition(content().size().at({0.5f, height}));
        // The language is copied, since the string passed in may be gone by the time of the click.
        // Saving comes before the restart, so that the choice outlasts it.
        button.onClicked([language] {
            gSystemSetting->set(setting::langVersion, language);
            gSystemSetting->saveSetting();
            gApp->restart();
        });
    }
};

const ViewRow<SettingView> row{"app.View.setting.SettingView", LanguageTest{}};

}  // namespace

#endif
