#pragma once

// What is known of this device's right to save. Told by each sign-in.
enum class AuthenticationStatus {
    NotAuthenticated = 0,
    AuthenticationFailed = 1,
    Successful = 2,                     // it may save
    SameEmptyAccount = 3,               // it may: it has before, and the account is empty
    DifferentDeviceWithEmptyLocal = 4,  // another device saved last; this one never has
    DifferentDeviceWithFullLocal = 5,   // another device saved last, after this one
    DifferentEmptyAccount = 6,          // this device belongs to another account
    DifferentFullAccount = 7,
    DataNotSync = 8,  // this device saved last, and does not know it
    ServiceDeactivated = 9,
    UnMatchedSaveIteration = 10,
    olderAppVersion = 11  // a newer version of the game has saved
};

// What came of saving or restoring. The first five are the phone's own numbers.
enum class CloudSaveRequestStatus {
    Successful = 1,
    TimeOutError = -1,
    InternalError = -2,
    AuthenticationError = -3,  // this device may not
    BadInputError = -4,
    OperationFailedError = -5,
    NotRequested = -6,
    NoSavedDataExists = -7
};
