#pragma once

#include <string>

namespace Corvanne::Core {

// Sorts what the wallet holds into groups, for the reports.
struct IItemGroupClassifier {
    virtual std::string ClassifyItem(const std::string& item) const = 0;
    virtual ~IItemGroupClassifier() = default;
};

struct ItemGroupClassifierExtension {
    // No group without a classifier.
    static std::string ClassifyItem(const IItemGroupClassifier* classifier, const std::string& item)
    {
        return classifier ? classifier->ClassifyItem(item) : std::string();
    }
};

} // namespace Corvanne::Core
