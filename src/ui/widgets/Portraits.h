#pragma once

#include "core/Services.h"
#include "engine/drawing/Picture.h"
#include "engine/network/Download.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class Sprite;

/// Pictures that players have put on the picture server. Only what lies there is fetched, each once: the
/// files are kept, under names of their own.
class RemotePictures {
public:
    RemotePictures(Network& network, std::string folder) : downloader_(network), folder_(std::move(folder)) {}

    /// Never called when the picture can't be had.
    void get(const Scope& owner, const std::string& address, std::function<void(Picture)> ready);

private:
    void download(const Scope& owner, const std::string& address, const std::string& file,
                  std::function<void(Picture)> ready);

    Downloader downloader_;
    std::string folder_;
};

inline constexpr Service<RemotePictures> gRemotePictures;

/// A sprite at once: of a picture of ours, or of the placeholder until one from the picture server is there.
/// `ready` is called when the sprite shows what it shall.
std::unique_ptr<Sprite> newSpriteFromServer(const std::string& picture,
                                            std::function<void(Sprite&)> ready = {},
                                            std::string_view placeholder = "DEF_80_80.png");

/// A lord's portrait, 80 x 80: the picture `img` of the picture server, else our head of that id.
std::unique_ptr<Sprite> newHeroImg(const std::string& img, const std::string& head);
