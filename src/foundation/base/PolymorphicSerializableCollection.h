#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "kit/Describe.h"
#include "kit/Json.h"
#include "kit/Type.h"

// An element as it is stored: the name of its class, and its JSON as a text.
struct PolymorphicSerializedElement {
    std::string type;
    std::string serialization;
    std::string baseType;  // only for people who read the data

    void Describe(Fields& field);
    bool operator==(const PolymorphicSerializedElement&) const = default;
};

// Objects of different classes, in the form that the server's documents use. Our own data needs no such wrapper: a
// described std::vector<std::unique_ptr<…>> names the class of each element itself.
template <class Element>
class PolymorphicSerializableCollection {
  public:
    std::vector<std::unique_ptr<Element>>& Collection() { return collection; }
    const std::vector<std::unique_ptr<Element>>& Collection() const { return collection; }

    // `field` either writes the records or reads them. Only if that has changed them, the elements are made anew. A
    // record that cannot be read is logged and left out.
    void Describe(Fields& field) {
        const std::vector<PolymorphicSerializedElement> written = Records();
        std::vector<PolymorphicSerializedElement> serializedElements = written;
        field("serializedElements", serializedElements);
        if (serializedElements == written) return;
        collection.clear();
        for (const PolymorphicSerializedElement& record : serializedElements)
            if (std::unique_ptr<Element> element = Read(record)) collection.push_back(std::move(element));
    }

  private:
    std::vector<PolymorphicSerializedElement> Records() const {
        std::vector<PolymorphicSerializedElement> records;
        for (const std::unique_ptr<Element>& element : collection)
            if (element)
                records.push_back({TypeOf(*element).FullName(), ToJson(*element), TypeOf<Element>().FullName()});
        return records;
    }
    static std::unique_ptr<Element> Read(const PolymorphicSerializedElement& record);

    std::vector<std::unique_ptr<Element>> collection;
};

void LogUnreadableElement(std::string_view reason);

template <class Element>
std::unique_ptr<Element> PolymorphicSerializableCollection<Element>::Read(const PolymorphicSerializedElement& record) {
    const Type* type = Types::All().Find(record.type);
    std::unique_ptr<Element> element = type ? type->Make<Element>() : nullptr;
    if (!element) {
        LogUnreadableElement("Element for type " + record.type + " is null.");
        return nullptr;
    }
    if (const JsonResult result = FromJson(record.serialization, *element); !result) {
        LogUnreadableElement(record.type + ": " + result.Text());
        return nullptr;
    }
    return element;
}
