using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

public sealed class ColliderTests : IDisposable
{
    const int OnTop = 8;

    readonly World world = new();
    readonly Camera camera;

    public ColliderTests() =>
        camera = new SceneObject("camera") { LocalPosition = new(0, 5, -5), LocalAngles = new(45, 0, 0) }
            .Add<Camera>(made => made.Mask = 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_ray_meets_the_nearest_collider_of_its_layers_however_it_is_turned_and_scaled()
    {
        var far = Box("far", new(0, 0, 20));
        var near = Box("near", new(0, 0, 10));
        near.LocalScale = new(1, 1, 4);
        near.LocalAngles = new(0, 90, 0);
        var ball = new SceneObject("ball") { LocalPosition = new(3, 0, 10), LocalScale = new(2) };
        ball.Add<BallCollider>();
        var forward = new Ray(Vector3.Zero, Vector3.UnitZ);

        var hit = world.Colliders.Raycast(forward)!.Value;
        Assert.Equal((near, 9.5f), (hit.Collider.Object, MathF.Round(hit.Distance, 3)));
        Assert.Same(near, world.Colliders.Raycast(forward with { Origin = new(1.9f, 0, 0) })!.Value.Collider.Object);
        Assert.Equal(9, world.Colliders.Raycast(forward with { Origin = new(3, 0, 0) })!.Value.Distance, 3);
        Assert.Null(world.Colliders.Raycast(forward with { Origin = new(0, 0.6f, 0) }));
        Assert.Null(world.Colliders.Raycast(forward, maxDistance: 9));
        near.Get<BoxCollider>()!.Enabled = false;
        Assert.Same(far, world.Colliders.Raycast(forward)!.Value.Collider.Object);
        far.Layer = OnTop;
        Assert.Null(world.Colliders.Raycast(forward, mask: 1));
        Assert.Null(world.Colliders.Raycast(forward with { Direction = -Vector3.UnitZ }));
    }

    [Fact]
    public void The_pointer_touches_colliders_behind_the_canvases_and_first_those_on_top()
    {
        var card = Box("card", new(0, 0, 0));
        var (cardHeard, topHeard) = (card.Add<Probe>(), Box("top", new(0, -3, 3), OnTop).Add<Probe>());
        var middle = Over(Vector3.Zero);
        Move(middle, pressed: false);
        Move(middle, pressed: true);
        // A pointer that is held down still enters the things below it.
        Move(Over(new(3, 0, 0)), pressed: true);
        Move(Over(new(3, 0, 0)), pressed: false);
        Assert.Equal("enter press leave release ", cardHeard.Heard);

        new SceneObject("on top", camera.Object)
            .Add<Camera>(made => (made.Depth, made.Background, made.Mask) =
                (1, Background.EarlierCameras, 1u << OnTop));
        Move(middle, pressed: false);
        Assert.Equal("enter ", topHeard.Heard);
        new SceneObject("canvas").Add<Canvas>(made => made.Mode = CanvasMode.Overlay).Object.Add<Image>();
        Move(middle, pressed: false);
        Assert.Equal("enter leave ", topHeard.Heard);

        Vector2 Over(Vector3 place) => camera.WorldToScreen(place).AsVector2();

        void Move(Vector2 to, bool pressed)
        {
            world.Input.FeedPointer(to, pressed);
            world.Step(0.02f);
        }
    }

    static SceneObject Box(string name, Vector3 position, int layer = 0)
    {
        var box = new SceneObject(name) { LocalPosition = position, Layer = layer };
        box.Add<BoxCollider>();
        return box;
    }

    sealed class Probe : Component, IPointerTarget
    {
        public string Heard { get; private set; } = "";

        public void PointerEntered(in PointerEvent pointer) => Heard += "enter ";

        public void PointerLeft(in PointerEvent pointer) => Heard += "leave ";

        public void Pressed(in PointerEvent pointer) => Heard += "press ";

        public void Released(in PointerEvent pointer) => Heard += "release ";
    }
}
