/*
 * Builds a backdrop from one picture shown three times side by side, with petals drifting over it.
 * AddTo creates the areas and the component, which then loads the picture on enabling and checks
 * in each Update whether a sharper version or a larger scale is needed. Loads run asynchronously,
 * and requestedResolution decides which result may still be applied.
 */
using Korvu.Engine.Effects;
using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The background picture of a screen, with falling petals.</summary>
sealed class Scenery : Component, IHasLoadingState
{
    static readonly Vector2 Size = new(2560, 1600);

    readonly List<RawImage> images = [];
    string pictureName = "";
    float requestedResolution;

    /// <summary>
    /// Looking at the first image is enough, since Load gives all three their texture in one go.
    /// </summary>
    public bool IsReady => images[0].Texture is not null;

    public static void AddTo(SceneObject parent, string pictureName)
    {
        var area = parent.AddArea("Scenery");
        area.Place(new(0.5f), default, Size, new(0.5f));
        area.Object.Add<Scenery>(scenery =>
        {
            scenery.pictureName = pictureName;
            // Mirrored copies at both sides fill very wide windows.
            foreach (var column in (ReadOnlySpan<int>)[0, 1, -1])
            {
                var isMirrored = column != 0;
                var copy = area.Object.AddArea("Part");
                // Copies sit 2559 units apart although they are 2560 wide, so they overlap by one
                // unit and no gap shows at the seam.
                copy.Place(new(0.5f), new(column * (Size.X - 1), 0), Size, new(0.5f));
                scenery.images.Add(copy.Object.Add<RawImage>(
                    image => (image.IsRaycastTarget, image.UvRect) =
                        (false, isMirrored ? new(1, 0, -1, 1) : new(0, 0, 1, 1))));
            }
        });
        AddPetals(parent);
    }

    public static void AddPetals(SceneObject parent)
    {
        var petalArea = parent.AddArea("Air");
        petalArea.Place(new(0.5f), default, Size, new(0.5f));
        petalArea.Object.Add<ParticleSystem>(static petals =>
        {
            (petals.Loops, petals.IsPrewarmed, petals.ParticlesPerSecond, petals.Lifetime) = (true, true, 3, (9, 14));
            (petals.Size, petals.Speed, petals.Drag) = ((14, 30), 0, 0.6f);
            // Petals appear across nearly the whole picture. With 3 a second living 9 to 14
            // seconds, about 27 to 42 are in the air.
            petals.EmissionShape = EmissionShapes.Box(new(2200, 1100, 0));
            (petals.Acceleration, petals.SwaySpeed, petals.Spin, petals.Pictures) =
                (new(26, -34, 0), 30, (-90, 90), [Environment.AirParticles.Petal]);
            petals.Colors = [Color.Parse("#FFF3E0"), Color.Parse("#FFB4C6"), Color.Parse("#FF9FAE")];
            petals.ColorOverLife = new((0, Color.Clear), (0.15f, Color.White), (0.8f, Color.White), (1, Color.Clear));
        });
    }

    protected override void OnEnable() => LoadIfNeeded();

    protected override void Update()
    {
        LoadIfNeeded();
        // Grows the picture when the parent is taller than 1600 units, for example 1.25 times at
        // 2000, and never shrinks it below its own size.
        var scale = new Vector3(MathF.Max(1, RectTransform.Of(Object.Parent!).Size.Y / Size.Y));
        if (Object.LocalScale != scale)
            Object.LocalScale = scale;
    }

    void LoadIfNeeded()
    {
        const float lowResolution = 0.67f;
        // A canvas with at most 0.67 pixels per unit gets the smaller picture; any other, or no
        // canvas at all, gets the full one.
        var neededResolution =
            Object.GetInParents<Canvas>() is { PixelsPerUnit: <= lowResolution } ? lowResolution : 1;
        // Resolution only goes up, so a window made smaller again keeps the sharper picture.
        if (neededResolution <= requestedResolution)
            return;
        // Noted before loading starts, or each Update would start the same load again until it
        // finished.
        requestedResolution = neededResolution;
        Load(neededResolution).Forget();
    }

    async Task Load(float resolution)
    {
        var picture = await BackgroundPicture.Load(pictureName, resolution);
        // Drops the result if the component is gone or a sharper load was requested meanwhile, so
        // a late 0.67 picture cannot replace the full one.
        if (!this.IsAlive() || resolution < requestedResolution)
            return;
        foreach (var image in images)
            image.Texture = picture;
    }
}
