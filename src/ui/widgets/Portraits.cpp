/*
 * Shows pictures that may have to be fetched first. A sprite starts with a packaged picture or a
 * placeholder, and `RemotePictures` looks for the requested one in its folder before it downloads
 * it. File access runs in the background, and a download is written to the folder only after it
 * could be decoded.
 */
#include "ui/widgets/Portraits.h"

#include "base/Background.h"
#include "base/Digest.h"
#include "base/Files.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"

namespace {

constexpr std::int64_t largestFile = 1 << 20;
constexpr Size portraitSize{80, 80};

bool isOnPictureServer(const std::string& address) {
    const std::string& server = gEdition->pictureServer;
    // Without a configured server nothing may be fetched, yet every address starts with an empty
    // string, hence the first test.
    return !server.empty() && address.starts_with(server);
}

}  // namespace

void RemotePictures::get(const Scope& owner, const std::string& address, std::function<void(Picture)> ready) {
    if (!isOnPictureServer(address)) return;
    const std::string file = folder_ + "/" + md5(address);
    // Carries the file's content from the background step to the one that follows it; it stays
    // empty if there was nothing to read.
    auto kept = std::make_shared<std::optional<std::string>>();
    engine().background().run(
        owner, [kept, file] { *kept = files::read(file); },
        [this, kept, file, address, ready = std::move(ready), &owner] {
            if (!*kept) return download(owner, address, file, ready);
            engine().pictures().decode(owner, std::move(**kept), [=, this, &owner](Picture picture) {
                // A cached file that does not decode is downloaded again, and a good download then
                // replaces it under the same name.
                picture ? ready(std::move(picture)) : download(owner, address, file, ready);
            });
        });
}

void RemotePictures::download(const Scope& owner, const std::string& address, const std::string& file,
                              std::function<void(Picture)> ready) {
    // The progress callback needs the id that `fetch` has yet to return, so both share a slot that
    // is filled afterwards.
    auto id = std::make_shared<Downloader::Id>();
    *id = downloader_.fetch(
        owner, address,
        {.done =
             [&owner, file, ready = std::move(ready)](const std::string& data) {
                 engine().pictures().decode(owner, data, [=, &owner](Picture picture) {
                     if (!picture) return;
                     engine().background().run(
                         owner, [file, data] { files::write(file, data); }, [] {});
                     ready(std::move(picture));
                 });
             },
         .failed =
             [address](const DownloadError& error) { log::info("no picture ", address, ": ", error.text); },
         .progress =
             [this, id, address](const DownloadProgress& progress) {
                 // The expected size stops a large download early, while the size so far catches
                 // one that grows beyond what was announced. Exactly 1048576 still passes.
                 if (std::max(progress.soFar, progress.expected) <= largestFile) return;
                 log::warn("too large a picture: ", address);
                 downloader_.stop(*id);
             }});
}

std::unique_ptr<Sprite> newSpriteFromServer(const std::string& picture, std::function<void(Sprite&)> ready,
                                            std::string_view placeholder) {
    // For a packaged picture `ready` runs before this function returns, so the caller does not
    // hold the sprite yet.
    if (Picture own = engine().pictures().find(picture)) {
        auto sprite = std::make_unique<Sprite>(std::move(own));
        if (ready) ready(*sprite);
        return sprite;
    }
    auto sprite = std::make_unique<Sprite>(placeholder);
    // The request is tied to the sprite's own scope because the callback keeps a plain reference
    // to the sprite. If the address is refused or the download fails, the placeholder stays.
    gRemotePictures->get(sprite->scope(), picture,
                         [&sprite = *sprite, ready = std::move(ready)](Picture arrived) {
                             sprite.setPicture(std::move(arrived));
                             if (ready) ready(sprite);
                         });
    return sprite;
}

std::unique_ptr<Sprite> newHeroImg(const std::string& img, const std::string& head) {
    // Only a plain path may become part of the picture's name: "1005" gives "LordIcon_1005", an
    // empty head "LordIcon_1001".
    const bool isHead = !head.empty() && files::isPlainPath(head);
    auto portrait = newSpriteFromServer(
        img, [](Sprite& sprite) { sprite.setSize(portraitSize); }, "LordIcon_" + (isHead ? head : "1001"));
    portrait->setSize(portraitSize);
    return portrait;
}
