#include "Engine/Render/Picture.hpp"

#include "Engine/Log.hpp"
#include "Engine/Render/Textures.hpp"
#include "Engine/Screen.hpp"

#include <SDL2/SDL.h>

namespace Corvanne {

namespace {

// For how many frames a size has to stay the same before a texture is made for it.
constexpr int StillFrames = 4;
// A texture of this share of the wanted size or more is not yet disturbingly blurred.
constexpr float GoodEnough = 0.7f;
// From this width on, nobody sees that a texture is a pixel too narrow or too broad, and making another takes longer
// than a frame.
constexpr int LargeWidth = 500;

} // namespace

Picture::Picture(std::shared_ptr<const PictureSource> source, Sprite::Borders borders)
    : _source(std::move(source)), _borders(borders)
{
    Textures::All().push_back(this);
}

Picture::~Picture()
{
    DropUnused(std::numeric_limits<std::int64_t>::max());
    std::erase(Textures::All(), this);
}

int Picture::WidthFor(Vector2 pixels) const
{
    auto size = _source->Size();
    float width = std::max(pixels.x, pixels.y * size.x / size.y);
    // What is larger than the screen is seen in parts.
    float screen = std::max(Screen::Size().x, Screen::Size().y) * std::min(1.f, size.x / size.y);
    return static_cast<int>(
        std::clamp(std::round(std::min(width, screen)), 1.f, static_cast<float>(_source->MaximumWidth())));
}

Picture::Version* Picture::Nearest(int width)
{
    auto distance = [&](const Version& version) {
        // A larger one shrinks well, a smaller one gets blurred.
        return version.width >= width ? version.width - width : 4 * (width - version.width);
    };
    auto nearest = std::ranges::min_element(_versions, {}, distance);
    return nearest == _versions.end() ? nullptr : &*nearest;
}

bool Picture::StandsStill(int width)
{
    auto now = Textures::Frame();
    std::erase_if(_wishes, [&](auto& wish) { return wish.last < now - 1; });
    auto known = std::ranges::find(_wishes, width, &Wish::width);
    if (known == _wishes.end()) {
        _wishes.push_back({width, 1, now});
        return false;
    }
    if (std::exchange(known->last, now) != now)
        ++known->frames;
    return known->frames >= StillFrames;
}

TexturePart Picture::At(Vector2 pixels)
{
    if (_source->Texture())
        return _source->Texture();
    int width = WidthFor(pixels);
    Arrive(false);
    auto nearest = Nearest(width);
    bool isPatient = Textures::IsPatient() || _source->IsFromOutside();
    if (!nearest && _coming && !isPatient) {
        Arrive(true);
        nearest = Nearest(width);
    }
    bool isTooSmall = !nearest || nearest->width < width * GoodEnough;
    if (isTooSmall) {
        // What begins small is about to grow to its usual size.
        int usual = WidthFor(NaturalSize() * Textures::CanvasScale());
        if (nearest || width < usual * (1 - GoodEnough))
            width = std::max(width, usual);
    }
    if (isTooSmall || (std::abs(nearest->width - width) > (width < LargeWidth ? 0 : 1) && StandsStill(width))) {
        if (isPatient || (!isTooSmall && Textures::InBackground()))
            Prepare({static_cast<float>(width), 0});
        else
            nearest = &Keep(width, [&] { return _source->Make(width); });
    }
    if (!nearest)
        return Textures::Nothing();
    nearest->lastUse = Textures::Frame();
    return nearest->part;
}

void Picture::Prepare(Vector2 pixels)
{
    int width = WidthFor(pixels);
    if (_coming || std::ranges::find(_versions, width, &Version::width) != _versions.end())
        return;
    std::packaged_task<Surface()> work([source = _source, width] { return source->Make(width); });
    _coming = Coming{width, work.get_future()};
    Textures::Work(std::move(work));
}

void Picture::Arrive(bool wait)
{
    bool isPatient = !wait && Textures::InBackground();
    if (!_coming || (isPatient && _coming->pixels.wait_for(std::chrono::seconds(0)) != std::future_status::ready))
        return;
    auto coming = std::exchange(_coming, std::nullopt);
    Keep(coming->width, [&] { return coming->pixels.get(); });
}

template <class Make>
Picture::Version& Picture::Keep(int width, Make make)
{
    auto size = _source->Size();
    Surface pixels;
    std::string problem;
    try {
        pixels = make();
        // A faint shadow vanishes when it is tiny, and the first size never is.
        if (_versions.empty() && !_source->Name().empty() && IsBlank(*pixels))
            problem = " shows nothing";
    } catch (const std::exception& failure) {
        // Thrown on, it would switch off whoever shows the picture, and with them all that they show later.
        int height = static_cast<int>(std::ceil(size.y * static_cast<float>(width) / size.x));
        pixels.reset(SDL_CreateRGBSurfaceWithFormat(0, width + 2, height + 2, 32, SDL_PIXELFORMAT_RGBA32));
        problem = std::string(" can't be drawn: ") + failure.what();
    }
    if (!problem.empty() && !std::exchange(_isProblemTold, true))
        Log::Warning(_source->Name() + problem);
    auto part = Textures::Upload(*pixels);
    // The last row of pixels may be covered only in part.
    Vector2 exact{static_cast<float>(width), size.y * static_cast<float>(width) / size.x};
    part.Uv.width *= exact.x / part.Size.x;
    part.Uv.height *= exact.y / part.Size.y;
    part.Size = exact;
    std::erase_if(_wishes, [&](auto& wish) { return wish.width == width; });
    return _versions.emplace_back(width, part, Textures::Frame());
}

template <class Test>
void Picture::Drop(Test isMeant)
{
    std::erase_if(_versions, [&](auto& version) {
        if (!isMeant(version))
            return false;
        Textures::Free(version.part);
        return true;
    });
}

void Picture::DropUnused(std::int64_t before)
{
    Drop([&](auto& version) { return version.lastUse < before; });
}

void Picture::CountShown(std::map<SDL_Texture*, int>& counts) const
{
    for (auto& version : _versions)
        counts[version.part.Texture] += version.lastUse >= Textures::Frame() - 1;
}

void Picture::Leave(SDL_Texture* page)
{
    Drop([&](auto& version) { return version.part.Texture == page; });
}

} // namespace Corvanne
