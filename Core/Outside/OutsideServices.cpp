/*
 * Fills the public members once, in the constructor, from an optional JSON file matched against
 * the member table. Without the file, the defaults of the header stay.
 */
#include "Core/Outside/OutsideServices.hpp"

#include "Engine/Application.hpp"
#include "Engine/Log.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

// These names are the keys of the file. Since unknown keys are refused, a new member has to be
// listed here before the file may mention it.
void OutsideServices::Describe(Utilities::MemberTable& table)
{
    table.Member("Country", &OutsideServices::Country);
    table.Member("ConsentRequired", &OutsideServices::ConsentRequired);
    table.Member("Attribution", &OutsideServices::Attribution);
    table.Member("AdvertisementsAnswer", &OutsideServices::AdvertisementsAnswer);
    table.Member("Failing", &OutsideServices::Failing);
}

OutsideServices::OutsideServices()
{
    constexpr char file[] = "OutsideServices.json";
    Utilities::JsonReader reader(file, {.refuseUnknownKeys = true});
    reader.onError = [](const std::string& problem) { Log::Error(problem); }; // the other members count
    // An unreadable or malformed file ends here as a log entry, so constructing the service
    // doesn't fail.
    try {
        if (auto text = Utilities::SafeFile::Read(Application::DataFolder() / file))
            reader.Read(Utilities::ParseJson(*text, file), *this);
    } catch (const std::exception& problem) {
        Log::Error(problem.what());
    }
}

} // namespace Corvanne::Core
