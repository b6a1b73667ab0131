using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows the face of a creature (a player's Korvu) in a frame, as soon as its picture is ready.</summary>
public sealed class CreatureFace : Component, IAsyncPicture
{
    Korvu_LocalData? shownLook;
    bool isPainting;

    /// <summary>Creates a frame with the picture, or an empty frame if the picture is null.</summary>
    internal Func<SKImage?, Artwork> CreateArtwork { get; set; } = static picture => new Medallion(picture);

    public bool IsPainted => !isPainting;

    internal static CreatureFace AddTo(SceneObject parent, float size)
    {
        var medallion = parent.AddPainting(new Medallion(null), "Face");
        (medallion.IsRaycastTarget, medallion.Area.SizeDelta) = (false, new(size));
        return medallion.Object.Add<CreatureFace>();
    }

    public void Show(Korvu_LocalData look)
    {
        if (shownLook == look)
            return;
        if (shownLook is not null && PortraitCache.GetTraitKey(shownLook) != PortraitCache.GetTraitKey(look))
            Get<Painting>()!.Artwork = CreateArtwork(null);
        shownLook = look;
        Paint(look).Forget();
    }

    async Task Paint(Korvu_LocalData look)
    {
        isPainting = true;
        var picture = await PortraitCache.Get(look, Pose.CloseUp);
        // The component may show another creature by now.
        if (!this.IsAlive() || shownLook != look)
            return;
        Get<Painting>()!.Artwork = CreateArtwork(picture);
        isPainting = false;
    }
}
