#pragma once
/// A self-signed certificate for "localhost" and "farm.example", made anew for each test program.

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <string>

namespace harvale {

struct TestCertificate {
    std::string certificateFile;
    std::string keyFile;

    static const TestCertificate& Get() {
        static const TestCertificate certificate =
            Make(std::filesystem::temp_directory_path().string() + "/harvale-test-" + std::to_string(getpid()));
        return certificate;
    }

    ~TestCertificate() {
        std::filesystem::remove(certificateFile);
        std::filesystem::remove(keyFile);
    }

private:
    static TestCertificate Make(const std::string& path) {
        const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
        const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
        X509_set_version(certificate.get(), 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
        X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
        X509_set_pubkey(certificate.get(), key.get());
        X509_NAME* name = X509_get_subject_name(certificate.get());
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1, -1, 0);
        X509_set_issuer_name(certificate.get(), name);
        X509_EXTENSION* hosts =
            X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost,DNS:farm.example");
        X509_add_ext(certificate.get(), hosts, -1);
        X509_EXTENSION_free(hosts);
        X509_sign(certificate.get(), key.get(), EVP_sha256());

        WriteFile(path + ".crt", [&](FILE* file) { PEM_write_X509(file, certificate.get()); });
        WriteFile(path + ".key",
                  [&](FILE* file) { PEM_write_PrivateKey(file, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
        return {path + ".crt", path + ".key"};
    }

    template <class Write>
    static void WriteFile(const std::string& path, Write write) {
        FILE* file = std::fopen(path.c_str(), "w");
        write(file);
        std::fclose(file);
    }
};

}  // namespace harvale
