/*
 * Answers consent questions from local data: an optional JSON file says whether consent is
 * required and for which country, and the preferences hold earlier choices. Initialize builds the
 * list of consents; ShowFirstLayer hands that list to the panel and replaces it with the answer.
 * Until Initialize has run, the panel gets an empty list.
 */
#include "Core/App/ConsentFlow/Usercentrics/LocalConsentPlatform.hpp"

#include "Core/App/ConsentFlow/Usercentrics/ConsentLayerPanel.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

namespace {

constexpr char FileName[] = "OutsideServices.json";

struct OutsideServices {
    bool ConsentRequired = false;
    std::string Country = "NA";

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("ConsentRequired", &OutsideServices::ConsentRequired);
        table.Member("Country", &OutsideServices::Country);
    }
};

// The platform remembers what the player chose.
std::string KeyOf(const std::string& service) { return "Consent." + service; }

} // namespace

LocalConsentPlatform::LocalConsentPlatform() = default;
LocalConsentPlatform::~LocalConsentPlatform() = default;

Task<ConsentReadyStatus> LocalConsentPlatform::Initialize(std::string)
{
    OutsideServices services;
    if (auto text = Utilities::SafeFile::Read(Application::DataFolder() / FileName)) {
        Utilities::JsonReader reader(FileName);
        reader.Read(Utilities::ParseJson(*text, FileName), services);
    }
    // A second Initialize starts afresh instead of listing each service twice.
    _consents.clear();
    // Without a stored choice the default is the opposite of ConsentRequired: false makes both
    // services start as granted, true as refused.
    for (std::string id :
         {UsercentricsConsentConstants::FirebaseVendorId, UsercentricsConsentConstants::AdjustVendorId})
        _consents.push_back({id, Preferences::GetBool(KeyOf(id), !services.ConsentRequired)});
    co_return {_consents, services.ConsentRequired, services.Country};
}

Task<ConsentUserResponse> LocalConsentPlatform::ShowFirstLayer()
{
    auto panel = co_await _panel->LoadPanel();
    auto response = co_await panel->ShowAndWaitForResult(_consents);
    // The answer goes to memory and to the preferences, where the next Initialize finds it under
    // the same key.
    _consents = response.Consents;
    for (auto& consent : _consents)
        Preferences::SetBool(KeyOf(consent.TemplateId), consent.Status);
    co_return response;
}

} // namespace Corvanne::Core
