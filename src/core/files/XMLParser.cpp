#include "core/files/XMLParser.h"

#include <charconv>

#include "core/log/Debug.h"
#include "platform/base/Text.h"

namespace qv {

namespace {

class Reader {
 public:
  explicit Reader(std::string_view content) : rest(content) {}

  // Reads the contents of an element up to the next end tag (whatever its name) or the end of the document.
  void ReadInto(XMLNode& node, int depth = 0) {
    while (!rest.empty()) {
      node.text += Take("<");
      if (Skip("?"))
        Take("?>");
      else if (Skip("![CDATA["))
        node.text += Take("]]>");
      else if (Skip("!"))
        Take("-->");
      else if (Skip("/"))
        return void(Take(">"));
      else if (!rest.empty())
        ReadElement(node, depth + 1);
    }
  }

 private:
  static constexpr int MAX_DEPTH = 200;

  void ReadElement(XMLNode& parent, int depth) {
    XMLNode node;
    node.name = TakeName();
    bool isEmpty = ReadAttributes(node);
    if (!isEmpty && depth < MAX_DEPTH) ReadInto(node, depth);
    parent.children[node.name].push_back(std::move(node));
  }

  // Reads the attributes of a tag. Returns true if the tag is self-closing.
  bool ReadAttributes(XMLNode& node) {
    while (true) {
      SkipBlanks();
      if (rest.empty() || Skip(">")) return false;
      if (Skip("/")) {
        Take(">");
        return true;
      }
      std::string name = TakeName();
      SkipBlanks();
      if (name.empty()) rest.remove_prefix(1);
      if (!Skip("=")) continue;
      SkipBlanks();
      if (Skip("\""))
        node.attributes[name] = Take("\"");
      else if (Skip("'"))
        node.attributes[name] = Take("'");
    }
  }

  std::string TakeName() {
    std::size_t end = std::min(rest.find_first_of(" \t\r\n=/>"), rest.size());
    std::string name(rest.substr(0, end));
    rest.remove_prefix(end);
    return name;
  }

  // Returns everything up to the mark, and skips the mark.
  std::string Take(std::string_view mark) {
    std::size_t end = rest.find(mark);
    std::string taken(rest.substr(0, end));
    rest.remove_prefix(end == rest.npos ? rest.size() : end + mark.size());
    return taken;
  }

  bool Skip(std::string_view start) {
    if (!rest.starts_with(start)) return false;
    rest.remove_prefix(start.size());
    return true;
  }

  void SkipBlanks() { rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r\n"), rest.size())); }

  std::string_view rest;
};

std::string_view TakePart(std::string_view& path) {
  std::size_t end = std::min(path.find('>'), path.size());
  std::string_view part = path.substr(0, end);
  path.remove_prefix(std::min(end + 1, path.size()));
  return part;
}

}  // namespace

const XMLNode::XMLNodeList* XMLNode::GetNodeList(std::string_view path) const {
  std::size_t last = path.rfind('>');
  const XMLNode* node = last == path.npos ? this : GetNode(path.substr(0, last));
  if (!node) return nullptr;
  auto list = node->children.find(std::string(path.substr(last + 1)));
  return list == node->children.end() ? nullptr : &list->second;
}

const XMLNode* XMLNode::GetNode(std::string_view path) const {
  const XMLNode* node = this;
  for (const std::string_view whole = path; !path.empty();) {
    const std::string_view key = TakePart(path);
    const XMLNodeList* list = node->GetNodeList(key);
    if (!list && !path.empty())
      Debug::Log(Format("xml path search truncated. Wanted: {} got: >{}", whole,
                        std::string_view(whole.begin(), key.end())));
    std::string_view number = TakePart(path);
    std::size_t index = 0;
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), index);
    if (!list || error != std::errc() || index >= list->size()) return nullptr;
    node = &(*list)[index];
  }
  return node;
}

std::string XMLNode::GetValue(std::string_view path) const {
  std::size_t last = path.rfind('>');
  const XMLNode* node = last == path.npos ? this : GetNode(path.substr(0, last));
  std::string key(path.substr(last + 1));
  if (!node) return "";
  if (key == "_name") return node->name;
  if (key == "_text") return node->text;
  auto attribute = key.starts_with('@') ? node->attributes.find(key.substr(1)) : node->attributes.end();
  return attribute == node->attributes.end() ? "" : attribute->second;
}

XMLNode XMLParser::Parse(std::string_view content) {
  XMLNode root;
  Reader(content).ReadInto(root);
  return root;
}

}  // namespace qv
