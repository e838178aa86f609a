/*
 * Keeps recent loading times in the profile, under each scene's name and under a common key, and
 * derives from their means what a load should take.
 */
#include "Core/Base/Modules/ModuleHistory.hpp"

#include "Engine/Scene/Templates.hpp"

#include <limits>
#include <numeric>

namespace Corvanne::Core {

namespace {

// Needs at least one time; an empty list would divide 0 by 0.
float Mean(const std::deque<float>& times)
{
    return std::accumulate(times.begin(), times.end(), 0.f) / static_cast<float>(times.size());
}

} // namespace

void ModuleHistory::ReportLoadingTime(const std::string& scene, float elapsed)
{
    auto report = [&](std::string_view key, std::size_t limit) {
        auto& times = _profile->AverageLoadingTime[std::string(key)];
        times.push_back(elapsed);
        // With a limit of 4, adding 5 to 1, 2, 3, 4 leaves 2, 3, 4, 5, whose mean is 3.5.
        if (times.size() > limit)
            times.pop_front();
    };
    report(scene, SceneLoadingTimeEntriesCount);
    report(AverageTimeKey, GeneralLoadingTimeEntriesCount);
}

float ModuleHistory::GetAverageLoadingTime(const std::string& scene) const
{
    auto times = _profile->AverageLoadingTime.find(scene.empty() ? std::string(AverageTimeKey) : scene);
    return times == _profile->AverageLoadingTime.end() ? std::numeric_limits<float>::max() : Mean(times->second);
}

std::vector<std::pair<std::string, float>> ModuleHistory::GetAverageLoadingTimes() const
{
    // The common key lies in the same map, so its mean is among these.
    std::vector<std::pair<std::string, float>> means;
    for (auto& [scene, times] : _profile->AverageLoadingTime)
        means.emplace_back(scene, Mean(times));
    return means;
}

int ModuleHistory::MaskOf(std::string_view layer)
{
    // An unknown layer has the index -1 and so the highest bit, which no test ever finds.
    return static_cast<int>(1u << (static_cast<unsigned>(Layers::Index(layer)) % 32));
}

} // namespace Corvanne::Core
