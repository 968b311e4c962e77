/*
 * Tests how pools hand out, grow and reclaim copies of a template object, and how list buffers are
 * recycled. Instantiating a template registers its pool on first use, and switching a copy off is
 * what returns it. Settings on the template's Poolable therefore have to be made before the first
 * Take.
 */
#include "core/pools/GenericListPool.h"
#include "core/pools/PoolManager.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

class PoolTest : public TestWorld {
 protected:
  SceneObject spark{"Spark"};  // not part of a scene, like a template
  Poolable& kind = spark.Add<Poolable>();

  PoolManager& Pools() { return *PoolManager::Instance(); }
  SceneObject* Take() { return Pools().Instantiate(spark, vec3(1, 2, 0)); }
};

TEST_F(PoolTest, GrowsWhenFullyUsedAndReusesLongestIdle) {
  kind.poolSize = 2;
  SceneObject *a = Take(), *b = Take(), *c = Take();
  EXPECT_EQ(Pools().GetPool(spark)->PooledElements().size(), 3u);
  EXPECT_TRUE(c->IsActive());
  EXPECT_EQ(c->Place().Position(), vec3(1, 2, 0));
  // Copies are switched off in the order c, b, a, yet a and then b come back: the order of taking
  // counts, not that of returning.
  c->SetActive(false);
  b->SetActive(false);
  a->SetActive(false);
  EXPECT_EQ(Take(), a);
  Poolable* next = Pools().GetPool(spark)->GetElement();
  EXPECT_EQ(&next->Object(), b);
  // GetElement only picks a copy; unlike Instantiate, it does not activate it.
  EXPECT_FALSE(b->IsActive());
}

TEST_F(PoolTest, ReturnsOldestWhenEmptyIfConfigured) {
  kind.actionWhenEmpty = Poolable::RETURN_OLDEST;
  // The pool size was left at its default and no copy exists yet, so there is no oldest one to
  // return.
  EXPECT_EQ(Take(), nullptr);
  SceneObject other("Other");
  other.Add<Poolable>().poolSize = 2;
  other.Find<Poolable>()->actionWhenEmpty = Poolable::RETURN_OLDEST;
  SceneObject *a = Pools().Instantiate(other), *b = Pools().Instantiate(other);
  EXPECT_EQ(Pools().Instantiate(other), a);
  EXPECT_EQ(Pools().Instantiate(other), b);
  // Instantiate has already registered this template, and a second registration is an error.
  EXPECT_THROW(Pools().Register(other), std::logic_error);
}

TEST_F(PoolTest, InitializesEveryInstance) {
  kind.poolSize = 1;
  Pool& pool = Pools().Register(spark);
  EXPECT_TRUE(pool.AddNewInstance().IsAvailable());
  int number = 0;
  // Runs over the initial copy and the one added by hand, in the order they are later handed out.
  pool.Initialize([&](Poolable& copy) { copy.Object().name = std::to_string(++number); });
  EXPECT_EQ(Take()->name, "1");
  EXPECT_EQ(Take()->name, "2");
}

TEST_F(PoolTest, ReclaimsInstancesThatDisableThemselves) {
  spark.Add<DisableOnTime>().disableTime = 1;
  SceneObject* a = Take();
  StepSeconds(0.9f);
  EXPECT_TRUE(a->IsActive());
  StepSeconds(0.2f);
  EXPECT_FALSE(a->IsActive());
  EXPECT_EQ(Take(), a);
}

TEST(GenericListPoolTest, ClearsRecycledLists) {
  using Lists = GenericListPool<int>;
  std::vector<int> list = Lists::GetList();
  list = {1, 2, 3};
  // The address is noted before the move, to show that the same buffer returns, emptied.
  const int* memory = list.data();
  Lists::RecycleList(std::move(list));
  EXPECT_EQ(Lists::Balance(), 1u);
  std::vector<int> again = Lists::GetList();
  EXPECT_TRUE(again.empty());
  EXPECT_EQ(again.data(), memory);
}

}  // namespace
}  // namespace qv
