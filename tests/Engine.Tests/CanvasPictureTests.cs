/*
 * Builds scenes in a game window, saves pictures of them and reads back single pixels where the
 * result can be stated as a number. xUnit makes a new instance for each test, so the constructor
 * gives each one its own world, window and scaled overlay canvas with a plain background. A test
 * adds widgets to that canvas through the static helpers, or switches it off and builds canvases
 * of its own, and then calls SaveScreenshot or Capture. Tests in the "Drawing" collection do not
 * run in parallel with each other.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;
using Korvu.Engine.Text;
using Korvu.Engine.Windows;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves pictures of texts and widgets for developers to look at, and checks some of their pixels.</summary>
[Collection("Drawing")]
public sealed class CanvasPictureTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the world exists before the window
    /// and the first scene objects are made.
    /// </summary>
    readonly World world = new();
    readonly GameWindow window;
    readonly Canvas canvas;

    public CanvasPictureTests()
    {
        window = new GameWindow(world);
        canvas = new SceneObject("canvas").Add<Canvas>(canvas => canvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        // As the first child, the background is drawn behind whatever the tests add later.
        Add<Image>(canvas.Object, image => image.Color = Color.Parse("#F6DCA8")).RectTransform.Fill();
    }

    public void Dispose()
    {
        // The window was given the world, so it goes first while the world still exists.
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void Texts_of_different_sizes_are_drawn()
    {
        // Positions count upwards from the anchor, here the top left corner, so y is negative and
        // falls row by row. The sizes add up to 411, and each is drawn twice, so y ends at -10 - 2
        // * 411 * 1.28, about -1062. That just fits a canvas 1080 units high; another row would
        // run off the picture.
        var y = -10f;
        foreach (var (text, size) in new[] { ("Kämpfe! 24", 200f), ("End Turn नमस्ते", 90),
            ("Übermächtige Straßenköter · युद्ध की तैयारी करो", 54),
            ("Battlecry: give your pack +1 Attack. क्षत्रिय श्रृंखला विद्यार्थी", 40),
            ("Battlecry: give your pack +1 Attack. क्षत्रिय श्रृंखला विद्यार्थी", 27) })
            foreach (var material in new[] { TextMaterial.Stroked, TextMaterial.Normal })
            {
                Add<TextMesh>(canvas.Object, label =>
                {
                    (label.Text, label.FontSize, label.Material, label.Alignment) =
                        (text, size, material, TextAlignment.TopLeft);
                    label.Font = material == TextMaterial.Normal ? Font.SemiBold : Font.ExtraBold;
                    label.Color = material == TextMaterial.Normal ? Color.Ink : Color.White;
                }).RectTransform.Place(new(0, 1), new(20, y), new(1880, size * 1.3f));
                // The step is slightly smaller than the row's height of 1.3 times the size, so
                // neighbouring areas overlap a little: 4 units at size 200.
                y -= size * 1.28f;
            }
        // These texts are painted straight into a sprite by a TextPainter, without a TextMesh, so
        // that the picture shows both ways of drawing text.
        var textSprite = new Sprite(860, 300, skiaCanvas =>
        {
            var format = new TextFormat(Font.ExtraBold, 90) { Alignment = TextAlignment.TopLeft };
            var textPainter = new TextPainter();
            // The four numbers of an area fit the 860 x 300 sprite as left, top, right and bottom
            // edges. Read as a width, the 850 of the underlined text would run past the sprite,
            // since that text starts at 450.
            textPainter.Paint(skiaCanvas, "End Turn नमस्ते", new(10, 0, 850, 120), format, Color.White,
                TextMaterial.Stroked);
            // The font size of 90 is far too large for this area. SmallestFontSize lets the
            // painter go down to 10 to make the text fit, while "with" leaves the shared format at
            // 90 for the next call.
            textPainter.Paint(skiaCanvas,
                "<b>Bold</b>, <i>slanted</i>, <color=#DE3E48>red</color>; shrunk until all of it fits its area.",
                new(10, 130, 400, 290), format with { Font = Font.SemiBold, SmallestFontSize = 10 }, Color.Ink);
            textPainter.Paint(skiaCanvas, "Underlined", new(450, 130, 850, 290),
                format with { FontSize = 60 }, Color.Ink,
                TextMaterial.Underlined);
        });
        // Anchored to the top right corner, so the negative x and the negative y both move the
        // sprite inwards.
        Add<Image>(canvas.Object, image => image.Sprite = textSprite).RectTransform.Place(Vector2.One,
            new(-20, -40), textSprite.Size);
        window.SaveScreenshot(GetPicturePath("text-sizes"));
    }

    [Fact]
    public void A_cached_picture_is_painted_only_once()
    {
        // A new, empty folder makes sure that the first call cannot find a picture cached by an
        // earlier run.
        var folder = Directory.CreateTempSubdirectory("korvu-pictures-").FullName;
        try
        {
            var paintCount = 0;
            SKColor DrawAndReadPixel()
            {
                // Both calls use the same name, size and version, but each has its own FileCache
                // object. The second call can therefore skip the painting only because of what the
                // first one left in the folder.
                var texture = Texture.Paint("cached", 300, 20, skiaCanvas =>
                {
                    paintCount++;
                    // The three channels differ, so a picture that came back from the cache with
                    // red and blue swapped would fail the check.
                    skiaCanvas.Clear(new SKColor(200, 100, 50));
                }, mipmaps: false, cache: new FileCache(folder, version: "1"));
                // The image of the second call lies in front of the first one and covers it, so
                // the second pixel comes from the second texture.
                Add<RawImage>(canvas.Object, image => image.Texture = texture).RectTransform.Fill();
                // No frame is run before this. The capture itself has to draw the image that was
                // just added, or the pixel would show what was there before.
                using var picture = window.Capture();
                return picture.GetPixel(200, 200);
            }
            // The parts of a tuple are evaluated from left to right, so paintCount is read after
            // both drawings. Moved to the front, it would be 0.
            Assert.Equal((new SKColor(200, 100, 50), new SKColor(200, 100, 50), 1),
                (DrawAndReadPixel(), DrawAndReadPixel(), paintCount));
        }
        finally
        {
            // Runs after a failed check too, so no folder stays behind.
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Widgets_are_drawn()
    {
        // A radius of 40 turns the 80 x 80 square into a disc. The white shape on top leaves a
        // dark rim of 6 pixels left and right, 5 above and 11 below. Borders of 39 leave only the
        // middle 2 pixels to stretch, so the ends stay round on a wide button.
        var pill = new Sprite(80, 80, skiaCanvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(43, 27, 46) };
            skiaCanvas.DrawRoundRect(0, 0, 80, 80, 40, 40, paint);
            paint.Color = SKColors.White;
            skiaCanvas.DrawRoundRect(6, 5, 68, 64, 33, 32, paint);
        })
        { Border = new(39, 39, 39, 39) };
        var panel = Add<Image>(canvas.Object, image => image.Color = Color.Parse("#5C426E"));
        panel.RectTransform.Place(new(0, 1), new(40, -40), new(900, 900));
        // ResizesToContent replaces the panel's height of 900. The seven rows take 3 * 110 + 60 +
        // 3 * 80 = 630 units, the six gaps 120 and the padding 60, which makes 810.
        panel.Object.Add<StackLayout>(stack =>
            (stack.Padding, stack.Spacing, stack.StretchesChildren, stack.ResizesToContent) =
                (new(30, 30, 30, 30), new(20), true, true));

        foreach (var (name, color) in new[] { ("Play", "#FFB432"), ("Übungskampf beginnen", "#58C878"),
            ("लड़ाई शुरू करें", "#4AA0FA") })
        {
            var button = AddRow<Image>(height: 110);
            (button.Sprite, button.Color) = (pill, Color.Parse(color));
            button.Object.Add<Button>();
            AddLabel(button.Object, name, 48, TextMaterial.Stroked);
        }

        var bar = AddRow<Image>(height: 60);
        (bar.Sprite, bar.Color) = (pill, Color.Parse("#3B2A48"));
        var filledPart = Add<Image>(bar.Object, image => (image.Sprite, image.Color) = (pill, Color.Parse("#58C878")));
        filledPart.RectTransform.Fill();
        // Added after the filled part, so that the handle is drawn in front of it.
        var handle = Add<Image>(bar.Object, image => image.Sprite = pill);
        handle.RectTransform.Place(new(0.5f), default, new(80, 80));
        bar.Object.Add<Slider>(slider =>
        {
            (slider.FilledPart, slider.Handle) = (filledPart.RectTransform, handle.RectTransform);
            slider.Value = 0.65f;
        });

        // The three fields show an empty text with its placeholder, a long text and one in
        // Devanagari. They are kept in a list so that one can be focused once they exist.
        var fields = new List<TextField>();
        foreach (var text in new[] { "",
            "Torvik der Tapfere und seine zwölf Gefährten aus dem Norden", "नमस्ते दुनिया" })
        {
            var fieldBackground = AddRow<Image>(height: 80);
            fieldBackground.Color = Color.Parse("#FFF4DC");
            fields.Add(fieldBackground.Object.Add<TextField>(field =>
                (field.Text, field.Placeholder) = (text, "Your name")));
        }
        // Focuses the field with the long text, the case in which the cursor and a text wider than
        // its field meet.
        fields[1].Focus();

        var gaugePanel = Add<Image>(canvas.Object, image => image.Color = Color.Parse("#5C426E"));
        gaugePanel.RectTransform.Place(new(1, 1), new(-40, -40), new(860, 330));
        // Six cells fit side by side, as 6 * 120 + 5 * 16 + 2 * 24 = 848 of 860 units. The ten
        // gauges thus need two rows, which take 304 of the 330 units of height.
        gaugePanel.Object.Add<GridLayout>(grid => (grid.CellSize, grid.Spacing, grid.Padding) =
            (new(120), new(16), new(24)));
        foreach (var amount in new[] { 0.1f, 0.3f, 0.5f, 0.8f, 1 })
            foreach (var direction in new[] { FillDirection.Clockwise, FillDirection.BottomToTop })
                Add<Image>(gaugePanel.Object,
                    image => (image.Sprite, image.FillDirection, image.FillAmount, image.Color) =
                        (pill, direction, amount, Color.Parse("#FFB432")));

        var portrait = Texture.Paint("portrait", 128, 128, skiaCanvas =>
        {
            using var paint = new SKPaint
            {
                Shader =
                SKShader.CreateLinearGradient(new(0, 0), new(128, 128), [SKColors.Gold, SKColors.DeepPink],
                    SKShaderTileMode.Clamp)
            };
            skiaCanvas.DrawPaint(paint);
        });
        // The roundness also sets the position: 0, 0.4 and 1 give x = 40, 160 and 340, so the
        // pictures of 110 units do not touch.
        foreach (var rounding in new[] { 0, 0.4f, 1 })
            Add<RawImage>(canvas.Object, image => (image.Texture, image.Roundness) = (portrait, rounding))
                .RectTransform.Place(new(0, 0), new(40 + rounding * 300, 20), new(110));

        var page = Add<Image>(canvas.Object, image => image.Color = Color.Parse("#FFF4DC"));
        page.RectTransform.Place(new(1, 0), new(-40, 40), new(860, 560));
        // The text below is taller than the page, and this cuts off what sticks out.
        page.Object.Add<ClipRect>();
        var content = Add<TextMesh>(page.Object, text =>
        {
            // Covers nested cases of the markup in one text: known tags, a change of font, an
            // unknown tag that has to appear as written, a word too long for most lines, and a
            // line break that starts a second paragraph.
            text.Text =
                "<b>Bold</b>, <i>slanted</i>, <color=#DE3E48>coloured</color> and "
                + "<font=Baloo2_800ExtraBold>in another font</font>; <unknown> stays. "
                + "Donaudampfschifffahrtsgesellschaftskapitänsmützenabzeichen breaks only where it must.\n"
                + string.Concat(Enumerable.Repeat("युद्ध की तैयारी करो, क्षत्रिय! ", 8));
            (text.FontSize, text.Color, text.Alignment, text.ParagraphSpacing) =
                (48, Color.Ink, TextAlignment.TopLeft, 40);
        });
        // Both anchors lie on the top edge, so the width follows the page, 860 - 2 * 24 = 812
        // units, while the height is left to the ContentFitter.
        content.RectTransform.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 24, bottom: 0, right: 24);
        // With the pivot on the top edge, the text grows downwards when the fitter changes its
        // height, and its first line stays in place.
        content.RectTransform.Pivot = new(0.5f, 1);
        content.Object.Add<ContentFitter>();
        page.Object.Add<ScrollView>(view => view.Content = content.RectTransform).ScrolledFraction = new(0, 0.3f);

        window.RunFrame(seconds: 0.1f);
        window.RunFrame(seconds: 0.1f);
        window.SaveScreenshot(GetPicturePath("widgets"));

        // Adds a row to the panel. Only the height matters to the caller: the stack stretches its
        // children, so the width of 100 does not last.
        T AddRow<T>(float height) where T : Graphic, new()
        {
            var row = Add<T>(panel.Object);
            row.RectTransform.SizeDelta = new(100, height);
            return row;
        }
    }

    [Fact]
    public void A_fading_group_fades_as_one_picture()
    {
        var group = new SceneObject("group", canvas.Object)
            .Add<CanvasGroup>(group => (group.FadesAsOne, group.Alpha) = (true, 0.5f));
        RectTransform.Of(group.Object).Fill();
        // Black and white cover the same square, white in front. Faded as one picture, the black
        // must not show through the white at all.
        foreach (var color in (ReadOnlySpan<Color>)[Color.Black, Color.White])
            Add<Image>(group.Object, image => image.Color = color).RectTransform.Place(default,
                new(100, 100), new(200, 200));
        window.RunFrame(seconds: 0);
        using (var picture = window.Capture())
        {
            // GetPixel counts rows from the top, so Height - 130 lies 130 pixels above the bottom
            // edge, inside the square. The second point, 20 pixels from the left, lies beside the
            // square and gives the plain background.
            var (groupColor, backgroundColor) =
                (picture.GetPixel(130, picture.Height - 130), picture.GetPixel(20, picture.Height - 200));
            // Half white over the background. For a background red of 246 this gives 250. If both
            // images faded separately, the black would first halve it to 123, and the white would
            // then give 189, far outside the tolerance of 3.
            var expectedRed = (backgroundColor.Red + 255) / 2;
            Assert.InRange(groupColor.Red, expectedRed - 3, expectedRed + 3);
        }
        group.Alpha = 1;
        window.RunFrame(seconds: 0);
        using var opaquePicture = window.Capture();
        Assert.Equal(SKColors.White, opaquePicture.GetPixel(130, opaquePicture.Height - 130));
    }

    [Fact]
    public void The_pointer_finds_the_canvas_that_is_drawn_in_front()
    {
        // Hides the shared canvas, whose background would otherwise cover the scene and catch the
        // pointer everywhere.
        canvas.Object.SetActive(false);
        var camera = new SceneObject("camera")
        {
            LocalPosition = new(0, 3, -6), LocalAngles = new(25, 0, 0),
        }.Add<Camera>();
        camera.TopColor = camera.BottomColor = Color.Parse("#3C6E96");
        new SceneObject("box") { LocalPosition = new(-2, 0.5f, 0) }.Add<MeshRenderer>(box =>
            (box.Mesh, box.Material) =
                (Shapes.Box(), new Material("box", Shader.Toon) { Color = Color.Parse("#DE3E48") }));

        // At a scale of 0.01, the card of 200 x 280 units measures 2 x 2.8 in the world.
        var card = new SceneObject("card")
        {
            LocalPosition = new(1, 0.5f, 0), LocalAngles = new(50, 20, 0), LocalScale = new(0.01f),
        }
            .Add<Canvas>(canvas => canvas.Mode = CanvasMode.World);
        card.RectTransform.Resize(new(200, 280));
        card.Object.Add<Image>().Color = Color.Parse("#FFB432");
        AddLabel(card.Object, "Wolf\n3", 70, TextMaterial.Stroked);

        AddPanel(camera, sortingOrder: 0, "#58C878", "behind");
        var frontPanel = AddPanel(camera, sortingOrder: 1, "#4AA0FA", "in front");
        // Moves the panel only part of the way off the one behind it, so that a region remains
        // where both lie under the pointer.
        frontPanel.RectTransform.AnchoredPosition += new Vector2(60, -40);

        // RenderOrder 1 draws this camera after the first one, on top of its picture. The layer
        // mask of 0 keeps the box from being drawn a second time.
        var flatCamera = new SceneObject("flat camera") { LocalPosition = new(0, 500, 0) }.Add<Camera>(camera =>
            (camera.IsOrthographic, camera.RenderOrder, camera.Background, camera.LayerMask) =
                (true, 1, Background.PictureOfEarlierCameras, 0));
        // The panel that belongs in front is created first, so the picture shows the sorting order
        // at work and not the order of creation.
        AddPanel(flatCamera, sortingOrder: 1, "#FFB432", "flat, in front")
            .RectTransform.AnchoredPosition += new Vector2(860, -40);
        AddPanel(flatCamera, sortingOrder: 0, "#58C878", "flat, behind")
            .RectTransform.AnchoredPosition += new Vector2(800, 0);

        window.SaveScreenshot(GetPicturePath("world-canvases"));
        using var picture = window.Capture();
        // The point lies 20 units inside the card's lower left corner, since the card reaches from
        // -100 to 100 and from -140 to 140. That keeps it clear of the centred label.
        var cardPoint = camera.WorldToScreen(card.Object.ToWorld(new(-80, -120, 0)));
        // The same colour as #FFB432. WorldToScreen counts y from the bottom and GetPixel from the
        // top, hence the flip; the pointer calls below take y unflipped.
        Assert.Equal(new SKColor(255, 180, 50),
            picture.GetPixel((int)cardPoint.X, picture.Height - 1 - (int)cardPoint.Y));
        // Panels have their pivot at the top left, so this is 10 units right of and below the
        // front panel's corner. On the canvas that is (130, -110), which also lies on the panel
        // behind, from (60, -60) to (460, -160).
        var overlapPoint = camera.WorldToScreen(frontPanel.Object.ToWorld(new(10, -10, 0)));
        Assert.Equal(new SKColor(74, 160, 250),
            picture.GetPixel((int)overlapPoint.X, picture.Height - 1 - (int)overlapPoint.Y));
        Assert.Same(card.Object, world.Pointer.Find(new(cardPoint.X, cardPoint.Y)));
        Assert.Same(frontPanel.Object, world.Pointer.Find(new(overlapPoint.X, overlapPoint.Y)));
        // On a screen 720 pixels high, this is 20 pixels below the top edge, above the panels,
        // which start 60 canvas units down.
        var emptyPoint = new Vector2(640, 700);
        Assert.Null(world.Pointer.Find(emptyPoint));
    }

    /// <summary>
    /// Gives each panel a canvas of its own, because the sorting order belongs to the canvas.
    /// Returns the image, so that callers can move the panel within its canvas.
    /// </summary>
    static Image AddPanel(Camera camera, int sortingOrder, string color, string text)
    {
        var canvas = new SceneObject("canvas")
            .Add<Canvas>(canvas => (canvas.Camera, canvas.SortingOrder) = (camera, sortingOrder));
        canvas.Object.Add<CanvasScaler>();
        var image = Add<Image>(canvas.Object, item => item.Color = Color.Parse(color));
        image.RectTransform.Place(new(0, 1), new(60, -60), new(400, 100));
        AddLabel(image.Object, text, 48, TextMaterial.Stroked);
        return image;
    }

    /// <summary>
    /// The label fills its parent and follows its size; "size" is the font size.
    /// </summary>
    static TextMesh AddLabel(SceneObject parent, string text, float size, TextMaterial material)
    {
        var label = Add<TextMesh>(parent,
            item => (item.Text, item.FontSize, item.Material, item.Font) = (text, size, material, Font.ExtraBold));
        label.RectTransform.Fill();
        return label;
    }

    /// <summary>
    /// Creates the folder next to the test binaries if it is missing; CreateDirectory accepts one
    /// that is already there.
    /// </summary>
    static string GetPicturePath(string name) =>
        Path.Combine(Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName,
            name + ".png");

    /// <summary>
    /// Puts the graphic on a new child object named after its type. Later children are drawn in
    /// front of earlier ones, so the order of the calls matters.
    /// </summary>
    static T Add<T>(SceneObject parent, Action<T>? setUp = null) where T : Graphic, new() =>
        new SceneObject(typeof(T).Name, parent).Add(setUp);
}
