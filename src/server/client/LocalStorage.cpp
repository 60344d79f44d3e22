/*
 * Keeps both keys of the credentials as one JSON text under one secret, and the username and
 * password as two secrets of their own. The secret names and the field names in StoredCredentials
 * are the storage format: if one changes, what a device has already stored is no longer found.
 */
#include "server/client/LocalStorage.h"

#include "foundation/base/SecretStore.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "server/client/JWTRequestHandler.h"

namespace {

constexpr const char* CredentialsKey = "BRISQUEL_JWT_CREDENTIALS_STORAGE_KEY";
constexpr const char* UsernameKey = "BRISQUEL_JWT_LOGIN_INFO_STORAGE_KEY_USERNAME";
constexpr const char* PasswordKey = "BRISQUEL_JWT_LOGIN_INFO_STORAGE_KEY_PASSWORD";

// The fields are optional so that a missing key can be told from an empty one. A text with an
// AccessKey but no RefreshKey loads as no credentials at all, never as half a pair.
struct StoredCredentials {
    std::optional<std::string> accessKey;
    std::optional<std::string> refreshKey;

    void Describe(Fields& field) {
        field("AccessKey", accessKey);
        field("RefreshKey", refreshKey);
    }
};

}  // namespace

std::optional<JWTCredentials> LocalStorage::LoadCredentials() {
    StoredCredentials stored;
    if (!FromJson(Secrets().GetSecret(CredentialsKey), stored) || !stored.accessKey || !stored.refreshKey) return {};
    return JWTCredentials{*stored.accessKey, *stored.refreshKey};
}

void LocalStorage::SaveCredentials(const JWTCredentials& credentials) {
    Secrets().SetSecret(CredentialsKey, ToJson(StoredCredentials{credentials.accessKey, credentials.refreshKey}));
}

SigninInfo LocalStorage::LoadSigninInfo() {
    return {Secrets().GetSecret(UsernameKey), Secrets().GetSecret(PasswordKey)};
}

void LocalStorage::SaveSigninInfo(const SigninInfo& login) {
    Secrets().SetSecrets({{UsernameKey, login.username}, {PasswordKey, login.password}});
}
