/*
 * Puts a rendered cut-out of a Korvu on the ArtworkImage of the same object. Show stores the
 * wanted look and pose and starts Paint only while the component is active; otherwise OnEnable
 * starts it from the stored pair. Paint waits for PortraitCache and applies the result only if
 * that pair is still wanted.
 */
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

public sealed class KorvuPicture : Component, IHasLoadingState
{
    (Korvu_LocalData Look, Pose Pose)? shownKorvu;

    public bool IsReady => shownKorvu is null || Get<ArtworkImage>()!.Artwork is not null;

    /// <summary>
    /// Read when Paint builds the Cutout, so a later change does not repaint the picture.
    /// </summary>
    internal float RimWidth { get; set; }

    internal bool IsFlipped { get; set; }

    public void Show(Korvu_LocalData look, Pose pose)
    {
        // The old picture stays up during rendering if the trait key is the same, for example when
        // just the pose changes. Otherwise it is cleared, and IsReady turns false.
        if (shownKorvu is var (previousLook, _)
            && PortraitCache.GetTraitKey(previousLook) != PortraitCache.GetTraitKey(look))
            Get<ArtworkImage>()!.Artwork = null;
        shownKorvu = (look, pose);
        if (IsActiveAndEnabled)
            Paint(look, pose).Forget();
    }

    protected override void OnEnable()
    {
        if (shownKorvu is var (look, pose))
            Paint(look, pose).Forget();
    }

    async Task Paint(Korvu_LocalData look, Pose pose)
    {
        var picture = await PortraitCache.Get(look, pose);
        // While the picture was rendered, Show may have been called with another look or pose.
        if (this.IsAlive() && shownKorvu == (look, pose))
            Get<ArtworkImage>()!.Artwork = new Cutout(picture) { RimWidth = RimWidth, IsFlipped = IsFlipped };
    }
}
