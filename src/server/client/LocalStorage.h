/*
 * Declares what is kept of the player's account; JWTCredentials is only named here, so whoever
 * loads credentials must also include its definition.
 */
#pragma once

#include <optional>
#include <string>

#include "kit/Describe.h"

struct JWTCredentials;

struct SigninInfo {
    std::string username;
    std::string password;

    void Describe(Fields& field) {
        field("username", username);
        field("password", password);
    }
    // Tells only that both are filled in, not that the server accepts them.
    bool IsComplete() const { return !username.empty() && !password.empty(); }
};

// The player's account on this device, stored with the secrets.
class LocalStorage {
  public:
    LocalStorage() = delete;

    static std::optional<JWTCredentials> LoadCredentials();
    static void SaveCredentials(const JWTCredentials& credentials);
    static SigninInfo LoadSigninInfo();
    static void SaveSigninInfo(const SigninInfo& login);
};
