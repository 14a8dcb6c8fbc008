#pragma once
/// Where the game's servers are, and the keys that it shares with them. These are settings of the installation: a file
/// and the environment give them, nothing stands in the code.

#include <string>

#include "engine/json/Fields.h"

namespace harvale {

struct Deployment {
    std::string prod_Domain, test_Domain;                ///< the live and the test API: "https://.../"
    std::string socket_prod_Domain, socket_test_Domain;  ///< their streams: "wss://.../"
    std::string web_prod_Domain;                         ///< the web site that the game links to
    std::string trc20ValidationApi;                      ///< an outside node; the address to check is appended
    std::string publicKey;                               ///< the server's, for score reports, as PEM text
    std::string encryptDecryptPassword;                  ///< pass phrase shared with the web site
    std::string pushAppId;                               ///< the game's name at the push service, a UUID
    std::string supportSite, supportMail;                ///< where players find help: "https://.../" and an address
    std::string chatGroupPage;                           ///< where players chat; "" for nowhere
    std::string ipService;                  ///< answers with the address from which it was asked; "" for none
    std::string countryService;             ///< tells the country of an address, which is appended; "" for none
    std::string cardPurchaseTermsUrl;       ///< of the service that sells currencies by card
    std::string pictureHost;                ///< pictures to share: "https://.../"
    std::string testerDomains;              ///< e-mail domains of the makers' own players, joined by ","; "" for none
    std::string attributionKey;             ///< the game's key at the install-attribution service
    std::string appStoreId;                 ///< the game's number in the store of iPhones
    std::string androidPackage, iosBundle;  ///< the game's names on phones
    std::string appPage;                    ///< an app's page in the store; its package is appended
    std::string linkDomain;                 ///< of the short links that players share: "https://..."
    std::string shortLinkService;           ///< makes them where the device can't: "https://.../"
    std::string shortLinkKey;               ///< the game's key there; "" for no access
    std::string healthArticle;              ///< tells why animals lose health
    std::string pushSite, pushCredential;   ///< where the push service keeps players' tags; "" for no access
    std::string jobsArticle;                ///< a page about taking up jobs: "https://..."
    std::string introFilm;                  ///< greets new players in place of the drone's flight; "" for none

    HARVALE_RECORD(Deployment, prod_Domain, test_Domain, socket_prod_Domain, socket_test_Domain, web_prod_Domain,
                   trc20ValidationApi, publicKey, encryptDecryptPassword, pushAppId, supportSite, supportMail,
                   chatGroupPage, ipService, countryService, cardPurchaseTermsUrl, pictureHost, testerDomains,
                   attributionKey, appStoreId, androidPackage, iosBundle, appPage, linkDomain, shortLinkService,
                   shortLinkKey, jobsArticle, healthArticle, pushSite, pushCredential, introFilm)

    /// One server for everything, as the local one is.
    static Deployment OnOneServer(const std::string& origin);
    /// Takes what the file gives (a JSON object, which may be missing) and then what the environment gives:
    /// HARVALE_PUBLICKEY sets `publicKey`, and so on.
    void Override(const std::string& file);

    /// The one in use.
    static const Deployment& Current();
    static void Use(Deployment next);
};

}  // namespace harvale
