#pragma once

#include <string>
#include <utility>

#include "kit/Json.h"
#include "kit/Ordered.h"

// A request to a server: a path, which is appended to the handler's base address as it is, and a described body, which
// is sent as JSON.
//
//     HttpRequest<>("team/list/")
//     HttpRequest("player/update/", "POST", ProfileName{name})
template <class TBody = void>
class HttpRequest;

template <>
class HttpRequest<void> {
  public:
    explicit HttpRequest(std::string path, std::string method = "GET")
        : path(std::move(path)), method(std::move(method)) {}

    std::string path;
    std::string method;
    OrderedMap<std::string, std::string> headers;
    std::string body;  // JSON; not sent if it is empty, nor with GET
};

template <class TBody>
class HttpRequest : public HttpRequest<> {
  public:
    HttpRequest(std::string path, std::string method, const TBody& body)
        : HttpRequest<>(std::move(path), std::move(method)) {
        SetBody(body);
    }
    void SetBody(const TBody& newBody) { body = ToJson(newBody); }
};
