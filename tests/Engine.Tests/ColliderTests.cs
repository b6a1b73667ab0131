/*
 * Checks which collider a ray or the pointer reaches, depending on distance, layer, camera and
 * canvas. The first test casts rays through world.Colliders directly. The others move the pointer
 * to the place where the camera shows a point of the world, run a frame, and compare the calls
 * noted by a PointerRecorder that sits on the same object as the collider.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Colliders;
using Korvu.Engine.Inputs;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

public sealed class ColliderTests : IDisposable
{
    /// <summary>
    /// Mask 1 holds only layer 0, so objects on this layer are outside what the main camera shows.
    /// </summary>
    const int OtherLayer = 8;

    readonly World world = new();
    readonly Camera camera;

    /// <summary>
    /// From (0, 5, -5), an angle of 45 degrees looks straight at the origin, where the tests place
    /// their card.
    /// </summary>
    public ColliderTests() =>
        camera = new SceneObject("camera") { LocalPosition = new(0, 5, -5), LocalAngles = new(45, 0, 0) }
            .Add<Camera>(camera => camera.LayerMask = 1);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_ray_hits_the_nearest_enabled_collider_on_its_layers()
    {
        var far = AddBox("far", new(0, 0, 20));
        var near = AddBox("near", new(0, 0, 10));
        // Four units long and turned by 90 degrees, the box extends along x from -2 to 2 but is
        // only 1 deep. Its front is at z = 9.5, and a ray at x = 1.9 still hits it; both fail if
        // scale or rotation is ignored.
        near.LocalScale = new(1, 1, 4);
        near.LocalAngles = new(0, 90, 0);
        var ball = new SceneObject("ball") { LocalPosition = new(3, 0, 10), LocalScale = new(2) };
        ball.Add<SphereCollider>();
        var forwardRay = new Ray(Vector3.Zero, Vector3.UnitZ);

        var hit = world.Colliders.Raycast(forwardRay)!.Value;
        Assert.Equal((near, 9.5f), (hit.Collider.Object, MathF.Round(hit.Distance, 3)));
        Assert.Same(near, world.Colliders.Raycast(forwardRay with { Origin = new(1.9f, 0, 0) })!.Value.Collider.Object);
        // The scale doubles the radius of 0.5, so the ball's front is at 10 - 1 = 9.
        Assert.Equal(9, world.Colliders.Raycast(forwardRay with { Origin = new(3, 0, 0) })!.Value.Distance, 3);
        // The boxes reach only 0.5 above the axis.
        Assert.Null(world.Colliders.Raycast(forwardRay with { Origin = new(0, 0.6f, 0) }));
        Assert.Null(world.Colliders.Raycast(forwardRay, maxDistance: 9));
        near.Get<BoxCollider>()!.Enabled = false;
        Assert.Same(far, world.Colliders.Raycast(forwardRay)!.Value.Collider.Object);
        far.Layer = OtherLayer;
        Assert.Null(world.Colliders.Raycast(forwardRay, mask: 1));
        Assert.Null(world.Colliders.Raycast(forwardRay with { Direction = -Vector3.UnitZ }));
    }

    [Fact]
    public void A_pressed_object_receives_the_release_even_after_the_pointer_has_left_it()
    {
        var cardRecorder = AddBox("card", Vector3.Zero).Add<PointerRecorder>();
        MovePointer(to: Vector3.Zero, pressed: false);
        MovePointer(to: Vector3.Zero, pressed: true);
        // The card ends at x = 0.5, so the pointer leaves it here while pressed. The release still
        // has to go to the object that took the press.
        MovePointer(to: new(3, 0, 0), pressed: true);
        MovePointer(to: new(3, 0, 0), pressed: false);
        Assert.Equal("enter press leave release ", cardRecorder.Calls);
    }

    [Fact]
    public void The_pointer_reaches_what_the_topmost_camera_shows_unless_a_canvas_covers_it()
    {
        AddBox("card", Vector3.Zero).Add<PointerRecorder>();
        // Lies on the line from the camera through the card: eight steps of (0, -1, 1) from (0, 5,
        // -5).
        var recorderBehindCard = AddBox("behind card", new(0, -3, 3), OtherLayer).Add<PointerRecorder>();
        MovePointer(to: Vector3.Zero, pressed: false);
        Assert.Equal("", recorderBehindCard.Calls);
        // As a child without an offset, this camera looks along the same line, but it shows only
        // the other layer and is drawn later.
        new SceneObject("on top", camera.Object)
            .Add<Camera>(camera => (camera.RenderOrder, camera.Background, camera.LayerMask) =
                (1, Background.PictureOfEarlierCameras, 1u << OtherLayer));
        MovePointer(to: Vector3.Zero, pressed: false);
        Assert.Equal("enter ", recorderBehindCard.Calls);
        // The image on an overlay canvas covers the screen, so the object behind it must be told
        // that the pointer has left.
        new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay).Object.Add<Image>();
        MovePointer(to: Vector3.Zero, pressed: false);
        Assert.Equal("enter leave ", recorderBehindCard.Calls);
    }

    /// <summary>
    /// Takes a point in the world and lets the main camera turn it into a screen position; the
    /// depth is dropped.
    /// </summary>
    void MovePointer(Vector3 to, bool pressed)
    {
        world.Input.SetPointer(camera.WorldToScreen(to).AsVector2(), pressed);
        world.RunFrame(0.02f);
    }

    static SceneObject AddBox(string name, Vector3 position, int layer = 0)
    {
        var box = new SceneObject(name) { LocalPosition = position, Layer = layer };
        box.Add<BoxCollider>();
        return box;
    }

    /// <summary>
    /// Appends one word per call to a single string, so one comparison checks the calls, their
    /// number and their order.
    /// </summary>
    sealed class PointerRecorder : Component, IPointerTarget
    {
        public string Calls { get; private set; } = "";

        public void OnPointerEnter(in PointerEvent pointer) => Calls += "enter ";

        public void OnPointerLeave(in PointerEvent pointer) => Calls += "leave ";

        public void OnPointerPress(in PointerEvent pointer) => Calls += "press ";

        public void OnPointerRelease(in PointerEvent pointer) => Calls += "release ";
    }
}
