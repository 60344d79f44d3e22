#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>

#include "kit/Describe.h"
#include "kit/Ptr.h"

// The result of a request. If the request fails on the way, this device makes a response itself, with the status 503
// (no network), 408 (timed out), 404 (unknown host), 401 (the player could not be signed in) or 417 (anything else).
template <class TBody = void>
class HttpResponse;

template <>
class HttpResponse<void> {
  public:
    HttpResponse(int statusCode, std::string rawBody) : statusCode(statusCode), rawBody(std::move(rawBody)) {}

    bool IsShowingSuccess() const { return statusCode >= 200 && statusCode < 300; }
    bool IsShowingFailure() const { return !IsShowingSuccess(); }
    // Whether the server has refused the request. After any other failure it may have done what it was asked for. A
    // server that is only too busy, or has waited too long (408), has refused nothing.
    bool IsRefusal() const {
        return isFromServer && statusCode >= 400 && statusCode <= 499 && statusCode != 408 && !IsTooBusy();
    }
    // The server is asked too often. It should not be asked again at once.
    bool IsTooBusy() const { return statusCode == 429; }
    bool IsEmpty() const { return rawBody.empty() || rawBody == "null"; }

    int statusCode;
    std::string rawBody;
    // False if this device or a network made the response. The server may have done what it was asked for all the same.
    bool isFromServer = true;

  protected:
    // Returns false, and logs it, if the text is not such a body or lacks the key `needed`.
    bool ReadBody(void* body, const ValueType& type, const std::type_info& name, std::string_view needed) const;
};

// If a key is missing, its field stays as it is. Where that would cost the player something, the body names the key:
//
//     static constexpr const char* Needed = "player_rank_data";
template <class TBody>
class HttpResponse : public HttpResponse<> {
  public:
    explicit HttpResponse(HttpResponse<> response) : HttpResponse<>(std::move(response)) {
        if (IsShowingSuccess() && !ReadBody(&parsedBody.emplace(), ValueTypeOf<TBody>(), typeid(TBody), Needed()))
            parsedBody.reset();
    }

    // Null after a failure, or if the server answered something else: check it.
    Ptr<const TBody> ParsedBody() const& { return parsedBody ? &*parsedBody : nullptr; }
    Ptr<const TBody> ParsedBody() const&& = delete;  // the pointer would outlive the body

  private:
    static constexpr std::string_view Needed() {
        if constexpr (requires { TBody::Needed; }) return TBody::Needed;
        return {};
    }

    std::optional<TBody> parsedBody;
};
