#pragma once
/// Looks up the player's country by his IP address. The country decides whether his identity must be verified
/// (WithdrawalNeeds.h).
///
///     const std::string country = IpData::instance()->GetCountry();  // "" while it is unknown

#include <string>

#include "engine/json/Fields.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class IpData : public Singleton<IpData> {
    HARVALE_COMPONENT(IpData)
public:
    /// Returns the country at once. While it is unknown, returns "" and starts a lookup unless one is running.
    std::string GetCountry();

    /// Look up the IP address or the country. If the service fails, they return the last known value.
    Task<std::string> GetIp();
    Task<std::string> GetCountryByIp();

    /// Reply of the service that finds the country of an IP address.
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
