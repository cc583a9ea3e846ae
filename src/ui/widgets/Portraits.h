#pragma once

#include "core/Services.h"
#include "engine/drawing/Picture.h"
#include "engine/network/Download.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Sprite;

/// Downloads the portraits that players have put on the picture server. It fetches from no other server, and
/// each picture once: the files are cached under names of its own choosing.
class RemotePictures {
public:
    RemotePictures(Network& network, std::string folder) : downloader_(network), folder_(std::move(folder)) {}

    /// Fetches a picture. `ready` is never called if that fails.
    void get(const Scope& owner, const std::string& address, std::function<void(Picture)> ready);

private:
    void download(const Scope& owner, const std::string& address, const std::string& file,
                  std::function<void(Picture)> ready);

    Downloader downloader_;
    std::string folder_;
};

inline constexpr Service<RemotePictures> gRemotePictures;

/// Returns a sprite at once: a packaged picture, or the placeholder until the one from the picture server has
/// arrived. `ready` is called when the sprite shows the final picture.
std::unique_ptr<Sprite> newSpriteFromServer(const std::string& picture,
                                            std::function<void(Sprite&)> ready = {},
                                            std::string_view placeholder = "DEF_80_80.png");

/// A lord's portrait, 80 x 80: the picture `img` from the picture server, else the packaged head `head`.
std::unique_ptr<Sprite> newHeroImg(const std::string& img, const std::string& head);
