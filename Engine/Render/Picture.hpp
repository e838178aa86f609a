#pragma once

#include "Engine/Render/PictureSource.hpp"
#include "Engine/Render/Sprite.hpp"

#include <cstdint>
#include <future>
#include <map>
#include <vector>

namespace Corvanne {

// A picture and the textures that were made of it, one for each size at which it is shown.
class Picture {
public:
    explicit Picture(std::shared_ptr<const PictureSource> source, Sprite::Borders borders = {});
    Picture(const Picture&) = delete;
    ~Picture();

    Vector2 NaturalSize() const { return _source->Size(); }
    const Sprite::Borders& Border() const { return _borders; }

    // While the size changes from frame to frame, one of the present textures will do; as soon as it stands still, a
    // new one is made for exactly that size.
    TexturePart At(Vector2 pixels);
    // Makes one ahead of its use, on another thread.
    void Prepare(Vector2 pixels);
    bool IsPreparing() const { return _coming.has_value(); }
    // Takes in what another thread has made, waiting for it if it must. In stepped time it always waits.
    void Arrive(bool wait);
    // Gives back the textures that were not shown since that frame.
    void DropUnused(std::int64_t before);
    // Adds up, by texture, how much of it was shown in the last frame.
    void CountShown(std::map<SDL_Texture*, int>& counts) const;
    // Gives back what lies in a shared texture.
    void Leave(SDL_Texture* page);

private:
    struct Version {
        int width;
        TexturePart part;
        std::int64_t lastUse;
    };
    struct Coming {
        int width;
        std::future<Surface> pixels;
    };
    // A size that was asked for and has no texture yet.
    struct Wish {
        int width;
        int frames;
        std::int64_t last;
    };

    int WidthFor(Vector2 pixels) const;
    Version* Nearest(int width);
    bool StandsStill(int width);
    template <class Test>
    void Drop(Test isMeant);
    // Takes in the pixels that `make` gives. The log tells, once, of a picture that nobody can see.
    template <class Make>
    Version& Keep(int width, Make make);

    std::shared_ptr<const PictureSource> _source;
    Sprite::Borders _borders;
    std::vector<Version> _versions;
    std::vector<Wish> _wishes;
    std::optional<Coming> _coming;
    bool _isProblemTold = false;
};

} // namespace Corvanne
