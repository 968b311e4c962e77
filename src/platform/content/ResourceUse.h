#pragma once

#include <map>
#include <string>
#include <typeindex>
#include <vector>

namespace qv {

// Knows which resources have been of use lately, so that the memory of the others can be given back. Time is
// counted in visits: one begins whenever the game goes to another place. Whoever finds a resource uses all
// that it was made of too: a template its sprites, and these their textures.
class ResourceUse {
 public:
  using Name = std::pair<std::type_index, std::string>;  // a resource's kind and path

  static ResourceUse& All();

  void BeginVisit() { ++visit; }
  int Visit() const { return visit; }

  void Note(const Name& name);

  bool IsUsedOnThisVisit(const Name& name) const;

  // The resource that is being loaded has picked this out of all that it asked for, and needs nothing else.
  void NeedsOnly(const Name& part);

  // What is noted while this lives is a part of the named resource.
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
  std::vector<Record*> loading;  // the innermost last
  int visit = 0;
};

}  // namespace qv
