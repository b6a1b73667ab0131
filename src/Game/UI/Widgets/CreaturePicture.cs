using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a creature as a paper cutout. If there is no picture of it yet, one is taken first.</summary>
public sealed class CreaturePicture : Component, IAsyncPicture
{
    (Korvu_LocalData Look, Pose Pose)? shown;

    public bool IsPainted => shown is null || Get<Painting>()!.Artwork is not null;

    internal float RimWidth { get; set; }

    internal bool IsFlipped { get; set; }

    /// <summary>
    /// Shows a creature in a pose. Until the picture is ready, the last pose of the same creature stays visible. If the
    /// object is hidden, the picture has low priority.
    /// </summary>
    public void Show(Korvu_LocalData look, Pose pose)
    {
        if (shown is var (before, _) && PortraitCache.GetTraitKey(before) != PortraitCache.GetTraitKey(look))
            Get<Painting>()!.Artwork = null;
        shown = (look, pose);
        if (IsActiveAndEnabled)
            Paint(look, pose).Forget();
    }

    protected override void OnEnable()
    {
        if (shown is var (look, pose))
            Paint(look, pose).Forget();
    }

    async Task Paint(Korvu_LocalData look, Pose pose)
    {
        var picture = await PortraitCache.Get(look, pose);
        // The component may show another creature by now.
        if (this.IsAlive() && shown is var (last, _) && last == look)
            Get<Painting>()!.Artwork = new Cutout(picture) { RimWidth = RimWidth, IsFlipped = IsFlipped };
    }
}
