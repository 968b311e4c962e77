#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace qv {

// An element of an XML document. The root node that the parser returns has no name; the document's top-level
// elements are its children.
class XMLNode {
 public:
  using XMLNodeList = std::vector<XMLNode>;

  std::string name;
  std::string text;
  std::map<std::string, std::string> attributes;
  std::map<std::string, XMLNodeList> children;  // the child elements by name, in document order

  // Look up a path such as "levels>0>level>2>@name", in which element names alternate with indices. A path
  // passed to GetValue ends with an attribute ("@name"), "_name" for the element's name or "_text" for its
  // text. If nothing is found, the functions return null or an empty string.
  const XMLNodeList* GetNodeList(std::string_view path) const;
  const XMLNode* GetNode(std::string_view path) const;
  std::string GetValue(std::string_view path) const;
};

// A lenient XML parser. It skips comments and the XML declaration, but does not support DOCTYPE and does not
// decode entities.
class XMLParser {
 public:
  static XMLNode Parse(std::string_view content);
};

}  // namespace qv
