using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a creature (a player's Korvu) as a paper cutout, as soon as its picture is ready.</summary>
public sealed class CreaturePicture : Component, IAsyncPicture
{
    (Korvu_LocalData Look, Pose Pose)? shownCreature;

    public bool IsPainted => shownCreature is null || Get<Painting>()!.Artwork is not null;

    internal float RimWidth { get; set; }

    internal bool IsFlipped { get; set; }

    /// <summary>
    /// Shows a creature in a pose. Until its picture is ready, the previous pose of the same creature stays visible.
    /// </summary>
    public void Show(Korvu_LocalData look, Pose pose)
    {
        if (shownCreature is var (previousLook, _)
            && PortraitCache.GetTraitKey(previousLook) != PortraitCache.GetTraitKey(look))
            Get<Painting>()!.Artwork = null;
        shownCreature = (look, pose);
        if (IsActiveAndEnabled)
            Paint(look, pose).Forget();
    }

    protected override void OnEnable()
    {
        if (shownCreature is var (look, pose))
            Paint(look, pose).Forget();
    }

    async Task Paint(Korvu_LocalData look, Pose pose)
    {
        var picture = await PortraitCache.Get(look, pose);
        // The component may show another creature or pose by now.
        if (this.IsAlive() && shownCreature == (look, pose))
            Get<Painting>()!.Artwork = new Cutout(picture) { RimWidth = RimWidth, IsFlipped = IsFlipped };
    }
}
