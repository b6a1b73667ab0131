/*
 * Draws Korvu into bitmaps and saves these as labelled sheets. The constructor sets up a world, a
 * window and a camera; callers then add Korvu, let time pass with StepFor and take pictures with
 * Render. Each bitmap belongs to the caller until SaveSheet disposes it, so it can't be used after
 * that.
 */
using Korvu.Engine.Windows;
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using SkiaSharp;

namespace Korvu.Game.Tests.Creatures;

public sealed class KorvuPictureRenderer : IDisposable
{
    readonly World world = new();
    readonly GameWindow window;
    readonly Camera camera;

    public KorvuPictureRenderer()
    {
        TraitTemplates.Register();
        window = new GameWindow(world, width: 320, height: 180);
        camera = new SceneObject("Camera").Add<Camera>();
        // Keeps the camera from drawing on its own; Render calls it when a picture is wanted.
        camera.Enabled = false;
        camera.FieldOfView = 22;
        camera.TopColor = Color.Parse("#A6DDE9");
        camera.BottomColor = Color.Parse("#6FB3D0");
    }

    public (float CenterY, float Height) VisibleArea { get; set; } = (1.2f, 2.9f);

    /// <summary>At 0, a Korvu faces the camera. Only affects Korvu that are added afterwards.</summary>
    public float TurnDegrees { get; set; } = -18;

    public static Korvu_LocalData CreateRandomLook(Random random) => new()
    {
        fur = PickTrait(AttributeTraits.Fur, random), eyes = PickTrait(AttributeTraits.Eyes, random),
        mouth = PickTrait(AttributeTraits.Mouth, random),
        clothes = PickTrait(AttributeTraits.Clothes, random), headwear = PickTrait(AttributeTraits.Headwear, random),
        accessory = PickTrait(AttributeTraits.Accessory, random),
    };

    static string PickTrait(string category, Random random)
    {
        var values = TraitMeshes.TraitNamesByCategory[category];
        return values.ElementAt(random.Next(values.Count));
    }

    public KorvuController AddKorvu(Korvu_LocalData look)
    {
        // The state "Idle" would start at a random point of its animation, so each test run would save other pictures.
        var korvu = KorvuModel
            .CreateTemplate(KorvuAreas.MainMenu, startingState: GameEnums.KorvuAnimationType.None)
            .Instantiate<KorvuController>();
        korvu.Object.LocalAngles = new Vector3(0, 180 + TurnDegrees, 0);
        // Blocks until the meshes of this look are prepared, because the build below starts right
        // away and is not awaited.
        TraitMeshes.PrepareFor(look).Wait();
        korvu.KorvuBuilderManager.BuildFullKorvu(look, force: false);
        return korvu;
    }

    public void StepFor(float seconds)
    {
        // The last frame is cut to the remaining time: 0.02 seconds become one frame of 1/60 and
        // one of about 0.0033. A rest of up to 0.001 is dropped, so rounding errors cause no extra
        // frame.
        for (; seconds > 0.001f; seconds -= 1 / 60f)
            world.RunFrame(MathF.Min(seconds, 1 / 60f));
    }

    public SKBitmap Render(int width, int height)
    {
        // Half the height divided by the tangent of half the viewing angle: 1.45 / tan 11° is
        // about 7.46. The camera is raised by 0.12 of that distance and tilted by 6.8 degrees,
        // whose tangent is also about 0.12, so it still aims at CenterY where z is 0.
        var distance = VisibleArea.Height / 2 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        camera.Object.LocalPosition = new Vector3(0, VisibleArea.CenterY + distance * 0.12f, -distance);
        camera.Object.LocalAngles = new Vector3(6.8f, 0, 0);
        using var texture = new RenderTexture("Shot", width, height);
        camera.Target = texture;
        camera.Render();
        return texture.ReadPixels();
    }

    /// <summary>Saves all cells in one picture, and disposes the pictures of the cells.</summary>
    public static void SaveSheet(string fileName, int columnCount,
        IReadOnlyList<(string Name, SKBitmap Picture)> cells)
    {
        const int labelHeight = 20;
        // The first cell sets the size for the whole sheet, so the list must not be empty and the
        // pictures should be equally large.
        var (cellWidth, cellHeight) = (cells[0].Picture.Width, cells[0].Picture.Height + labelHeight);
        // Rounds up, so that 7 cells in 3 columns get 3 rows.
        var rowCount = (cells.Count + columnCount - 1) / columnCount;
        using var sheet = new SKBitmap(cellWidth * columnCount, cellHeight * rowCount);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(
            SKTypeface.FromFile(Korvu.Engine.Storage.Resources.GetFilePath("art/fonts/Baloo2_600SemiBold.ttf")), 16);
        using var ink = new SKPaint { Color = new SKColor(43, 27, 46), IsAntialias = true };
        canvas.Clear(new SKColor(246, 233, 208));
        for (var i = 0; i < cells.Count; i++)
        {
            var (x, y) = (i % columnCount * cellWidth, i / columnCount * cellHeight);
            canvas.DrawBitmap(cells[i].Picture, x, y, new SKSamplingOptions());
            canvas.DrawText(cells[i].Name, x + cellWidth / 2f, y + cellHeight - 5, SKTextAlign.Center, font, ink);
            cells[i].Picture.Dispose();
        }
        sheet.SavePng(Path.Combine(AppContext.BaseDirectory, "pictures", fileName + ".png"));
    }

    public void Dispose()
    {
        window.Dispose();
        world.Dispose();
    }
}
