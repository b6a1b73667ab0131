/*
 * Makes one flat picture from a small 3D scene and 2D painting. Paint sets up a camera, puts dojo,
 * garden and ground on the far layer and the mat with its rope on the near one, and renders each
 * layer into its own bitmap. Compose then stacks sky, far layer, glows, the mat's shadow and near
 * layer, so that blur and light can be applied between the two. The lantern positions serve both
 * the models and, projected by the same camera, their glows.
 */
namespace Korvu.Arenas;

/// <summary>Paints the background of the main menu: the yard of a dojo.</summary>
static class MenuYard
{
    const int FarLayer = 0, NearLayer = 1;

    static readonly Vector3[] LanternPositions = [new(-3.7f, 2.15f, 7.5f), new(-2.2f, 2.15f, 7.5f),
        new(2.2f, 2.15f, 7.5f), new(3.7f, 2.15f, 7.5f)];

    public static SKBitmap Paint()
    {
        // The camera is disabled and renders only when RenderLayer asks it to. Its clear
        // background colours leave the sky open for Compose to fill. PI / 12 is half of 30
        // degrees, so a picture 1080 high would give exactly 30 back.
        var camera = new SceneObject("Camera")
        {
            LocalPosition = new(0, 1.66f, -7.9f), LocalAngles = new(5.2f, 0, 0),
        }.Add<Camera>();
        // The main menu's camera shows 1080 pixels of height with a field of view of 30 degrees. The painted picture
        // is higher, so the camera here needs a wider field of view.
        var focalLengthInPixels = 540 / MathF.Tan(MathF.PI / 12);
        (camera.Enabled, camera.FieldOfView) =
            (false, 2 * MathF.Atan(ArenaLayout.PictureArea.Height / 2 / focalLengthInPixels) * 180 / MathF.PI);
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.8f, 0.58f, 0.7f), RimColor = new(0.14f, 0.08f, 0.03f),
            TowardsLight = Vector3.Normalize(new(-0.6f, 0.75f, -0.4f))
        };

        var material = new Material("Yard", Shader.Toon) { Shadow = ShadowMode.Cast };
        var farProps = new Props(material);
        BuildDojo(farProps);
        BuildGarden(farProps);
        farProps.Show(FarLayer);
        AddPlane(CreateGroundTexture(), new(0, 0, 4), size: 24, FarLayer);
        AddPlane(CreateMatTexture(), new(0, 0.075f, 0), size: 3.7f, NearLayer);
        var rope = new Props(new Material("Rope", Shader.Toon) { OutlineWidth = 0.012f }).At(x: 0, z: 0, y: 0);
        const int strandCount = 132;
        // The yaw falls as the place on the ring advances, which keeps the slant of 38 degrees to
        // the ring: strand 0 is at x = 1.87 with yaw 38, strand 33, a quarter further, at z = 1.87
        // with -52. Keep the count even, or two strands of one colour meet where the ring closes.
        // The radius goes with the mat's scale of 3.7, half of which is 1.85.
        for (var i = 0; i < strandCount; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / strandCount);
            rope.Ellipsoid(new(cos * 1.87f, 0.08f, sin * 1.87f), new(0.13f, 0.13f, 0.2f),
                i % 2 == 0 ? "#FBDDA6" : "#EDBE82", angles: new(0, 38 - i * 360f / strandCount, 0));
        }
        rope.Show(NearLayer);

        (camera.Lighting.ShadowAreaCenter, camera.Lighting.ShadowAreaRadius) = (new(0, 0.6f, 5), 8);
        using var far = RenderLayer(camera, FarLayer);
        // The shadow area set above applies to the far layer only, so this must stay between the
        // two renders.
        camera.Lighting.ShadowAreaRadius = 0;
        using var near = RenderLayer(camera, NearLayer);
        return Compose(far, near, [.. LanternPositions.Select(position => WorldToScreen(camera, position))]);
    }

    static void BuildDojo(Props props)
    {
        // At places the shapes that follow, until the next At. Their coordinates are relative to
        // the dojo, with smaller z nearer to the viewer.
        props.At(x: 0, z: 9.4f, y: 0, size: 0.84f);
        props.Box(new(0, 0.14f, -0.6f), new(9.4f, 0.28f, 4.4f), "#C9A6A4")
            .Box(new(0, 0.36f, -0.7f), new(8.8f, 0.2f, 4), "#D2935A");
        props.Box(new(0, 0.1f, -3.1f), new(2.5f, 0.2f, 0.6f), "#D8B9B0");
        // The deck's top is at 0.46 * 0.84 = 0.386, so a house at 0.35 sinks slightly into it and
        // leaves no crack. The doorway, columns and windows below are relative to this new origin.
        props.At(0, 9.6f, y: 0.35f, size: 0.84f).House(width: 8.4f, depth: 2.6f, height: 3,
            wallColor: "#9A5248", roofColor: "#8A64A0", beamColor: "#B0463E", windowColor: "#FFE0A0");
        // The doorway and its curtains.
        props.Box(new(0, 1.2f, -1.36f), new(2.5f, 2.4f, 0.1f), "#FFC878");
        for (var i = 0; i < 4; i++)
            props.Box(new((i - 1.5f) * 0.62f, 2.2f, -1.46f), new(0.58f, 0.66f, 0.05f),
                i % 2 == 0 ? "#3F6FB0" : "#4A7DC0", angles: new(4, 0, 0));
        foreach (var x in (float[])[-4, -1.5f, 1.5f, 4])
            props.Cylinder(new(x, 1.3f, -2.2f), 0.15f, 2.7f, "#D9604A")
                .Box(new(x, 2.66f, -2.2f), new(0.7f, 0.18f, 0.4f), "#B0463E");
        props.Box(new(0, 2.84f, -2.2f), new(8.8f, 0.24f, 0.34f), "#C4523F");
        // Mirrors railing and window to both sides. The rail spans 1.6 to 3.9, so its ends are
        // hidden in the columns at 1.5 and 4, whose radius is 0.15.
        foreach (var side in (int[])[-1, 1])
        {
            props.Box(new(side * 2.75f, 0.75f, -2.2f), new(2.3f, 0.1f, 0.12f), "#D9604A");
            for (var i = 0; i < 6; i++)
                props.Box(new(side * (1.75f + i * 0.4f), 0.42f, -2.2f), new(0.08f, 0.6f, 0.08f), "#B0463E");
            // A paper window and its bars.
            props.Box(new(side * 2.75f, 1.62f, -1.5f), new(2.2f, 1.3f, 0.06f), "#FFD873");
            for (var i = 0; i < 7; i++)
                props.Box(new(side * (1.68f + i * 0.357f), 1.62f, -1.56f), new(0.055f, 1.34f, 0.05f), "#B2483C");
            for (var i = 0; i < 4; i++)
                props.Box(new(side * 2.75f, 0.97f + i * 0.433f, -1.56f), new(2.26f, 0.055f, 0.05f), "#B2483C");
        }
        // LanternPositions are world coordinates, which Paint also projects for the glows, so the
        // dojo's placement must be undone first.
        props.At(x: 0, z: 0, y: 0);
        foreach (var position in LanternPositions)
            props.PaperLantern(position, 0.46f, "#FFDE8A", capColor: "#5A3A55");
    }

    static void BuildGarden(Props props)
    {
        props.At(-6.3f, 8.6f, y: 0)
            .Tree("#E8677E", "#FFC2C0", height: 3.6f, crownRadius: 2.4f, leafBallCount: 480, woodColor: "#7A4B45");
        props.At(6.9f, 8.2f, turn: 60, y: 0)
            .Tree("#E8677E", "#FFC2C0", height: 3.5f, crownRadius: 2.4f, leafBallCount: 480, woodColor: "#7A4B45");
        props.At(-4.6f, 6.4f, turn: 14, size: 0.8f, y: 0).StoneLantern();
        // A drum.
        props.At(3.3f, 4.9f, turn: -24, size: 0.95f, y: 0);
        foreach (var x in (float[])[-0.55f, 0.55f])
            props.Box(new(x, 0.45f, 0), new(0.16f, 0.9f, 0.8f), "#7A4438");
        // The turn by 90 degrees lays the cylinder along z, so that the pale skin at z = -0.6
        // closes the end towards the viewer.
        props.Cylinder(new(0, 1.1f, 0), 0.75f, 1.2f, "#D9503F", angles: new(-90, 0, 0))
            .Cylinder(new(0, 1.1f, -0.6f), 0.65f, 0.1f, "#FFF0CF", angles: new(-90, 0, 0));
        foreach (var z in (float[])[-0.52f, 0.5f])
            props.Cylinder(new(0, 1.1f, z), 0.8f, 0.14f, "#5A3A55", angles: new(-90, 0, 0));
        // A wooden training dummy.
        props.At(-3.1f, 4.6f, turn: 20, y: 0).Box(new(0, 0.08f, 0), new(1, 0.16f, 1), "#8A5A48")
            .Cylinder(new(0, 1.05f, 0), 0.23f, 2.1f, "#D69A5E");
        props.Cylinder(new(0, 1.62f, 0), 0.26f, 0.2f, "#F2E3C4").Cylinder(new(0, 1.1f, 0), 0.26f, 0.12f, "#D9503F");
        foreach (var (y, degrees) in ((float, float)[])[(1.62f, 40), (1.62f, -40), (1.05f, 8)])
        {
            // 57 is near enough to 180 / PI. At 0 degrees an arm would point along -z; 40 puts its
            // middle at x = 0.29, z = -0.34. Being 0.75 long and centred 0.45 out, it starts at
            // 0.075, hidden in the post of radius 0.23.
            var radians = degrees / 57;
            props.Cylinder(new(MathF.Sin(radians) * 0.45f, y, -MathF.Cos(radians) * 0.45f), 0.065f, 0.75f,
                "#B9764A", angles: new(-90, -degrees, 0));
        }
    }

    /// <summary>
    /// The blending is transparent for the sake of the mat, which is a disc on a square plane.
    /// </summary>
    static void AddPlane(Texture texture, Vector3 position, float size, int layer) =>
        new SceneObject(texture.Name) { LocalPosition = position, LocalScale = new(size, 1, size), Layer = layer }
            .Add<MeshRenderer>(renderer =>
                (renderer.Mesh, renderer.Material) =
                    (Shapes.HorizontalPlane(), new Material(texture.Name, Shader.Unlit)
                    {
                        MainTexture = texture, Shadow = ShadowMode.Receive, Blend = SurfaceBlend.Transparent,
                    }));

    static Texture CreateGroundTexture() => Texture.Paint("Ground", 2048, 2048, canvas =>
    {
        canvas.Clear(ArenaLayout.ParseColor("#F2B277"));
        var random = new Random(5);
        string[] tints = ["#F8C48C", "#F5BC84", "#FBCD98", "#F3B57E"];
        // 22 rows of 94 pixels make 2068 and so cover the texture. -row % 2 is -1 for odd rows,
        // which start at -70 and so do not begin with a joint at the same edge as the even ones.
        for (var row = 0; row < 22; row++)
            for (var x = -row % 2 * 70f; x < 2048;)
            {
                var width = 120 + random.Next(90);
                var slab = new SKRect(x + 4, row * 94 + 4, x + width - 4, row * 94 + 90);
                using var edge = Skia.RoundRect(SKRect.Create(slab.Left, slab.Top + 5, slab.Width, slab.Height), 22);
                canvas.Fill(edge, ArenaLayout.ParseColor("#D98A60"));
                using var surface = Skia.RoundRect(slab, 22);
                canvas.Fill(surface, ArenaLayout.ParseColor(tints[random.Next(4)]));
                using var highlight = Skia.RoundRect(SKRect.Create(slab.Left + 8, slab.Top + 5, slab.Width - 16, 9), 5);
                canvas.Fill(highlight, ArenaLayout.ParseColor("#FFE3B8/43"));
                x += width;
            }
    });

    static Texture CreateMatTexture() => Texture.Paint("Mat", 1536, 1536, canvas =>
    {
        using var disc = Skia.Circle(768, 768, 766);
        canvas.ClipPath(disc, antialias: true);
        canvas.FillWithGradient(disc, ArenaLayout.ParseColor("#F5D596"), ArenaLayout.ParseColor("#EBC184"));
        canvas.DrawGlow(700, 900, 620, ArenaLayout.ParseColor("#FFF0C4"), 0.7f);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
        for (var radius = 20f; radius < 768; radius += 24)
        {
            (paint.StrokeWidth, paint.Color, paint.PathEffect) = (3.4f, ArenaLayout.ParseColor("#B57A45/47"), null);
            canvas.DrawCircle(768, 768, radius, paint);
            (paint.StrokeWidth, paint.Color, paint.PathEffect) =
                (15, ArenaLayout.ParseColor("#C98F50/23"), SKPathEffect.CreateDash([10, 12], radius));
            // Lies midway between two solid lines, which are 24 apart. Passing the radius as the
            // dash phase shifts the dashes from ring to ring.
            canvas.DrawCircle(768, 768, radius + 12, paint);
        }
        paint.PathEffect = null;
        // The clip cuts the outermost band, which would reach 752 + 30 = 782, at 766.
        foreach (var (radius, width, color) in ((float, float, string)[])[(640, 46, "#D9503F"), (608, 8, "#FFD9A0/59"),
            (752, 60, "#9E5A3A/35")])
        {
            (paint.StrokeWidth, paint.Color) = (width, ArenaLayout.ParseColor(color));
            canvas.DrawCircle(768, 768, radius, paint);
        }
    });

    /// <summary>
    /// Layer 0 gives the mask 1 and layer 1 the mask 2, so each call renders one layer. The caller
    /// disposes the returned bitmap.
    /// </summary>
    static SKBitmap RenderLayer(Camera camera, int layer)
    {
        var (width, height) = ((int)ArenaLayout.PictureArea.Width, (int)ArenaLayout.PictureArea.Height);
        camera.LayerMask = 1u << layer;
        using var texture = new RenderTexture("Yard", width * 2, height * 2) { HasMipmaps = false };
        camera.Target = texture;
        camera.Render();
        using var picture = texture.ReadPixels();
        // The picture has twice the final size, because shrinking smooths its edges.
        return picture.Resize(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    /// <summary>
    /// Each row mixes a channel with the weighted grey, and its factors add up to the contrast
    /// because 0.3 + 0.59 + 0.11 = 1. The offset holds middle grey in place: 1.25 and 1.12 give a
    /// greyShare of -0.28, a colorShare of 1.4 and an offset of -0.06, so 0.5 stays 0.5 while 0.75
    /// becomes 0.78. A saturation above 1 makes greyShare negative, which drives the channels
    /// apart.
    /// </summary>
    static SKColorFilter CreateColorFilter(float saturation, float contrast)
    {
        var (greyShare, offset) = ((1 - saturation) * contrast, (1 - contrast) / 2);
        var (r, g, b, colorShare) = (0.3f * greyShare, 0.59f * greyShare, 0.11f * greyShare, saturation * contrast);
        return SKColorFilter.CreateColorMatrix(
        [
            r + colorShare, g, b, 0, offset,
            r, g + colorShare, b, 0, offset,
            r, g, b + colorShare, 0, offset,
            0, 0, 0, 1, 0,
        ]);
    }

    /// <summary>
    /// The viewport's y grows upwards and the picture's downwards, so the height is taken off
    /// Bottom. The result is in layout coordinates, which Compose's canvas uses.
    /// </summary>
    static SKPoint WorldToScreen(Camera camera, Vector3 point)
    {
        var viewport = camera.WorldToViewport(point);
        return new(ArenaLayout.Left + viewport.X * ArenaLayout.PictureArea.Width,
            ArenaLayout.Bottom - viewport.Y * ArenaLayout.PictureArea.Height);
    }

    static SKBitmap Compose(SKBitmap far, SKBitmap near, SKPoint[] lanternScreenPositions)
    {
        var picture = new SKBitmap(new SKImageInfo((int)ArenaLayout.PictureArea.Width,
            (int)ArenaLayout.PictureArea.Height,
            SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        // From here on coordinates are layout ones, with (Left, Top) on the first pixel. The steps
        // below run from back to front, so their order matters.
        canvas.Translate(-ArenaLayout.Left, -ArenaLayout.Top);
        var painter = new SceneryPainter(canvas, lights: []);
        painter.VerticalGradient(-100, 560, "#F98A54", "#FFB266", "#FFE0A0")
            .Glow(420, 250, 760, "#FFF6D0", "#FFE6A4/50", "#FFE6A4/0")
            .Clouds(seed: 3, "#FFF4D8/80", "#FFD9A0/70", (640, 60, 70), (1130, 20, 56), (1500, 170, 80), (40, 230, 66),
                (1800, 40, 50), (-160, 90, 60), (2080, 200, 70))
            .Hills(430, 240, "#FFC98C", seed: 2)
            .Tower(330, 430, scale: 1.2f, "#F6A36E").Tower(1600, 440, scale: 1.4f, "#F6A36E")
            .Hills(490, 130, "#F5A56F", seed: 5);
        // Blur and stronger colours go to the far layer only, so that the mat stands out sharp.
        using (var vivid = CreateColorFilter(saturation: 1.25f, contrast: 1.12f))
        using (var farPaint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.5f, 1.5f), ColorFilter = vivid })
            canvas.DrawBitmap(far, ArenaLayout.Left, ArenaLayout.Top, default(SKSamplingOptions), farPaint);
        painter.VerticalGradient(0, 760, "#FFC07A/0", "#FFC46E/12", "#FFD9A0/0")
            .SunbeamsFrom(-200, -60, 1500, "#FFE2A0/12", (0, 130), (300, 170), (640, 120), (980, 200));
        foreach (var lantern in lanternScreenPositions)
        {
            canvas.DrawGlow(lantern.X, lantern.Y, 190, ArenaLayout.ParseColor("#FFA832"), 0.6f);
            canvas.DrawGlow(lantern.X, lantern.Y, 52, ArenaLayout.ParseColor("#FFF6C4"), 0.95f);
        }
        canvas.DrawGlow(960, 500, 420, ArenaLayout.ParseColor("#FFC24E"), 0.45f);
        // Flattens the glow into a pool of light on the ground that reaches 900 sideways but 216
        // up and down. Without the restore, the layers below would be squashed too.
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.Translate(960, 690);
            canvas.Scale(1, 0.24f);
            canvas.DrawGlow(0, 0, 900, ArenaLayout.ParseColor("#FFE9A6"), 0.6f);
        }
        // These numbers are fixed, unlike the projected lanterns: if the camera or the mat moves,
        // the oval must be adjusted by hand. It comes before the near layer, so the mat covers its
        // middle.
        using (var matShadow = new SKPaint
        {
            Color = ArenaLayout.ParseColor("#3A1230/45"), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 18),
        })
            canvas.DrawOval(SKRect.Create(436, 698, 1130, 295), matShadow);
        canvas.DrawBitmap(near, ArenaLayout.Left, ArenaLayout.Top, default(SKSamplingOptions));
        painter.Vignette("#5A1748/47");
        return picture;
    }
}
