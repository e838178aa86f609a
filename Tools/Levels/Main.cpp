// Makes the level packs from their plans: levels PLAN… --to FOLDER [--deals N] [--threads N]
// The same plan always gives the same boards. They replace what stands in the folder, boards made by hand included.
#include "Tools/Levels/Pack.hpp"

#include <fmt/format.h>

int main(int count, char** arguments)
try {
    using namespace Corvanne::Gameplay::Levels;
    std::filesystem::path folder;
    int deals = 20, threads = 4;
    std::vector<std::filesystem::path> plans;
    for (int i = 1; i < count; ++i) {
        std::string word = arguments[i];
        if (!word.starts_with("--")) {
            plans.emplace_back(word);
            continue;
        }
        if (i + 1 == count)
            throw std::invalid_argument(word + " needs a value");
        std::string value = arguments[++i];
        if (word == "--deals")
            deals = std::stoi(value);
        else if (word == "--threads")
            threads = std::stoi(value);
        else if (word == "--to")
            folder = value;
        else
            throw std::invalid_argument(word + " is not an option");
    }
    if (plans.empty() || folder.empty())
        throw std::invalid_argument("levels PLAN… --to FOLDER [--deals N] [--threads N]");
    for (auto& plan : plans) {
        Pack pack(plan);
        pack.Find(deals, threads);
        pack.Write(folder);
    }
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
