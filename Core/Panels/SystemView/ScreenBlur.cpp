/*
 * Takes a picture of the screen without the ignored layers and blurs it on the CPU. Blur() shrinks
 * the picture, smooths it several times and turns the result into a sprite. The small size keeps
 * the smoothing cheap, as its cost grows with the number of pixels. The last result is also held
 * in _blurredTexture until Release(), Dispose() or the next blur.
 */
#include "Core/Panels/SystemView/ScreenBlur.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Panels/Components/CameraCullingExtensions.hpp"
#include "Engine/Render/Renderer.hpp"

#include <SDL.h>

namespace Corvanne::Core {

namespace {

// How many pixels of the screen become one of the picture.
int Reduction(DownSamplingRate rate) { return rate <= DownSamplingRate::x1 ? 1 : 1 << (static_cast<int>(rate) - 1); }

// Red, green and blue without alpha, row by row.
struct Pixels {
    int width, height;
    std::vector<std::array<std::uint16_t, 3>> colors;
    auto& At(int x, int y) { return colors[static_cast<std::size_t>(y * width + x)]; }
};

// The mean colour of every square of the surface.
Pixels Shrink(const SDL_Surface& screen, int step)
{
    // An unfinished square at the right or lower edge is dropped: 1918 pixels at step 4 give 479,
    // and the last 2 columns are left out.
    Pixels small{std::max(screen.w / step, 1), std::max(screen.h / step, 1), {}};
    small.colors.resize(static_cast<std::size_t>(small.width * small.height));
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            std::array<int, 3> sum{};
            for (int v = 0; v < step; ++v) {
                // Rows are found by the pitch, since a surface may have padding after its last
                // pixel. Each pixel takes 4 bytes, of which the first 3 are summed.
                auto row = static_cast<const std::uint8_t*>(screen.pixels) + (y * step + v) * screen.pitch;
                for (int u = 0; u < step; ++u)
                    for (int c = 0; c < 3; ++c)
                        sum[c] += row[(x * step + u) * 4 + c];
            }
            for (int c = 0; c < 3; ++c)
                small.At(x, y)[c] = static_cast<std::uint16_t>(sum[c] / (step * step));
        }
    return small;
}

// Every pixel becomes the mean of its neighbours along one direction.
void Smooth(Pixels& pixels, int radius, int dx, int dy)
{
    // Read from a copy, or pixels that are already smoothed would flow into their neighbours.
    auto before = pixels;
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            for (int c = 0; c < 3; ++c) {
                int sum = 0;
                // Positions beyond the edge count as the edge pixel, so the divisor stays the
                // same. With radius 2 there are 5 samples, and at x = 0 the first pixel counts
                // three times.
                for (int i = -radius; i <= radius; ++i)
                    sum += before.At(std::clamp(x + i * dx, 0, pixels.width - 1),
                                     std::clamp(y + i * dy, 0, pixels.height - 1))[c];
                pixels.At(x, y)[c] = static_cast<std::uint16_t>(sum / (2 * radius + 1));
            }
}

// Every pixel becomes a square of that size.
Surface ToSurface(Pixels& pixels, int size)
{
    Surface surface(
        SDL_CreateRGBSurfaceWithFormat(0, pixels.width * size, pixels.height * size, 32, SDL_PIXELFORMAT_RGBA32));
    if (!surface)
        throw std::runtime_error(std::string("There is no room for the blurred screen: ") + SDL_GetError());
    for (int y = 0; y < surface->h; ++y) {
        auto row = static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < surface->w; ++x) {
            for (int c = 0; c < 3; ++c)
                row[x * 4 + c] = static_cast<std::uint8_t>(pixels.At(x / size, y / size)[c]);
            row[x * 4 + 3] = 255;
        }
    }
    return surface;
}

} // namespace

Sprite ScreenBlur::CaptureScreenshotAndBlurIt() { return Blur(CaptureScreenshot()); }

Sprite ScreenBlur::CaptureScreenshot()
{
    if (!Renderer::IsRunning())
        return {};
    std::vector<std::pair<Handle<Camera>, int>> masks;
    if (auto base = _history->BaseCamera()) {
        for (auto& stacked : base->Overlays)
            if (stacked)
                masks.emplace_back(stacked, stacked->CullingMask);
        masks.emplace_back(base, base->CullingMask);
    }
    // All masks are stored before the first one changes, so what is put back is the state from
    // before the capture.
    for (auto& [camera, mask] : masks)
        for (auto& layer : _commonConfig->BlurIgnoreLayers)
            if (!_history->IsBlurIgnoreLayerCulling(layer))
                CameraCullingExtensions::LayerCullingHide(*camera, layer);
    // Runs when the function is left, thus after the snapshot is taken and also if it throws.
    Subscription restore([&] {
        for (auto& [camera, mask] : masks)
            camera->CullingMask = mask;
    });
    return Renderer::Snapshot();
}

Sprite ScreenBlur::Blur(const Sprite& screenshot)
{
    if (!screenshot)
        return {};
    // Two reductions of 2 give 2 * 2 * 2 = 8, so 64 screen pixels become one.
    auto step = 2 * Reduction(_commonConfig->BlurDownSamplingRate) * Reduction(_commonConfig->BlurReductionRate);
    auto pixels = Shrink(*Renderer::PixelsOf(screenshot), step);
    // A factor of 1.5 gives radius 3. The lower limit of 1 keeps at least the direct neighbours in
    // the mean.
    auto radius = std::max(static_cast<int>(std::lround(2 * _commonConfig->BlurFactor)), 1);
    // The more detail is wanted, the more often it is smoothed.
    for (int i = 0; i < _commonConfig->BlurIterations * static_cast<int>(_commonConfig->BlurMode); ++i) {
        // One pass across and one down come close to the mean of a whole square with far fewer
        // reads: at radius 3, 14 for each pixel instead of 49.
        Smooth(pixels, radius, 1, 0);
        Smooth(pixels, radius, 0, 1);
    }
    // The screen stretches pictures smoothly, so sharp squares are part of the picture.
    bool isSharp = _commonConfig->BlurFilterMode == FilterMode::Point;
    // Sharp squares are drawn at nearly the screen's size; otherwise the picture stays small.
    _blurredTexture = Sprite::FromPixels(ToSurface(pixels, isSharp ? step : 1));
    return _blurredTexture;
}

// Scaling to zero hides the cover without deactivating it. The node may be gone by the time the
// handle is released, hence the check.
Subscription ScreenBlur::LeaveOut(Node& cover)
{
    auto scale = cover.LocalScale();
    cover.SetLocalScale({0, 0});
    return Subscription([cover = Handle(cover), scale] {
        if (cover)
            cover->SetLocalScale(scale);
    });
}

void ScreenBlur::Release(const Sprite& texture)
{
    // An unexpected sprite is only reported; the held one is dropped all the same.
    if (texture != _blurredTexture)
        Log::Error("[ERROR][ScreenBlur]: Trying to release unexpected blur texture");
    _blurredTexture = {};
}

} // namespace Corvanne::Core
