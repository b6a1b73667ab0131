using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A strip of scenery that repeats one picture and scrolls endlessly.</summary>
sealed class ScrollingScenery : Component, IAsyncPicture
{
    const int PictureWidth = 1920;

    RawImage image = null!;
    Action<SKCanvas, SKRect> paint = null!;
    float speed;
    int height;

    public bool IsPainted => image.Texture is not null;

    /// <param name="paint">Paints the picture that the strip repeats. Its right edge must fit its left edge.</param>
    /// <param name="speed">How many pictures pass per second.</param>
    public static void AddTo(SceneObject parent, string name, Action<SKCanvas, SKRect> paint, float speed,
        float bottom, int height)
    {
        var strip = parent.AddArea(name);
        strip.FillPart(Vector2.Zero, new(1, 0), -400, bottom, -400, -bottom - height);
        strip.Object.Add<ScrollingScenery>(scenery =>
        {
            (scenery.paint, scenery.speed, scenery.height) = (paint, speed, height);
            scenery.image = strip.Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
        });
    }

    protected override void OnEnable()
    {
        if (image.Texture is null)
            PaintPicture().Forget();
    }

    async Task PaintPicture()
    {
        var name = Object.Name;
        var texture = await Task.Run(() =>
            Texture.Paint(name, PictureWidth, height, canvas => paint(canvas, SKRect.Create(PictureWidth, height)),
                mipmaps: false, repeats: true, cache: BuildCache.Pictures));
        await texture.WaitUntilUploaded();
        if (this.IsAlive())
            image.Texture = texture;
    }

    protected override void Update()
    {
        var offset = (float)(Time.RealNow * speed % 1);
        image.UvRect = new(offset, 0, this.Area.Size.X / PictureWidth, 1);
    }
}
