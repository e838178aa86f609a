// What a check of the pack has found, by the level's place in the list.
#pragma once

#include "LevelEditor/Rules.hpp"

#include <string>
#include <vector>

namespace Corvanne::LevelEditor {

struct INonValidData {
    int LevelNumber; // 0 stands for the whole pack
    std::string Message;

    INonValidData(int levelNumber, std::string message) : LevelNumber(levelNumber), Message(std::move(message)) {}
    virtual ~INonValidData() = default;
};

// Pictures that the level may not use, or whose tiles fill no box.
struct NonValidSkinsData final : INonValidData {
    std::vector<SkinType> SkinTypes;

    NonValidSkinsData(int levelNumber, std::vector<SkinType> skinTypes, std::string message = {})
        : INonValidData(levelNumber, std::move(message)), SkinTypes(std::move(skinTypes))
    {
    }
};

struct NonValidDataMessage final : INonValidData {
    using INonValidData::INonValidData;
};

} // namespace Corvanne::LevelEditor
