using Korvu.Engine.Canvases;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.UI.Materials;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a creature's face in a medallion, and takes its picture first where there is none.</summary>
public sealed class Face : Component, ILatePicture
{
    Korvu_LocalData? shown;
    bool isPainting;

    public bool IsPainted => !isPainting;

    internal static Face AddTo(SceneObject parent, float size)
    {
        var medallion = parent.AddPainting(new Medallion(null), "Face");
        (medallion.RaycastTarget, medallion.Area.SizeDelta) = (false, new(size));
        return medallion.Object.Add<Face>();
    }

    public void Show(Korvu_LocalData look)
    {
        if (shown == look)
            return;
        if (shown is not null && Portraits.TraitsOf(shown) != Portraits.TraitsOf(look))
            Get<Painting>()!.Artwork = new Medallion(null);
        shown = look;
        Paint(look).Forget();
    }

    async Task Paint(Korvu_LocalData look)
    {
        isPainting = true;
        var picture = await Portraits.Get(look, Pose.Face);
        // Asked again meanwhile, only the last one counts.
        if (!this.IsAlive() || shown != look)
            return;
        Get<Painting>()!.Artwork = new Medallion(picture);
        isPainting = false;
    }
}
