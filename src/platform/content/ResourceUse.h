#pragma once

#include <map>
#include <string>
#include <typeindex>
#include <vector>

namespace qv {

// Tracks which resources have been used recently, so that the memory of the others can be freed. Time is
// counted in visits: a new one begins whenever the loading screen takes the player to another part of the
// game. Using a resource also uses everything that it consists of: a template uses its sprites, and a sprite
// its texture.
class ResourceUse {
 public:
  using Name = std::pair<std::type_index, std::string>;  // a resource's kind and path

  static ResourceUse& All();

  void BeginVisit() { ++visit; }
  int Visit() const { return visit; }

  void Note(const Name& name);

  bool IsUsedOnThisVisit(const Name& name) const;

  // Call this while a resource is loading, if it has looked up several others but only needs this part.
  void NeedsOnly(const Name& part);

  // While this object exists, every resource that is passed to Note counts as a part of the resource with
  // this name.
  class Loading {
   public:
    explicit Loading(const Name& name);
    ~Loading();
    Loading(const Loading&) = delete;
    Loading& operator=(const Loading&) = delete;
  };

 private:
  struct Record {
    int lastVisit = -1;
    std::vector<Record*> parts;
  };

  void Use(Record& record);

  std::map<Name, Record> records;
  std::vector<Record*> loading;  // the resources that are being loaded, innermost last
  int visit = 0;
};

}  // namespace qv
