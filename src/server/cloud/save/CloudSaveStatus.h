#pragma once

// Whether this device may save. Each sign-in finds it out.
enum class AuthenticationStatus {
    NotAuthenticated = 0,
    AuthenticationFailed = 1,
    Successful = 2,                     // this device may save
    SameEmptyAccount = 3,               // it may save: it has done so before, and the account is empty
    DifferentDeviceWithEmptyLocal = 4,  // another device saved last; this one never has
    DifferentDeviceWithFullLocal = 5,   // another device saved last, after this one
    DifferentEmptyAccount = 6,          // this device belongs to another account
    DifferentFullAccount = 7,
    DataNotSync = 8,  // this device saved last, but does not know it
    ServiceDeactivated = 9,
    UnMatchedSaveIteration = 10,
    olderAppVersion = 11  // a newer version of the game has saved
};

// The result of saving or restoring. The first five have the numbers that the phone's services use.
enum class CloudSaveRequestStatus {
    Successful = 1,
    TimeOutError = -1,
    InternalError = -2,
    AuthenticationError = -3,  // this device may not do that
    BadInputError = -4,
    OperationFailedError = -5,
    NotRequested = -6,  // or not wanted
    NoSavedDataExists = -7
};
