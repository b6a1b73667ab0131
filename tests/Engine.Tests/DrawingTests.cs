/*
 * Renders small scenes into a hidden-size window of 320 by 180 pixels and compares single pixels
 * with expected colours. The constructor gives each test a world, a window and a camera with a
 * plain background. A test then adds objects, mostly through AddShape, and calls window.Capture,
 * which draws a frame and returns it as a bitmap. AssertColor projects a world position through
 * the camera to find the pixel to check. Render textures are read back with ReadPixels after a
 * capture, because the capture is what makes their cameras draw.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

// Only one window can be open at a time, so tests with a window must not run in parallel.
[Collection("Drawing")]
public sealed class DrawingTests : IDisposable
{
    /// <summary>
    /// These colours lie much further apart than the tolerance in AssertColor, so one can't pass
    /// for another.
    /// </summary>
    static readonly Color Sky = Color.Parse("#3C6E96"), Red = Color.Parse("#E04040"), Green = Color.Parse("#40C040");

    readonly World world = new();
    readonly GameWindow window;
    readonly Camera camera;

    public DrawingTests()
    {
        window = new GameWindow(world, width: 320, height: 180);
        // At a tilt of 25 degrees the line of sight falls about 2.8 units over the 6 units to z =
        // 0. It passes the origin at a height of about 0.2, so shapes near the origin appear near
        // the middle of the picture.
        camera = new SceneObject("camera") { LocalPosition = new(0, 3, -6), LocalAngles = new(25, 0, 0) }
            .Add<Camera>();
        // With equal colours at the top and bottom the background has no gradient, so Sky can be
        // expected at any uncovered pixel.
        camera.TopColor = camera.BottomColor = Sky;
    }

    public void Dispose()
    {
        // The window was created on top of the world, so it is closed while the world still
        // exists.
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_shape_is_drawn_where_the_camera_sees_it()
    {
        AddShape(Shapes.Box(), Red, new(1, 0, 0));
        AddShape(Shapes.Ball(), Green, new(-1, 1, 0));
        using var picture = window.Capture();
        AssertColor(Red, picture, new(1, 0, 0));
        AssertColor(Green, picture, new(-1, 1, 0));
        // This point lies between the two shapes, which shows that neither of them is drawn too
        // large or in the wrong place.
        AssertColor(Sky, picture, new(0, 1, 0));
    }

    [Fact]
    public void A_shape_hides_the_shapes_behind_it()
    {
        var frontPosition = new Vector3(-1, 1, 0);
        // Adding 3 to the depth in viewport space keeps the same point on the screen but moves it
        // further from the camera. Both balls therefore project to the same pixel even though the
        // camera is tilted.
        var positionBehind = camera.ViewportToWorld(camera.WorldToViewport(frontPosition) + new Vector3(0, 0, 3));
        AddShape(Shapes.Ball(), Green, frontPosition);
        // The hidden ball is added last, so drawing in order of creation without comparing depths
        // would show red here.
        AddShape(Shapes.Ball(), Red, positionBehind);
        using var picture = window.Capture();
        AssertColor(Green, picture, frontPosition);
    }

    [Fact]
    public void A_render_texture_is_upright_in_memory_and_on_a_surface()
    {
        var texture = new RenderTexture("stage", 64, 64);
        // The studio is 50 units up, out of view of the main camera, so its boxes can appear in
        // the window only by way of the texture.
        var textureCamera = new SceneObject("studio") { LocalPosition = new(0, 50, -5) }.Add<Camera>();
        textureCamera.Target = texture;
        textureCamera.IsOrthographic = true;
        // The size is half the visible height. Two units fill 64 pixels, which makes 32 pixels per
        // unit, so the box centred at (-0.5, 50.5) has its centre at pixel (16, 16).
        textureCamera.OrthographicSize = 1;
        textureCamera.TopColor = textureCamera.BottomColor = Sky;
        AddShape(Shapes.Box(), Red, new(-0.5f, 50.5f, 0));
        AddShape(Shapes.Box(), Green, new(0.5f, 50.5f, 0));
        // White leaves the colours of the texture unchanged.
        var surface = AddShape(Shapes.VerticalPlane(), Color.White, new(0, 0, 0));
        surface.Material!.MainTexture = texture;
        // Turning the plane like the camera makes it face the camera squarely.
        surface.Object.Rotation = camera.Object.Rotation;

        using var picture = window.Capture();
        using var pixels = texture.ReadPixels();
        Assert.Equal((64, 64), (pixels.Width, pixels.Height));
        // Bitmap rows count from the top, so row 16 is in the upper half. Both boxes must be
        // there, with the background below them. A texture stored upside down would have Sky in
        // this place.
        AssertColor(Red, pixels.GetPixel(16, 16));
        AssertColor(Green, pixels.GetPixel(48, 16));
        AssertColor(Sky, pixels.GetPixel(16, 48));
        // The plane's local coordinates run from -0.5 to 0.5 with Y upwards. The point (-0.25,
        // 0.25) is the middle of the upper left quarter and so corresponds to pixel (16, 16) of
        // the texture.
        AssertColor(Red, picture, surface.Object.ToWorld(new(-0.25f, 0.25f, 0)));
        AssertColor(Green, picture, surface.Object.ToWorld(new(0.25f, 0.25f, 0)));
        AssertColor(Sky, picture, surface.Object.ToWorld(new(-0.25f, -0.25f, 0)));
    }

    [Fact]
    public void A_moving_object_leaves_no_trace_in_a_render_texture()
    {
        using var texture = new RenderTexture("stage", 64, 64);
        var textureCamera = new SceneObject("studio") { LocalPosition = new(0, 50, -5) }.Add<Camera>();
        textureCamera.Target = texture;
        textureCamera.IsOrthographic = true;
        // Four units fill 64 pixels here, which makes 16 pixels per unit.
        textureCamera.OrthographicSize = 2;
        // The background is transparent, so alpha alone tells the box from an empty place, and
        // remains of an earlier frame would show up as alpha above 0.
        textureCamera.TopColor = textureCamera.BottomColor = Color.Clear;
        var box = AddShape(Shapes.Box(), Red, default).Object;

        // The box visits the middle of each quarter in turn. After every move all four quarters
        // are checked, including the one it has just left.
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(-1, 1), (1, 1), (1, -1), (-1, -1)])
        {
            box.Position = new(x, 50 + y, 0);
            // Only the drawing matters here. The picture of the window itself is not needed.
            window.Capture().Dispose();
            using var pixels = texture.ReadPixels();
            foreach (var (pixelX, pixelY) in (ReadOnlySpan<(int, int)>)[(16, 16), (48, 16), (48, 48), (16, 48)])
            {
                // The Y axis points up but pixel rows count down, hence the minus. A box at (-1,
                // 1) is expected at (32 - 16, 32 - 16) = (16, 16), and one at (1, -1) at (48, 48).
                var showsBox = (pixelX, pixelY) == (32 + x * 16, 32 - y * 16);
                Assert.Equal(showsBox ? 255 : 0, pixels.GetPixel(pixelX, pixelY).Alpha);
            }
        }
    }

    [Fact]
    public void The_world_is_drawn_again_as_soon_as_the_picture_that_covers_it_fades()
    {
        var file = Path.GetTempFileName();
        using (var bitmap = new SKBitmap(new SKImageInfo(8, 8, SKColorType.Rgba8888, SKAlphaType.Opaque)))
        using (var stream = File.Create(file))
        {
            // This is the same colour as Green, so a fully visible image must give exactly the
            // expected colour. The file is closed at the end of this block, before the texture is
            // read from it.
            bitmap.Erase(new SKColor(0x40, 0xC0, 0x40));
            bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
        }
        using var texture = Texture.Read(file);
        File.Delete(file);
        // The test depends on this: only an opaque picture can cover the world completely. With a
        // transparent one the case under test would never occur.
        Assert.True(texture.IsOpaque);
        AddShape(Shapes.Box(), Red, Vector3.Zero);
        var canvasGroup = new SceneObject("canvas")
            .Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay).Object.Add<CanvasGroup>();
        var image = new SceneObject("image", canvasGroup.Object).Add<RawImage>(image => image.Texture = texture);
        image.RectTransform.Fill(-10, -10, -10, -10);

        // The image covers the world, lets it through, covers it again and vanishes. Each step
        // gets a single frame, so a world that reappears one frame late fails the test. Half of
        // #E04040 and half of #40C040 give #908040.
        foreach (var (alpha, expectedColor) in (ReadOnlySpan<(float, Color)>)[(1, Green),
            (0.5f, Color.Lerp(Red, Green, 0.5f)), (1, Green), (0, Red)])
        {
            canvasGroup.Alpha = alpha;
            using var picture = window.Capture();
            AssertColor(expectedColor, picture, Vector3.Zero);
        }
    }

    [Fact]
    public void A_render_texture_is_drawn_again_only_while_a_visible_image_shows_it()
    {
        using var texture = new RenderTexture("stage", 64, 64) { UsesCanvasUnits = true };
        var textureCamera = new SceneObject("studio") { LocalPosition = new(0, 50, 0) }.Add<Camera>();
        textureCamera.Target = texture;
        var canvasGroup = new SceneObject("canvas").Add<Canvas>().Object.Add<CanvasGroup>();
        new SceneObject("image", canvasGroup.Object).Add<RawImage>().Texture = texture;

        // The image is invisible from the start, yet the texture must have been drawn once, so
        // that it has defined contents.
        AssertTextureColor(Red, sky: Red, opacity: 0);
        // The sky is green now, but the texture must still hold the red of the earlier drawing.
        // This proves that it was not drawn again.
        AssertTextureColor(Red, sky: Green, opacity: 0);
        // As soon as the image is visible, the same frame must bring the texture up to date.
        AssertTextureColor(Green, sky: Green, opacity: 1);

        void AssertTextureColor(Color expected, Color sky, float opacity)
        {
            (textureCamera.TopColor, textureCamera.BottomColor, canvasGroup.Alpha) = (sky, sky, opacity);
            window.Capture().Dispose();
            using var pixels = texture.ReadPixels();
            // Nothing stands in front of the studio camera, so the middle pixel shows just the
            // background.
            AssertColor(expected, pixels.GetPixel(32, 32));
        }
    }

    [Fact]
    public void A_large_texture_that_changes_during_its_upload_is_drawn_completely()
    {
        // The texture must be too large to be uploaded in one frame. At four bytes per pixel it
        // takes 1500 * 1500 * 4 = 9,000,000 bytes.
        const int size = 1500;
        var texture = Texture.Paint("large", size, size, static canvas => canvas.Clear(SKColors.Lime), mipmaps: false);
        var upload = texture.WaitUntilUploaded();
        window.RunFrame(0);
        // This makes sure that the change below really happens in the middle of the upload. If
        // uploads become faster, the size has to grow or the test loses its meaning.
        Assert.False(upload.IsCompleted);
        // Changes rows that are already uploaded and rows that are not.
        texture.SetPixels(left: 0, top: 0, width: size / 2, height: size,
            Enumerable.Repeat((byte)255, size / 2 * size * 4).ToArray());
        var surface = AddShape(Shapes.VerticalPlane(), Color.White, default);
        surface.Object.Rotation = camera.Object.Rotation;
        surface.Material!.MainTexture = texture;
        using var picture = window.Capture();
        // The two heights lie near the lower and upper ends of the texture, so rows from both the
        // early and the late part of the upload are checked. The left half must be white from
        // SetPixels, the right half still lime.
        foreach (var y in (ReadOnlySpan<float>)[-0.4f, 0.4f])
        {
            AssertColor(Color.White, picture, surface.Object.ToWorld(new(-0.25f, y, 0)));
            AssertColor(Color.Parse("#00FF00"), picture, surface.Object.ToWorld(new(0.25f, y, 0)));
        }
        // The task is checked only after one more frame, so the test does not demand that it
        // completes within the capture.
        window.RunFrame(0);
        Assert.True(upload.IsCompleted);
    }

    [Fact]
    public void A_skinned_mesh_follows_the_bones_with_matching_names()
    {
        var body = new SceneObject("body") { LocalPosition = new(-1, 0, 0) };
        // The bone has no offset from the body, so it starts at (-1, 0, 0) in the world.
        var bone = new SceneObject("arm", body);
        var mesh = new Mesh("sleeve")
        {
            BoneNames = ["arm", "missing"], BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity],
        };
        mesh.Append(Shapes.Box(), Matrix4x4.Identity);
        for (var i = 0; i < mesh.Vertices.Count; i++)
        {
            var vertex = mesh.Vertices[i];
            // Bone 0 is "arm". With its full weight on this bone, the box must follow it
            // completely.
            vertex.Bind(boneIndex0: 0, weight0: 1);
            mesh.Vertices[i] = vertex;
        }
        var sleeve = new SceneObject("sleeve").Add<SkinnedMeshRenderer>(renderer =>
        {
            (renderer.Mesh, renderer.Material) = (mesh, new Material("sleeve", Shader.Unlit) { Color = Red });
            renderer.Bind(new Skeleton(body));
        });
        // Bones has one entry for each name in the mesh, in the same order, and null where the
        // skeleton has no such object. Vertices refer to bones by index, so an unmatched name must
        // not shift the others.
        Assert.Equal([bone, null], sleeve.Bones);

        // The sleeve object itself stands at the origin. The box appears at (-1, 0, 0) because the
        // bone places it, not the object.
        using (var pictureBeforeMove = window.Capture())
            AssertColor(Red, pictureBeforeMove, new(-1, 0, 0));
        // The position is relative to the body at (-1, 0, 0), so the bone is now at (1, 1, 0) in
        // the world.
        bone.LocalPosition = new(2, 1, 0);
        using var pictureAfterMove = window.Capture();
        AssertColor(Sky, pictureAfterMove, new(-1, 0, 0));
        AssertColor(Red, pictureAfterMove, new(1, 1, 0));

        // The new mesh has only the first bone name. Bones must shrink from two entries to one
        // although Bind is not called again.
        var newMesh = new Mesh("new") { BoneNames = [mesh.BoneNames[0]], BindPoses = [mesh.BindPoses[0]] };
        newMesh.Vertices.AddRange(mesh.Vertices);
        newMesh.Indices.AddRange(mesh.Indices);
        sleeve.Mesh = newMesh;
        using var pictureOfNewMesh = window.Capture();
        AssertColor(Red, pictureOfNewMesh, new(1, 1, 0));
        Assert.Equal([bone], sleeve.Bones);
    }

    [Fact]
    public void Cached_static_objects_are_drawn_correctly_after_every_change()
    {
        var wall = AddShape(Shapes.Box(), Red, new(0, 0.5f, 0));
        // The ball starts behind the wall and is not static, so it is drawn separately from the
        // cached objects and must still be hidden by them.
        var ball = AddShape(Shapes.Ball(), Green, new(0, 0.5f, 3));
        wall.IsStatic = true;
        // If nothing static changes, the second frame caches a picture of the static objects, and the third reuses it.
        for (var frame = 0; frame < 3; frame++)
            AssertColorAt(Red, new(0, 0.5f, -0.5f));
        // The ball is now between the camera and the wall and must cover it, even if the wall
        // comes from the cached picture.
        ball.Object.Position = new(0, 0.5f, -1.5f);
        AssertColorAt(Green, ball.Object.Position);
        // Moving a static object makes the cached picture outdated. The wall must appear at the
        // new place and leave nothing at the old one, and the loop checks this while the cache is
        // built anew.
        wall.Object.Position = new(2, 0.5f, 0);
        ball.Object.Position = new(-2, 0.5f, 0);
        for (var frame = 0; frame < 3; frame++)
        {
            AssertColorAt(Red, new(2, 0.5f, -0.5f));
            AssertColorAt(Sky, new(0, 0.5f, -0.5f));
        }
        // The cached picture was taken from another viewpoint, so it can't be used after this
        // move. The checked pixel moves along, because AssertColor projects with the current
        // camera.
        camera.Object.Position += new Vector3(2, 0, 0);
        AssertColorAt(Red, new(2, 0.5f, -0.5f));
        // A new colour changes no position, but the cached picture must be replaced all the same.
        wall.Material!.Color = Green;
        AssertColorAt(Green, new(2, 0.5f, -0.5f));

        void AssertColorAt(Color expected, Vector3 position)
        {
            // Each check draws a frame of its own, so the number of checks also decides how far
            // the caching has got.
            using var picture = window.Capture();
            AssertColor(expected, picture, position);
        }
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    // A texture of this width is larger than the multisample buffer, so it is drawn in parts.
    [InlineData(false, 1500)]
    public void All_edges_are_smooth(bool isBoxStatic, int textureWidth)
    {
        // This ball gives the cached picture some content even in the cases in which the box
        // itself is not static.
        AddShape(Shapes.Ball(), Green, new(-3.5f, 1, 0)).IsStatic = true;
        var box = AddShape(Shapes.Box(), Red, new(0, 1, 0));
        // A height of 20 puts the short ends of the box far outside the picture. Its two long
        // edges, tilted by 12 degrees, run through the picture from top to bottom.
        box.IsStatic = isBoxStatic;
        (box.Object.LocalAngles, box.Object.LocalScale) = (new(0, 0, 12), new(3.4f, 20, 0.1f));
        // The height is rounded down: 1500 * 9 / 16 gives 843.
        if (textureWidth > 0)
            camera.Target = new RenderTexture("Large", textureWidth, textureWidth * 9 / 16);
        // From the second frame on, moving objects are drawn over a cached picture of the static objects.
        window.Capture().Dispose();
        using var screen = window.Capture();
        // Sky has a red value of 60, the ball 64 and the box 224. Values between 90 and 190 can
        // therefore only come from blending at an edge of the box. The pixel index counts through
        // the eight rows of a strip: the remainder by the width is the column, the quotient the
        // row.
        using var picture = camera.Target?.ReadPixels() ?? screen;
        // The edges of the tilted box cross every strip of eight rows. Smooth edges have pixels with mixed colours.
        Assert.All(Enumerable.Range(0, picture.Height / 8),
            stripIndex => Assert.Contains(Enumerable.Range(0, picture.Width * 8),
                pixelIndex => picture.GetPixel(pixelIndex % picture.Width,
                    stripIndex * 8 + pixelIndex / picture.Width) is { Red: > 90 and < 190 }));
    }

    [Fact]
    public void Shaking_moves_the_world_but_not_the_canvases()
    {
        AddShape(Shapes.Box(), Red, Vector3.Zero);
        var canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        new SceneObject("badge", canvas.Object)
            .Add<Image>(image => image.Color = Green).RectTransform.Place(Vector2.Zero, Vector2.Zero, new(20, 20));
        // A quarter of the height of 180 pixels is 45 pixels, so the box moves from column 160 to
        // column 205.
        world.Stage.ShakeOffsetInScreenHeights = new(0.25f, 0);
        using var picture = window.Capture();
        // Rows count from the top, so (10, 170) is the middle of the 20 by 20 badge in the lower
        // left corner. If the canvas shook too, the badge would have moved 45 pixels away.
        AssertColor(Green, picture.GetPixel(10, 170));
        AssertColor(Red, picture.GetPixel(160 + 45, 90));
        AssertColor(Sky, picture.GetPixel(160 - 20, 90));
    }

    /// <summary>
    /// The material is unlit, so pixels have exactly the given colour regardless of light and
    /// angle. The renderer is returned so that tests can change its object or material later.
    /// </summary>
    static MeshRenderer AddShape(Mesh mesh, Color color, Vector3 position) =>
        new SceneObject(mesh.Name) { LocalPosition = position }.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = mesh;
            renderer.Material = new Material(mesh.Name, Shader.Unlit) { Color = color };
        });

    void AssertColor(Color expected, SKBitmap picture, Vector3 position)
    {
        var point = camera.WorldToScreen(position);
        // Screen coordinates count from the bottom, bitmap rows from the top. In a picture 180
        // pixels high, Y = 0 becomes row 179. The picture must have the size of the window, and
        // the position must be in view.
        AssertColor(expected, picture.GetPixel((int)point.X, picture.Height - 1 - (int)point.Y));
    }

    static void AssertColor(Color expected, SKColor actual)
    {
        var color = new Color(actual.Red / 255f, actual.Green / 255f, actual.Blue / 255f);
        // The tolerance is the distance between the colours over all components. It allows for
        // rounding and slight blending: a single channel may be off by about 12 of 255 steps.
        Assert.True(((Vector4)expected - (Vector4)color).Length() < 0.05f, $"Expected {expected}, saw {color}.");
    }
}
