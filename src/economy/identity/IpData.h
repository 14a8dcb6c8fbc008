#pragma once
/// The country that the player is in, found out by the address of his device. It decides whether his identity must be
/// verified (WithdrawalNeeds.h).
///
///     const std::string country = IpData::instance()->GetCountry();  // "" while nobody knows

#include <string>

#include "engine/json/Fields.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class IpData : public Singleton<IpData> {
    HARVALE_COMPONENT(IpData)
public:
    /// Returns at once. While the country is unknown, each call has it looked up.
    std::string GetCountry();

    /// Both return what is known then. A service that fails leaves it as it was.
    Task<std::string> GetIp();
    Task<std::string> GetCountryByIp();

    /// What the service of countries answers.
    struct IpApiData {
        std::string country_name;

        HARVALE_RECORD(IpApiData, country_name)
    };

protected:
    void OnStart() override { GetCountry(); }

private:
    std::string ip, ipCountry;
    bool isLookingUp = false;
};

}  // namespace harvale
