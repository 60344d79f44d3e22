#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "kit/Describe.h"
#include "kit/Ptr.h"

// What came of a request. Trouble on the way is an answer, too: this device makes one of status 503 (no network), 408
// (timed out), 404 (unknown host) or 417 (anything else).
template <class TBody = void>
class HttpResponse;

template <>
class HttpResponse<void> {
  public:
    HttpResponse(int statusCode, std::string rawBody) : statusCode(statusCode), rawBody(std::move(rawBody)) {}

    bool IsShowingSuccess() const { return statusCode >= 200 && statusCode < 300; }
    bool IsShowingFailure() const { return !IsShowingSuccess(); }
    // The server has said no. After any other failure it may have done what it was asked for.
    bool IsRefusal() const { return isFromServer && statusCode >= 400 && statusCode <= 499; }
    bool IsEmpty() const { return rawBody.empty() || rawBody == "null"; }

    int statusCode;
    std::string rawBody;
    bool isFromServer = true;  // false when this device or a network says it, and a server may think otherwise

  protected:
    // False, and said in the log, when the text is not such a body, or says nothing of what must be there.
    bool ReadBody(void* body, const ValueType& type, std::string_view needed) const;
};

// A missing key leaves a field as it is. Where that would cost the player something, the body names the key:
//
//     static constexpr const char* Needed = "player_rank_data";
template <class TBody>
class HttpResponse : public HttpResponse<> {
  public:
    explicit HttpResponse(HttpResponse<> response) : HttpResponse<>(std::move(response)) {
        if (IsShowingSuccess() && !ReadBody(&parsedBody.emplace(), ValueTypeOf<TBody>(), Needed())) parsedBody.reset();
    }

    // Absent after a failure, and when the server answered something else: test it.
    Ptr<const TBody> ParsedBody() const& { return parsedBody ? &*parsedBody : nullptr; }
    Ptr<const TBody> ParsedBody() const&& = delete;  // it would not live as long

  private:
    static constexpr std::string_view Needed() {
        if constexpr (requires { TBody::Needed; }) return TBody::Needed;
        return {};
    }

    std::optional<TBody> parsedBody;
};
