#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

// One element of an XML text. The root that the parser returns has no name; the text's own elements are its
// children.
class XMLNode {
 public:
  using XMLNodeList = std::vector<XMLNode>;

  std::string name;
  std::string text;
  std::map<std::string, std::string> attributes;
  std::map<std::string, XMLNodeList> children;  // by their names, each list in the text's order

  // What stands at a path such as "levels>0>level>2>@name": names and numbers in turn, and at last an
  // attribute
  // ("@name"), the element's own name ("_name") or its text ("_text"). Null or empty if there is no such
  // thing.
  const XMLNodeList* GetNodeList(std::string_view path) const;
  const XMLNode* GetNode(std::string_view path) const;
  std::string GetValue(std::string_view path) const;
};

// Reads XML leniently: it skips declarations and comments, and leaves entities as they are.
class XMLParser {
 public:
  static XMLNode Parse(std::string_view content);
};

}  // namespace qv
