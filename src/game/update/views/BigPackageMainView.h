#pragma once

#include "game/update/DownloadSpeed.h"
#include "game/update/UpdateMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

class Layout;

/// The full package of resources: the player starts its download here, sees how far it has come, and takes a
/// reward when it is complete. Closed, it goes on in the background.
class BigPackageMainView : public QVCommonFrame {
public:
    BigPackageMainView();

    void onClose() override;

private:
    void createBase() override;
    void createRewards();
    void listen();
    void refresh();

    void onButton();
    void startDownload();
    void pause();
    void claimReward();

    void showProgress(const DOWNLOAD_EVENT_PRO& progress);
    void showSize(double done, double all);
    void setDownLoading(bool on);

    Layout* page_ = nullptr;
    bool isDownloading_ = false;
    bool hasPointed_ = false;
    bool hasToldEnd_ = false;  ///< to the statistics
    Weak<Node> wayOut_;        ///< points at the close button while the files arrive: nobody has to wait here
    DownloadSpeed speed_;
};
