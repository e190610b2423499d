#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Paint.h"
#include "Engine/Ui/Slab.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace Engine {
namespace {

// Changes a tree of slabs in every way that code may, in any order.
class CanvasPainterTest : public UiTest {
 protected:
  CanvasPainterTest() {
    Root = &ShowOnCanvas(R"({"name": "Top", "Slab": {}, "CanvasGroup": {}})");
    Elements.push_back(Root->Child(0));
  }

  int Below(size_t count) { return _chance.Range(0, static_cast<int>(count)); }
  glm::vec2 Any() { return {_chance.Value() * 200, _chance.Value() * 200}; }
  SceneObject& AnyElement() {
    std::erase_if(Elements, [](const Ref<SceneObject>& element) { return !element; });
    return *Elements[static_cast<size_t>(Below(Elements.size()))];
  }

  void AddElement(SceneObject& parent) {
    SceneObject& added = parent.AddChild("Element");
    added.Add<Slab>();
    Rect::Of(added).SetSize(Any());
    const int kind = Below(4);
    if (kind == 0) added.Add<CanvasGroup>();
    if (kind == 1) added.Add<HorizontalGroup>();
    if (kind == 2) added.Add<VerticalGroup>();
    Elements.push_back(added);
  }
  void ChangeTree(SceneObject& element, SceneObject& other) {
    switch (Below(5)) {
      case 0: return element.SetActive(_chance.Value() < 0.8f || &element == Elements.front().Get());
      case 1: return element.SetSiblingIndex(static_cast<size_t>(Below(4)));
      case 2: return AddElement(element);
      case 3:
        if (&element != Elements.front().Get() && !other.IsBelow(element) && &other != &element) {
          element.SetParent(other);
        }
        return;
      default:
        if (&element != Elements.front().Get()) element.DestroyNow();
    }
  }
  void ChangeElement(SceneObject& element) {
    Rect& rect = Rect::Of(element);
    LayoutGroup* const layout = element.Find<LayoutGroup>();
    CanvasGroup* const group = element.Find<CanvasGroup>();
    switch (Below(8)) {
      // What is moved within a group stays there until the next layout, which a copy would not know.
      case 0: return rect.Parent()->GetLayout() ? void() : rect.SetPosition(Any());
      case 1: return rect.SetSize(Any());
      case 2: return rect.SetAnchors({0, 0}, {_chance.Value(), 1});
      case 3: return element.GetTransform().SetLocalScale(_chance.Value());
      case 4: return element.Find<Slab>()->SetAlpha(_chance.Value());
      case 5: return element.Find<Slab>()->SwitchOn(_chance.Value() < 0.8f);
      case 6: return layout ? layout->SwitchOn(!layout->IsSwitchedOn()) : void(rect.Size());
      default: return group ? group->SetAlpha(_chance.Value()) : void(element.GetTransform().Position());
    }
  }

  // The box and the two alphas of each shape.
  static std::vector<float> Describe(Canvas& canvas) {
    std::vector<float> numbers;
    for (const PaintedShape& shape : canvas.Paint().Shapes) {
      const PaintedSlab& slab = std::get<PaintedSlab>(shape.What);
      const Bounds box = slab.Box.Changed(shape.ToCanvas);
      numbers.insert(numbers.end(),
                     {box.Min.x, box.Min.y, box.Max.x, box.Max.y, shape.Alpha, slab.Face.Top.a});
    }
    return numbers;
  }

  SceneObject* Root;
  std::vector<Ref<SceneObject>> Elements;

 private:
  Random _chance{7};
};

TEST_F(CanvasPainterTest, LeavesNothingStaleWhateverChanges) {
  Canvas& canvas = *Root->Find<Canvas>();
  for (int i = 0; i < 40; ++i) AddElement(AnyElement());
  for (int step = 0; step < 1500; ++step) {
    while (Elements.size() < 40) AddElement(AnyElement());
    SceneObject& element = AnyElement();
    Below(4) == 0 ? ChangeTree(element, AnyElement()) : ChangeElement(element);
    if (step % 3 != 0) continue;
    const std::vector<float> seen = Describe(canvas);
    // A copy knows nothing of what was seen before.
    SceneObject& copy = App.GetScene().Root().AddChild(CopyTree(*Root));
    ASSERT_THAT(Describe(*copy.Find<Canvas>()), testing::Pointwise(testing::FloatNear(0.01f), seen))
        << "after step " << step;
    copy.DestroyNow();
    App.GetScene().DestroyMarked();
  }
}

}  // namespace
}  // namespace Engine
