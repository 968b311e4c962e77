/*
 * Downloads a JSON file of named attribute groups and keeps the last version that could be parsed.
 * Refresh starts the download, and Run polls it in each frame. A finished response passes through
 * Ask, so the simulated conduct and delay apply to it as well. Only then is the text parsed and
 * the list replaced, before onUpdated is raised.
 */
#include "platform/services/RemoteResources.h"

#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "platform/describe/Reading.h"
#include "platform/services/Connection.h"

namespace qv {

const std::string* RemoteResources::UserResource::Find(const std::string& key) const {
  for (const auto& attribute : attributes)
    if (attribute.first == key) return &attribute.second;
  return nullptr;
}

std::string RemoteResources::UserResource::TextOf(const std::string& key) const {
  const std::string* text = Find(key);
  return text ? *text : "";
}

void RemoteResources::Refresh(std::string address) {
  if (!world.Get<Connection>().CanReach(address)) return;
  // An earlier request that Run hasn't picked up yet is dropped here.
  request = std::make_unique<WebRequest>(std::move(address));
  request->maxBytes = 1 << 20;
  request->Send();
}

void RemoteResources::Run() {
  if (request && request->IsDone()) {
    // Moving the request out leaves the member null, so each response is handled once. The lambda
    // below keeps its own copy of the text, because this object is gone at the end of the block.
    const std::unique_ptr<WebRequest> answered = std::move(request);
    const auto take = [this, text = answered->Response()](bool hasCome) {
      if (hasCome && Take(text)) onUpdated();
    };
    if (answered->Succeeded())
      Ask(&self, {}, take);
    else
      LogWarning("Cannot download the remote resources: {}", answered->Error());
  }
  // Delivers the answers that were queued with Ask. Without this call, `take` would never run.
  SimulatedService::Run();
}

bool RemoteResources::Take(const std::string& text) {
  Reading reading("the remote resources", Strictness::LENIENT);
  auto read = Read(text, reading);
  if (read) resources = std::move(*read);
  return read.has_value();
}

std::optional<std::vector<RemoteResources::UserResource>> RemoteResources::Read(const std::string& text,
                                                                                Reading& reading) {
  Json json;
  if (!ParseJson(text, json, reading)) return std::nullopt;
  if (!json.is_object()) {
    reading.ReportProblem("expected an object with the resources by name");
    return std::nullopt;
  }
  std::vector<UserResource> found;
  for (const auto& [name, attributes] : json.items()) {
    if (!attributes.is_object()) {
      reading.ReportProblem("\"{}\" has no attributes", name);
      continue;
    }
    UserResource& resource = found.emplace_back();
    resource.name = name;
    // Values that aren't strings are kept as their JSON text: the number 7 becomes "7", and true
    // becomes "true".
    for (const auto& [key, value] : attributes.items())
      resource.attributes.emplace_back(key, value.is_string() ? value.get<std::string>() : value.dump());
  }
  return found;
}

}  // namespace qv
