/*
 * Renders a close-up of a Korvu and hands it to CreateArtwork, which wraps it for the ArtworkImage
 * on the same object. Show ignores a look that is already shown and otherwise starts Paint, which
 * waits for PortraitCache. Since several Paint calls can overlap, currentLook decides whose result
 * counts.
 */
using Korvu.Game.Creatures.Portraits;
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows the face of a Korvu in a frame.</summary>
public sealed class KorvuPortrait : Component, IHasLoadingState
{
    Korvu_LocalData? currentLook;
    bool isPainting;

    /// <summary>The function is called with null while the picture is not ready.</summary>
    internal Func<SKImage?, Artwork> CreateArtwork { get; set; } = static picture => new Medallion(picture);

    public bool IsReady => !isPainting;

    internal static KorvuPortrait AddTo(SceneObject parent, float size)
    {
        var painting = parent.AddPainting(new Medallion(Picture: null), "Face");
        (painting.IsRaycastTarget, painting.Area.SizeDelta) = (false, new(size));
        return painting.Object.Add<KorvuPortrait>();
    }

    public void Show(Korvu_LocalData look)
    {
        if (currentLook == look)
            return;
        // A picture with the same trait key may stay until the new one is ready; any other gives
        // way to the empty artwork.
        if (currentLook is not null && PortraitCache.GetTraitKey(currentLook) != PortraitCache.GetTraitKey(look))
            Get<ArtworkImage>()!.Artwork = CreateArtwork(null);
        currentLook = look;
        Paint(look).Forget();
    }

    async Task Paint(Korvu_LocalData look)
    {
        isPainting = true;
        var picture = await PortraitCache.Get(look, Pose.CloseUp);
        // An outdated call leaves isPainting true, because the Paint call for the newer look is
        // the one that resets it.
        if (!this.IsAlive() || currentLook != look)
            return;
        Get<ArtworkImage>()!.Artwork = CreateArtwork(picture);
        isPainting = false;
    }
}
