/*
 * Paints a picture once on a worker thread and then scrolls it by shifting the texture coordinates
 * of a RawImage. AddTo stores the painting settings, OnEnable starts the painting and Update moves
 * the image. IsReady turns true only when the finished texture has been assigned.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>A strip of scenery that repeats one picture and scrolls endlessly.</summary>
sealed class ScrollingScenery : Component, IHasLoadingState
{
    const int PictureWidth = 1920;

    RawImage image = null!;
    Action<SKCanvas, SKRect> paint = null!;
    float pictureWidthsPerSecond;
    int height;

    public bool IsReady => image.Texture is not null;

    /// <param name="paint">The right edge of the picture must fit its left edge, because the picture repeats.</param>
    public static void AddTo(SceneObject parent, string name, Action<SKCanvas, SKRect> paint,
        float pictureWidthsPerSecond,
        float bottom, int height)
    {
        var strip = parent.AddArea(name);
        // Both margins count from the parent's bottom edge: a bottom of 330 and a height of 560
        // give a top of -890, which is 890 above that edge.
        strip.SetAnchorsAndMargins(min: Vector2.Zero, max: new(1, 0), left: -400, bottom,
            right: -400, top: -bottom - height);
        strip.Object.Add<ScrollingScenery>(scenery =>
        {
            (scenery.paint, scenery.pictureWidthsPerSecond, scenery.height) = (paint, pictureWidthsPerSecond, height);
            scenery.image = strip.Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
        });
    }

    protected override void OnEnable()
    {
        // A strip that is enabled again keeps its texture.
        if (image.Texture is null)
            PaintPicture().Forget();
    }

    async Task PaintPicture()
    {
        // Read before Task.Run, so the worker doesn't touch the scene object.
        var name = Object.Name;
        var texture = await Task.Run(() =>
            Texture.Paint(name, PictureWidth, height, canvas => paint(canvas, SKRect.Create(PictureWidth, height)),
                mipmaps: false, repeats: true, cache: FileCaches.Pictures));
        await texture.WaitUntilUploaded();
        // The component may have been destroyed during the two waits.
        if (this.IsAlive())
            image.Texture = texture;
    }

    protected override void Update()
    {
        var offset = (float)(Time.UnscaledNow * pictureWidthsPerSecond % 1);
        // Shows as many repeats as fit at the painted width: a strip 2720 wide spans about 1.42
        // pictures.
        image.UvRect = new(offset, 0, this.Area.Size.X / PictureWidth, 1);
    }
}
