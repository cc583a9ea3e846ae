/*
 * Shows one page with a button that asks the server for its state and a label for the answer. The
 * button stays disabled from the request until showAnswer(), so a second tap can't send another
 * request meanwhile.
 */
#include "game/login/StartScene.h"

#include "engine/Engine.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/PushButton.h"
#include "game/ui/LangManager.h"

StartScene::StartScene(std::string server) : server_(std::move(server)), http_(engine().machine().network) {}

StartScene::~StartScene() = default;

void StartScene::onNodeEvent(NodeEvent event) {
    // The node may enter more than once; the page is built only the first time.
    if (event == NodeEvent::Enter && !page_) build();
}

void StartScene::build() {
    page_ = &add(Layout::load("startScene.layout"));
    page_->part<PushButton>("btnServer").onClicked([this] { askServer(); });
}

void StartScene::askServer() {
    page_->part<PushButton>("btnServer").setEnabled(false);
    http_.send(scope(), {.address = server_ + "proxy.php?method=ServerAction.state", .body = ""},
               [this](const HttpAnswer& answer) { showAnswer(answer); });
}

void StartScene::showAnswer(const HttpAnswer& answer) {
    // An answer without a text at info.state gets the "no answer" words, whatever the cause.
    const auto state = answer.json.data["info"]["state"].asText();
    page_->part<Label>("labelServer").setText(state ? _T("start_serverSays", *state) : _T("start_noAnswer"));
    page_->part<PushButton>("btnServer").setEnabled(true);
}
